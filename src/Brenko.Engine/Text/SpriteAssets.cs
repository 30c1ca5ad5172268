namespace Brenko.Engine;

/// <summary>Finds the sprite assets that texts name.</summary>
public static class SpriteAssets
{
    private static readonly Dictionary<string, SpriteAsset?> Known = [];

    static SpriteAssets() => StaticState.OnReset(static () =>
    {
        Known.Clear();
        Requested = null;
    });

    /// <summary>Asked for a sprite asset that a text names and nobody has named before: (hash of the name, name).</summary>
    public static event Func<int, string, SpriteAsset?>? Requested;

    /// <summary>Texts that are laid out from now on ask again.</summary>
    public static void Forget() => Known.Clear();

    internal static SpriteAsset? Find(ReadOnlySpan<char> name)
    {
        var known = Known.GetAlternateLookup<ReadOnlySpan<char>>();
        if (known.TryGetValue(name, out var asset) && asset.IsAlive()) return asset;
        var text = name.ToString();
        asset = null;
        foreach (var request in Delegate.EnumerateInvocationList(Requested))
            if (asset is null) asset = request(text.GetHashCode(), text);
        // Who was not ready to answer is asked again when the text is laid out the next time.
        if (asset is not null) Known[text] = asset;
        return asset;
    }
}
