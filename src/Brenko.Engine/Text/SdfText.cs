namespace Brenko.Engine;

/// <summary>
/// A text drawn from distance fields, sharp at any size. <see cref="SdfUiText"/> stands on canvases,
/// <see cref="SdfWorldText"/> in the world; both are laid out here.
/// </summary>
public abstract partial class SdfText : MaskableGraphic, ILayoutElement
{
    [Stored] private string _text = "";
    [Stored] private FontAsset? _font;
    [Stored] private Material? _sharedMaterial;
    [Stored] private float _fontSize = 36f;
    [Stored] private bool _autoSize;
    [Stored] private float _minFontSize = 10f, _maxFontSize = 72f;
    [Stored] private FontStyles _fontStyle;
    [Stored] private TextAlignment _alignment = TextAlignment.TopLeft;
    [Stored] private float _characterSpacing, _lineSpacing;
    [Stored] private bool _wraps = true;
    [Stored] private bool _richText = true;
    [Stored] private Vector4 _margin;

    /// <summary>Whoever adds to what the text shows.</summary>
    protected TextHooks? Hooks { get; init; }

    /// <summary>May hold tags, see <see cref="RichText"/>.</summary>
    public virtual string Text { get => _text; set => Change(ref _text, value ?? ""); }

    /// <summary>The one that was assigned, else the default one.</summary>
    public FontAsset? Font { get => _font.Alive() ?? DefaultFont.Alive(); set => Change(ref _font, value); }

    /// <summary>What texts without a font of their own use.</summary>
    public static FontAsset? DefaultFont { get; set; }

    /// <summary>The material of the letters, shared with other texts. Without one assigned, that of the font.</summary>
    public Material? FontSharedMaterial
    {
        get => _sharedMaterial.Alive() ?? Font?.Material;
        set
        {
            if (_sharedMaterial == value) return;
            _sharedMaterial = value;
            SetVerticesDirty();
            SetMaterialDirty();
        }
    }

    public override Material? DefaultMaterial => FontSharedMaterial;

    /// <summary>In units of the text's space, from one line to the next in a plain font.</summary>
    public float FontSize { get => _fontSize; set => Change(ref _fontSize, value); }

    /// <summary>Chooses the largest size between the two below at which the text fits its rectangle with all words whole.</summary>
    public bool AutoSize { get => _autoSize; set => Change(ref _autoSize, value); }
    public float MinFontSize { get => _minFontSize; set => Change(ref _minFontSize, value); }
    public float MaxFontSize { get => _maxFontSize; set => Change(ref _maxFontSize, value); }
    public FontStyles FontStyle { get => _fontStyle; set => Change(ref _fontStyle, value); }
    public TextAlignment Alignment { get => _alignment; set => Change(ref _alignment, value); }

    /// <summary>Added between characters, in hundredths of their size.</summary>
    public float CharacterSpacing { get => _characterSpacing; set => Change(ref _characterSpacing, value); }

    /// <summary>Added between lines, in hundredths of their size.</summary>
    public float LineSpacing { get => _lineSpacing; set => Change(ref _lineSpacing, value); }

    /// <summary>Breaks lines that are wider than the rectangle.</summary>
    public bool Wraps { get => _wraps; set => Change(ref _wraps, value); }

    /// <summary>For a text by players within one of ours: what looks like a tag in it shows as it is written.</summary>
    public static string Plain(string text) => text.Replace("<", "<noparse><</noparse>");

    /// <summary>
    /// Reads tags: b, i, u, br, noparse, size, mspace, alpha, color, link and sprite. Off, they show as they are written.
    /// </summary>
    public bool RichText { get => _richText; set => Change(ref _richText, value); }

    /// <summary>Space inside the rectangle's edges: left, top, right, bottom.</summary>
    public Vector4 Margin { get => _margin; set => Change(ref _margin, value); }

    /// <summary>Set when anything that the layout depends on has changed since it was made.</summary>
    public bool HavePropertiesChanged { get; set; } = true;

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkChanged();
    }

    private void MarkChanged()
    {
        _preferred = new Vector2(-1f);
        if (!IsActiveAndEnabled) return;
        HavePropertiesChanged = true;
        SetVerticesDirty();
        SetLayoutDirty();
    }
}
