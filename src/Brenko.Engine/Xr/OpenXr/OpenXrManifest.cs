using System.Runtime.InteropServices;
using System.Text.Json;
using Microsoft.Win32;

namespace Brenko.Engine;

/// <summary>
/// Finds the library of the headset that the player has set up. Every system keeps a small file that names it, so the game
/// brings no loader of its own.
/// </summary>
internal static class OpenXrManifest
{
    private const string Negotiation = "xrNegotiateLoaderRuntimeInterface";
    private const string PlaceInFolder = "openxr/1/active_runtime";

    /// <summary>Only looks whether there is one.</summary>
    public static string? FindFile()
    {
        if (Environment.GetEnvironmentVariable("XR_RUNTIME_JSON") is { Length: > 0 } chosen) return Existing(chosen);
        if (OperatingSystem.IsWindows())
            return Existing(Registry.GetValue(@"HKEY_LOCAL_MACHINE\SOFTWARE\Khronos\OpenXR\1", "ActiveRuntime", null) as string);
        if (!OperatingSystem.IsLinux()) return null;
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        var own = Environment.GetEnvironmentVariable("XDG_CONFIG_HOME") is { Length: > 0 } set ? set : Path.Combine(home, ".config");
        var shared = Environment.GetEnvironmentVariable("XDG_CONFIG_DIRS") is { Length: > 0 } dirs ? dirs : "/etc/xdg";
        var processor = RuntimeInformation.ProcessArchitecture == Architecture.Arm64 ? "aarch64" : "x86_64";
        // One for this processor counts first, wherever it lies.
        foreach (var ending in (string[])[$".{processor}.json", ".json"])
            foreach (var folder in (string[])[own, .. shared.Split(':', StringSplitOptions.RemoveEmptyEntries), "/etc"])
                if (Existing(Path.Combine(folder, PlaceInFolder + ending)) is { } found) return found;
        return null;
    }

    /// <summary>Loads the library and finds the function with which every conversation begins.</summary>
    public static nint Load(string file)
    {
        using var manifest = JsonDocument.Parse(File.ReadAllText(file), new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip });
        var runtime = manifest.RootElement.GetProperty("runtime");
        var path = runtime.GetProperty("library_path").GetString()!;
        // A bare name is for the system to find, anything else counts from the file that names it. The system's own place
        // mostly holds a link to that file.
        var real = File.ResolveLinkTarget(file, returnFinalTarget: true)?.FullName ?? file;
        if (path.AsSpan().IndexOfAny('/', '\\') >= 0)
            path = Path.Combine(Path.GetDirectoryName(real)!, path.Replace('/', Path.DirectorySeparatorChar));
        var name = runtime.TryGetProperty("functions", out var functions) && functions.TryGetProperty(Negotiation, out var other)
            ? other.GetString()! : Negotiation;
        return NativeLibrary.GetExport(NativeLibrary.Load(path), name);
    }

    private static string? Existing(string? file) => File.Exists(file) ? Path.GetFullPath(file) : null;
}
