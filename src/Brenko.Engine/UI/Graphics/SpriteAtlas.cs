namespace Brenko.Engine;

/// <summary>Many small pictures on one texture, each by its name.</summary>
[StoredType("SpriteAtlas")]
public sealed class SpriteAtlas : DataAsset
{
    public sealed class Entry
    {
        public string name = "";

        /// <summary>In pixels of the texture, from its lower left corner.</summary>
        public Rect rect;
        public Vector4 border;
        public float pixelsPerUnit = 100f;
    }

    public Texture? texture;
    public List<Entry> sprites = [];

    private readonly Dictionary<string, Sprite> _made = [];

    static SpriteAtlas() => StaticState.OnReset(static () => Requested = null);

    /// <summary>Somebody needs an atlas: its name, and what to call with it, now or when it is there.</summary>
    public static event Action<string, Action<SpriteAtlas>>? Requested;

    /// <summary>Asks whoever loads atlases. The callback never comes for one that nobody has.</summary>
    public static void Request(string name, Action<SpriteAtlas> callback) => Requested?.Invoke(name, callback);

    /// <summary>The same object for the same name; null when there is none.</summary>
    public Sprite? GetSprite(string name)
    {
        if (_made.TryGetValue(name, out var known) && known.IsAlive()) return known;
        if (!texture.IsAlive() || sprites.Find(s => s.name == name) is not { } entry) return null;
        return _made[name] = new Sprite(texture, entry.rect, new Vector2(0.5f), entry.pixelsPerUnit) { Border = entry.border, Name = name };
    }
}
