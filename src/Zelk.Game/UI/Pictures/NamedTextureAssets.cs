namespace Zelk.UI;

/// <summary>Pictures that code and texts call by name, in collections that may hold others.</summary>
[StoredType("NamedTextureAssets")]
public sealed class NamedTextureAssets : GameSettings
{
    public class NamedTexture
    {
        public string name = "";
        public Texture? texture;
    }

    public class NamedSprite
    {
        public string name = "";
        public Sprite? sprite;
    }

    public NamedTexture[] textures = [];
    public NamedSprite[] sprites = [];

    /// <summary>Each of their pictures has a name already.</summary>
    public SpriteAsset[] spriteSheets = [];
    public NamedTextureAssets[] subAsssets = [];
}
