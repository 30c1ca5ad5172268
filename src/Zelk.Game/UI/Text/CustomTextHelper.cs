namespace Zelk.UI;

/// <summary>
/// What texts in the world and on canvases share: the font that belongs to a name, and letters that carry their place in
/// a palette instead of a colour.
/// </summary>
public partial class CustomTextHelper : TextHooks
{
    /// <summary>The second white of the interface, for what is no letter: lines below the text.</summary>
    private const int UnfilledSlot = 9;

    private readonly ICustomText _parent;
    private readonly SdfText _parentText;
    private HdrMeshEffect? _hdrMeshEffect;
    private int _colorPaletteIndex, _whitePaletteIndex;
    private bool _hasSetFont;
    private ShaderModValues _modifiedShaderValues;

    public CustomTextHelper(ICustomText parent) => (_parent, _parentText) = (parent, (SdfText)parent);

    public ShaderModValues ModifiedShaderValues
    {
        get => _modifiedShaderValues;
        set
        {
            if (Utils.UpdateValue(ref _modifiedShaderValues, value))
                SetFont();
        }
    }

    public FontAssetSystemSettings.FontForName? DesiredFontAsset =>
        FontAssetSystem.Instance?.GetFontForName(_parent.FontName, false);

    /// <summary>Red and green are places in the palettes; blue and alpha stay.</summary>
    public override Color32 GetLetterColor(Color32 color) => new(UnfilledSlot, 0, color.b, color.a);

    /// <summary>Now, or as soon as there are fonts.</summary>
    public override void Awake()
    {
        SetFont();
        if (!_hasSetFont)
            FontAssetSystem.onInitialized += SetFont;
    }

    public override void EnabledChanged() => UpdateActiveRenderedSprites();

    public override void Rebuilt() => UpdateIfNeeded();

    public void SetFont()
    {
        if (!_parentText.IsAlive() || DesiredFontAsset is not { } font)
            return;
        _hasSetFont = true;
        _parentText.Font = font.font;
        _parentText.FontSharedMaterial = font.GetMaterial(_modifiedShaderValues);
    }

    public override void PreGenerateTextMesh()
    {
        _hdrMeshEffect = _parentText.Get<HdrMeshEffect>() is { Enabled: true } effect ? effect : null;
        _whitePaletteIndex = ColorSystem.Settings?.whitePalette.GetGlobalPaletteCoords(0f) ?? 0;
        _colorPaletteIndex = _hdrMeshEffect?.GetGlobalPalettePixelPos() ?? _whitePaletteIndex;
        ForgetMeshSprites();
    }

    public override void TextMeshGenerated()
    {
        UpdateActiveRenderedSprites();
        ShowRenderedObjects();
    }

    public override void FillCharacterVertexBuffers(Span<UiVertex> quad) => SetPaletteIndex(quad, _colorPaletteIndex);

    private static void SetPaletteIndex(Span<UiVertex> quad, int index)
    {
        foreach (ref var vertex in quad)
            vertex.color.ApplyColorPaletteIndex(index);
    }
}
