namespace Brenko.Engine;

/// <summary>Goes through fallbacks and their fallbacks, each once, however they refer to each other.</summary>
internal readonly ref struct FontWalk()
{
    private static readonly HashSet<FontAsset> Visited = [];

    public FontCharacter? Find(FontAsset font, int character)
    {
        if (!Visited.Add(font)) return null;
        if (font.FindOwn(character) is { } own) return own;
        foreach (var fallback in font.FallbackFontAssets)
            if (fallback.IsAlive() && Find(fallback, character) is { } found) return found;
        return null;
    }

    public void Dispose() => Visited.Clear();
}
