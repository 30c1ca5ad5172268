namespace Zelk.Input;

/// <summary>The names of controls, which differ from device to device and from year to year.</summary>
public static class PathUtil
{
    private static readonly string[] s_ignoreablePaths =
    [
        "istracked", "touched", "position", "rotation", "pose", "pointer",
        "leftstick/left", "leftstick/right", "leftstick/x",
    ];

    private static readonly string[] s_endsWithIgnore = ["touched", "touch"];
    private static readonly Dictionary<string, string> _cleanPathLookup = [];

    /// <summary>The path under which a control is stored; empty for one that nobody binds.</summary>
    public static string GetCleanControlPath(string path, string devicePath)
    {
        if (!_cleanPathLookup.TryGetValue(path, out var clean)) _cleanPathLookup.Add(path, clean = Clean(path, devicePath));
        return clean;
    }

    /// <summary>The text without its ending, whatever the case; as it is when it ends otherwise.</summary>
    public static string RemoveEnd(this string text, string end) =>
        text.EndsWith(end, StringComparison.OrdinalIgnoreCase) ? text[..^end.Length] : text;

    private static string Clean(string path, string devicePath)
    {
        if (s_ignoreablePaths.Any(p => path.Contains(p, StringComparison.OrdinalIgnoreCase)) ||
            s_endsWithIgnore.Any(p => path.EndsWith(p, StringComparison.OrdinalIgnoreCase))) return "";
        if (path.StartsWith(devicePath, StringComparison.OrdinalIgnoreCase)) path = path[devicePath.Length..];
        if (path.EndsWith("clicked", StringComparison.OrdinalIgnoreCase)) path = path.RemoveEnd("ed");
        path = path.RemoveEnd("pressed").RemoveEnd("button").ToLowerInvariant();
        return path is "/system" or "/start" or "/select" ? "/menu" : path;
    }
}
