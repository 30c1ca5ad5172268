namespace Packer;

/// <summary>Makes a pack of a folder: takes songs of the chart editor into it, writes what it lacks, and says what is wrong with it.</summary>
public static class Packing
{
    private const string Usage = """
        dotnet run --project tools/Packer -- FOLDER [SONG.song ...]        makes or checks a pack
        dotnet run --project tools/Packer -- FOLDER https://address/       makes it ready for the web
        tools/Packer/README.md tells how
        """;

    /// <param name="faults">One line for each.</param>
    /// <returns>The exit code: 0 for a pack that the game takes, 1 for a faulty one, 2 for words that are not understood.</returns>
    public static int Run(string[] words, TextWriter says, TextWriter faults)
    {
        if (words is not [{ Length: > 0 } place, .. var rest] || place.StartsWith('-') || !(rest is [var address] && IsAddress(address) || rest.All(IsSong)))
        {
            faults.WriteLine(Usage);
            return 2;
        }
        var folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(place));
        var songs = rest.Where(IsSong).ToArray();
        var found = Make(folder, songs);
        foreach (var fault in found) faults.WriteLine(string.Concat(fault.Select(static c => char.IsControl(c) ? ' ' : c)));
        if (found.Count > 0) return 1;
        if (songs.Length < rest.Length) WebPack.Write(folder, rest[0], says);
        else says.WriteLine($"{folder} is a pack that the game takes.");
        return 0;
    }

    private static bool IsAddress(string word) => word.StartsWith("https://", StringComparison.Ordinal);

    private static bool IsSong(string word) => word.EndsWith(CustomSongs.FileEnding, StringComparison.OrdinalIgnoreCase);

    private static List<string> Make(string folder, string[] songs)
    {
        if (PackFiles.FindObstacle(folder) is { } obstacle) return [obstacle];
        var faults = new List<string>();
        foreach (var song in songs)
            if (Try(song, () => EditorSong.Take(song, folder)) is { } fault) faults.Add(fault);
        if (faults.Count > 0) return faults;
        if (Try(folder, () => PackFiles.Complete(folder)) is { } incomplete) return [incomplete];
        return PackCheck.FindFaults(folder);
    }

    /// <summary>Files come from anywhere, and disks are full.</summary>
    private static string? Try(string place, Action act)
    {
        try
        {
            act();
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException or FormatException)
        {
            return $"{Path.GetFileName(place)}: {e.Message}";
        }
    }
}
