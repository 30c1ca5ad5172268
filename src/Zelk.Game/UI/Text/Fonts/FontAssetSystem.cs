namespace Zelk.UI;

/// <summary>
/// The fonts of the game by their names, the pictures that texts show between letters, and what numbers are drawn from.
/// </summary>
public sealed partial class FontAssetSystem : GameSystemSingleton<FontAssetSystem, FontAssetSystemSettings>
{
    /// <summary>Fonts are found under their name and under this one too.</summary>
    private const string LargeSuffix = "_2x";

    private static readonly int FontGlyphsId = ShaderIds.Of("_FontGlyphs");
    private static GpuBuffer? _FontGlyphs;

    private readonly List<FontAsset> _fontAssets = [];

    static FontAssetSystem() => StaticState.OnReset(static () => (onInitialized, _FontGlyphs) = (null, null));

    /// <summary>Told once, when there are fonts.</summary>
    public static event Action? onInitialized;

    /// <summary>How much larger than usual the player wants letters.</summary>
    public static float LetterScale => ZelkGame.ScaleUI ? Settings?.globalFontProperties.scale ?? 1f : 1f;

    public Dictionary<string, FontAssetSystemSettings.FontForName> Fonts { get; } = [];

    public Dictionary<string, FontAssetSystemSettings.FontForName> EmptyFonts { get; } = [];

    /// <summary>Every font in use with all its fallbacks, each once.</summary>
    public IReadOnlyList<FontAsset> FontAssets => _fontAssets;

    private FontAssetSystemSettings.FontForName? _defaultFont, _defaultEmpty;

    /// <summary>The default font for a name that nobody has.</summary>
    public FontAssetSystemSettings.FontForName? GetFontForName(string? name, bool useEmpty)
    {
        var fonts = useEmpty ? EmptyFonts : Fonts;
        return fonts.GetValueOrDefault(name ?? "") ?? (useEmpty ? _defaultEmpty : _defaultFont);
    }

    public override void UpdateInitialised()
    {
        UpdateLanguageFont();
        UpdateFontSize();
    }

    public void AddTextFont(FontAsset? fontAsset)
    {
        if (!fontAsset.IsAlive() || _fontAssets.Contains(fontAsset))
            return;
        _fontAssets.Add(fontAsset);
        foreach (var fallback in fontAsset.FallbackFontAssets)
            AddTextFont(fallback);
    }

    /// <summary>Letters grow with the interface.</summary>
    public void UpdateFontSize()
    {
        foreach (var font in _fontAssets)
            font.FaceScale = LetterScale;
    }

    /// <summary>Writes the places of figures where the shader of numbers finds them.</summary>
    internal static void SetGlyphs(int first, ReadOnlySpan<Vector4> places) => _FontGlyphs?.SetData(places, first);

    protected override void InitSettings_Internal()
    {
        _FontGlyphs = new GpuBuffer();
        ShaderGlobals.SetBuffer(FontGlyphsId, _FontGlyphs);
        foreach (var font in Settings?.fonts ?? [])
        {
            AddTextFont(font.font);
            AddFont(font, Fonts, ref _defaultFont);
            AddFont(font.CreateEmptyFont(), EmptyFonts, ref _defaultEmpty);
        }

        SdfText.DefaultFont = _defaultFont?.font;
        SpriteAssets.Requested += RequestSprite;
        var waiting = onInitialized;
        onInitialized = null;
        waiting?.Invoke();
        SceneObjectsToRenderTexture.SpriteAsset = Settings?.renderedObjectsSpriteAsset;
        UpdateFontSize();
    }

    protected override void Shutdown_Internal()
    {
        EngineObject.DestroyNow(_FontGlyphs);
        _FontGlyphs = null;
        SpriteAssets.Requested -= RequestSprite;
        foreach (var font in Fonts.Values)
            font.Destroy();
        PreferFallback(null);
    }

    private static void AddFont(FontAssetSystemSettings.FontForName? font,
        Dictionary<string, FontAssetSystemSettings.FontForName> fonts, ref FontAssetSystemSettings.FontForName? defaultFont)
    {
        if (font == null || font.name.IsNullOrEmpty() || fonts.ContainsKey(font.name))
            return;
        defaultFont ??= font;
        font.Init();
        fonts[font.name] = font;
        fonts[font.name + LargeSuffix] = font;
    }
}
