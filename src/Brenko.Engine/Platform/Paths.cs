namespace Brenko.Engine;

/// <summary>The two places in which the program reads and writes.</summary>
public static class Paths
{
    static Paths() => StaticState.OnReset(static () => Data = "");

    /// <summary>The player's own data. Set once at the start, before anything is read.</summary>
    public static string Data { get; set; } = "";

    /// <summary>The game's content, as it was delivered: beside the program, or above it in a source tree.</summary>
    public static string Content { get; set; } = FindContent();

    private static string FindContent()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "content"))) return Path.Combine(folder.FullName, "content");
        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}
