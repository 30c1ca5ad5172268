namespace Brenko.Engine;

/// <summary>
/// The fonts of the player's system, for characters that no font of the game has: a song's title may be written in any
/// script. They are searched on a job, once for each block of characters, and the texts are laid out again then.
/// </summary>
public static class SystemFonts
{
    private const int BlockSize = 0x80;

    private static readonly Dictionary<int, FontAsset?> Blocks = [];
    private static readonly Dictionary<string, FontAsset> Open = [];
    private static readonly List<int> Wanted = [];
    private static bool _isSearching;
    private static int _generation;

    static SystemFonts() => StaticState.OnReset(static () =>
    {
        _generation++;
        _isSearching = false;
        Wanted.Clear();
        Blocks.Clear();
        Open.Clear();
        Folders = DefaultFolders();
    });

    /// <summary>Where fonts are looked for. Tests name their own.</summary>
    public static string[] Folders { get; set; } = DefaultFolders();

    /// <returns>Null as long as nothing was found.</returns>
    internal static FontCharacter? Find(int character)
    {
        if (character < BlockSize) return null;
        var block = character / BlockSize;
        if (Blocks.TryGetValue(block, out var font)) return font?.FindOwn(character);
        Blocks[block] = null;
        Wanted.Add(character);
        if (!_isSearching) StartSearch();
        return null;
    }

    // One search at a time, for all that was asked for since the last one: it may read every font there is.
    private static void StartSearch()
    {
        var (folders, generation, wanted) = (Folders, _generation, Wanted.ToList());
        Wanted.Clear();
        _isSearching = true;
        Task.Run(() =>
        {
            var found = Search(folders, wanted);
            MainThread.Run(() =>
            {
                if (generation != _generation) return;
                _isSearching = false;
                foreach (var (character, path, outlines) in found)
                {
                    if (!Open.TryGetValue(path, out var font)) Open[path] = font = new FontAsset(outlines);
                    Blocks[character / BlockSize] = font;
                }
                if (found.Count > 0) Open[found[0].Path].TellChanged();
                if (Wanted.Count > 0) StartSearch();
            });
        });
    }

    private static List<(int Character, string Path, FontOutlines Outlines)> Search(string[] folders, List<int> wanted)
    {
        var found = new List<(int, string, FontOutlines)>();
        foreach (var path in folders.Where(Directory.Exists).SelectMany(FindFiles).OrderBy(Unlikeliness).ThenBy(static p => p, StringComparer.Ordinal))
        {
            if (wanted.Count == 0) break;
            try
            {
                var outlines = new FontOutlines(File.ReadAllBytes(path));
                foreach (var character in wanted)
                    if (outlines.FindGlyph(character) != 0) found.Add((character, path, outlines));
                wanted.RemoveAll(character => outlines.FindGlyph(character) != 0);
            }
            catch (Exception)
            {
                // One that cannot be read is no help; the next may be. Nothing may end the search, for which others wait.
            }
        }
        return found;
    }

    private static IEnumerable<string> FindFiles(string folder) =>
        Directory.EnumerateFiles(folder, "*", new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true })
            .Where(static p => Path.GetExtension(p).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc");

    // Plain upright faces without serifs suit the rest.
    private static int Unlikeliness(string path)
    {
        var name = Path.GetFileNameWithoutExtension(path);
        var score = name.Contains("Regular", StringComparison.OrdinalIgnoreCase) ? 0 : 1;
        if (!name.Contains("Sans", StringComparison.OrdinalIgnoreCase)) score += 1;
        foreach (var odd in (ReadOnlySpan<string>)["Italic", "Oblique", "Serif", "Mono", "Emoji", "Symbol"])
            if (name.Contains(odd, StringComparison.OrdinalIgnoreCase)) score += 4;
        return score;
    }

    private static string[] DefaultFolders()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        if (OperatingSystem.IsWindows())
            return [Environment.GetFolderPath(Environment.SpecialFolder.Fonts), Path.Combine(home, @"AppData\Local\Microsoft\Windows\Fonts")];
        if (OperatingSystem.IsMacOS())
            return ["/System/Library/Fonts", "/Library/Fonts", Path.Combine(home, "Library/Fonts")];
        return ["/usr/share/fonts", "/usr/local/share/fonts", Path.Combine(home, ".local/share/fonts"), Path.Combine(home, ".fonts")];
    }
}
