namespace Brenko.Engine;

/// <summary>
/// The fonts of the player's system, for characters that no font of the game has: a song's title may be written in any
/// script. They are searched on a job, once for each block of characters, and the texts are laid out again then.
/// </summary>
internal static class SystemFonts
{
    private const int BlockSize = 0x80;

    private static readonly Dictionary<int, FontAsset?> Blocks = [];
    private static readonly Dictionary<string, FontAsset> Open = [];
    private static int _generation;

    static SystemFonts() => StaticState.OnReset(static () =>
    {
        _generation++;
        Blocks.Clear();
        Open.Clear();
        Folders = DefaultFolders();
    });

    /// <summary>Where fonts are looked for. Tests name their own.</summary>
    public static string[] Folders { get; set; } = DefaultFolders();

    /// <returns>Null as long as nothing was found.</returns>
    public static FontCharacter? Find(int character)
    {
        if (character < BlockSize) return null;
        var block = character / BlockSize;
        if (!Blocks.TryGetValue(block, out var font))
        {
            Blocks[block] = null;
            StartSearch(block, character);
        }
        return font?.FindOwn(character);
    }

    private static void StartSearch(int block, int character)
    {
        var (folders, generation) = (Folders, _generation);
        Task.Run(() =>
        {
            if (Search(folders, character) is not { } found) return;
            MainThread.Run(() =>
            {
                if (generation != _generation) return;
                if (!Open.TryGetValue(found.Path, out var font)) Open[found.Path] = font = new FontAsset(found.Outlines);
                Blocks[block] = font;
                font.TellChanged();
            });
        });
    }

    private static (string Path, FontOutlines Outlines)? Search(string[] folders, int character)
    {
        foreach (var path in folders.Where(Directory.Exists).SelectMany(FindFiles).OrderBy(Unlikeliness).ThenBy(static p => p, StringComparer.Ordinal))
        {
            try
            {
                var outlines = new FontOutlines(File.ReadAllBytes(path));
                if (outlines.FindGlyph(character) != 0) return (path, outlines);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                // One that cannot be read is no help; the next may be.
            }
        }
        return null;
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
