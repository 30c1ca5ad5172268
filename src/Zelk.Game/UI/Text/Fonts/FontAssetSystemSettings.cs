namespace Zelk.UI;

[StoredType("FontAssetSystemSettings")]
public sealed partial class FontAssetSystemSettings : GameSettings, IStoredCallbacks
{
    public class FontSpriteAsset
    {
        public string name = "";
        public SpriteAsset? spriteAsset;
    }

    public class TextTemplate
    {
        public string menuPath = "";
        public SceneObjectAssetReference template = new();
    }

    /// <summary>Letters that a language writes in another way than those with which it shares them.</summary>
    public class FontForLanguage
    {
        public SupportedLanguage language;
        public FontAsset? font;
    }

    /// <summary>For all fonts, while the interface is scaled up.</summary>
    public class GlobalFontProperties
    {
        public float scale = 1f;
    }

    /// <summary>Its sprites are objects that are drawn live.</summary>
    public SpriteAsset? renderedObjectsSpriteAsset;

    /// <summary>Copied to show one picture between letters.</summary>
    public SpriteAsset? singleTextureSpriteAsset;

    /// <summary>For names that lead to nothing.</summary>
    public SpriteAsset? emptySpriteAtlas;

    /// <summary>The first one is the default.</summary>
    public List<FontForName> fonts = [];
    public List<FontForLanguage> languageFonts = [];
    public List<FontSpriteAsset> spriteAssets = [];
    public TextTemplate[] defaultTextTemplates = [];
    public Shader? textNumberShader;
    public GlobalFontProperties globalFontProperties = new();

    private string[]? _fontNames;

    /// <summary>What an author can choose from.</summary>
    public string[] FontNames => _fontNames ??= [" - ", .. fonts.Select(static f => f.name)];

    void IStoredCallbacks.OnBeforeSerialize()
    {
    }

    void IStoredCallbacks.OnAfterDeserialize() => _fontNames = null;
}
