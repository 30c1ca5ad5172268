/*
 * Gathers the named textures and sprites of nested collections into two static dictionaries, which
 * the lookups read without needing an instance. InitSettings_Internal starts with the system's own
 * settings, and AddSet goes on from there through sprite sheets and inner collections. Order
 * decides between equal names: a collection's own sprites come before those of its sheets, and
 * both before its inner collections.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zelk.UI;

/// <summary>Finds pictures by name. Whoever has a name first, keeps it.</summary>
public sealed partial class NamedTexturesSystem : GameSystemSingleton<NamedTexturesSystem, NamedTextureAssets>
{
    private static readonly Dictionary<string, Texture> _namedTextures = [];
    private static readonly Dictionary<string, Sprite> _namedSprites = [];

    private readonly HashSet<NamedTextureAssets> _collectionsAdded = [];

    static NamedTexturesSystem() => StaticState.OnReset(static () =>
    {
        _namedTextures.Clear();
        _namedSprites.Clear();
    });

    public static Texture? GetTexture(string? name) => name.IsNullOrEmpty() ? null : _namedTextures.GetValueOrDefault(name!);

    public static bool TryGetSprite(string? name, [NotNullWhen(true)] out Sprite? sprite)
    {
        sprite = null;
        return name.IsNotNullOrEmpty() && _namedSprites.TryGetValue(name!, out sprite);
    }

    public void AddSet(NamedTextureAssets? assets)
    {
        // Remembering the collection before its inner ones are walked ends the recursion even if a
        // collection contains itself, directly or through others.
        if (!assets.IsAlive() || !_collectionsAdded.Add(assets))
            return;
        foreach (var named in assets.textures)
        {
            if (named.texture.IsAlive())
                _namedTextures.TryAdd(named.name, named.texture);
        }

        foreach (var named in assets.sprites)
        {
            if (named.sprite.IsAlive())
                _namedSprites.TryAdd(named.name, named.sprite);
        }

        foreach (var sheet in assets.spriteSheets)
            AddSheet(sheet);
        foreach (var inner in assets.subAsssets)
            AddSet(inner);
    }

    private static void AddSheet(SpriteAsset? sheet)
    {
        if (sheet.Alive()?.spriteSheet.Alive() is not { } texture)
            return;
        // The sprites of a sheet share its one texture and differ in the rectangle they show.
        foreach (var picture in sheet!.spriteCharacterTable)
            _namedSprites.TryAdd(picture.name, new Sprite(texture, picture.glyphRect, new Vector2(0.5f)) { Name = picture.name });
    }

    protected override void InitSettings_Internal() => AddSet(Settings);
}
