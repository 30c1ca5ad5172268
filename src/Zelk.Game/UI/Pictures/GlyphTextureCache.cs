namespace Zelk.UI;

/// <summary>
/// Pictures of buttons and sticks, for texts that tell the player what to press. A controller may bring its own as files.
/// Texts come from strangers too, so a name leads to a file only when this cache has handed it out.
/// </summary>
public static class GlyphTextureCache
{
    private const int LongestPlainName = 20;
    private const int FirstShortIndex = 2;

    private static readonly Dictionary<string, Texture?> glyphDictionary = [];
    private static readonly Dictionary<string, string> _shortNameToLongName = [];
    private static readonly Dictionary<string, string> _longNameToShortName = [];
    private static readonly Dictionary<string, string> _richTextStrForPath = [];
    private static int _nextShortIndex = FirstShortIndex;

    static GlyphTextureCache() => StaticState.OnReset(static () =>
    {
        glyphDictionary.Clear();
        _shortNameToLongName.Clear();
        _longNameToShortName.Clear();
        _richTextStrForPath.Clear();
        _nextShortIndex = FirstShortIndex;
    });

    /// <summary>A tag that shows the picture in a text.</summary>
    public static string GetRichTextStrForPath(string? path)
    {
        if (path.IsNullOrEmpty())
            return "";
        if (!_richTextStrForPath.TryGetValue(path!, out var tag))
            _richTextStrForPath[path!] = tag = $"<sprite=\"Glyph{GetSafeName(path)}\" index=0 tint=1/>";
        return tag;
    }

    /// <summary>A name for the picture that fits into a tag.</summary>
    public static string GetSafeName(string? path)
    {
        if (path.IsNullOrEmpty())
            return "";
        if (_longNameToShortName.TryGetValue(path!, out var name))
            return name;
        name = path!.Length <= LongestPlainName ? path : $"TexRef_{_nextShortIndex++}";
        _longNameToShortName[path] = name;
        _shortNameToLongName[name] = path;
        return name;
    }

    public static Texture? GetTexture2DFromPath(string? path)
    {
        if (path.IsNullOrEmpty())
            return null;
        var wasHandedOut = _shortNameToLongName.TryGetValue(path!, out var longName) || _longNameToShortName.ContainsKey(path!);
        var name = longName ?? path!;
        if (glyphDictionary.TryGetValue(name, out var known))
            return known;
        var texture = NamedTexturesSystem.GetTexture(name);
        if (texture == null && !wasHandedOut)
            return null;
        return glyphDictionary[name] = texture ?? ReadFile(Uri.UnescapeDataString(name));
    }

    /// <param name="isAllWhite">It may be shown in any colour.</param>
    public static bool GetSprite(string? path, out Sprite? sprite, out bool isAllWhite)
    {
        (sprite, isAllWhite) = (null, false);
        if (path.IsNullOrEmpty())
            return false;
        if (NamedTexturesSystem.TryGetSprite(path, out sprite))
            return isAllWhite = true;
        GetSafeName(path);
        var handle = SpriteUtils.GetTextureToSpriteHandle(GetTexture2DFromPath(path));
        (sprite, isAllWhite) = (handle?.sprite, handle?.isAllWhiteTexture ?? false);
        return handle != null;
    }

    private static Texture? ReadFile(string path)
    {
        if (!File.Exists(path))
            return null;
        try
        {
            var picture = PictureData.Decode(File.ReadAllBytes(path));
            var texture = new Texture(picture.Width, picture.Height, mipmaps: true) { Name = Path.GetFileName(path) };
            texture.SetPixels(picture.Pixels);
            return texture;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException)
        {
            Log.Warning($"The picture {path} can't be shown: {e.Message}");
            return null;
        }
    }
}
