using System.Diagnostics;

namespace Brenko.Utility;

/// <summary>What shows the player where a file lies; tests put a recorder here.</summary>
public static class FileBrowser
{
    static FileBrowser() => StaticState.OnReset(static () => Current = Show);

    public static Action<string> Current { get; set; } = Show;

    private static void Show(string path) => Process.Start(Directory.Exists(path) ? Open(path) : Select(path))?.Dispose();

    // The desktop gets the folder as one argument, and no shell reads it.
    private static ProcessStartInfo Open(string folder) => new(folder) { UseShellExecute = true };

    /// <summary>Where the desktop has no common word for it, the folder alone has to do.</summary>
    private static ProcessStartInfo Select(string file)
    {
        if (OperatingSystem.IsWindows()) return new ProcessStartInfo("explorer.exe") { Arguments = $"/select,\"{file}\"" };
        return OperatingSystem.IsMacOS()
            ? new ProcessStartInfo("open") { ArgumentList = { "-R", file } }
            : Open(Path.GetDirectoryName(file)!);
    }
}
