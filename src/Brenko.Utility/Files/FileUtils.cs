using System.Buffers;
using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using System.IO.Compression;
using System.Text;

namespace Brenko.Utility;

public static partial class FileUtils
{
    private static readonly char[] _invalidNameChars = Path.GetInvalidFileNameChars();

    private static readonly SearchValues<char> _invalidChars =
        SearchValues.Create([.. _invalidNameChars, .. Path.GetInvalidPathChars()]);

    /// <summary>
    /// Drops what this platform's file system cannot store. That is not enough to make a path of a text from outside:
    /// "..", for one, passes.
    /// </summary>
    public static string GetSafeFileName(string name) =>
        name.AsSpan().ContainsAny(_invalidChars)
            ? string.Concat(name.Where(static c => !_invalidChars.Contains(c)))
            : name;

    public static string GetSafeFilePath(string path) => GetSafeFileName(path);

    /// <summary>The folder and the name of a file, for showing where it lies.</summary>
    public static string GetParentDirectoryAndFile(string path)
    {
        var elements = Path.GetFullPath(path).Split(Path.DirectorySeparatorChar);
        var shown = elements.Length > 2 ? Path.Join(elements[^2], elements[^1]) : path;
        return shown.Replace(Path.DirectorySeparatorChar, Path.AltDirectorySeparatorChar);
    }

    /// <summary>The path itself or, when a file lies there, the first free one of name_0, name_1 and so on.</summary>
    public static string GetNextAvailableFileName(string path)
    {
        var directory = Path.GetDirectoryName(path);
        var name = Path.GetFileNameWithoutExtension(path);
        var extension = Path.GetExtension(path);
        for (var n = 0; File.Exists(path); n++)
            path = Path.Join(directory, $"{name}_{n}{extension}");
        return path;
    }

    /// <summary>Files come from anywhere: what they name must never lead out of its folder.</summary>
    public static bool IsFileName([NotNullWhen(true)] string? name) =>
        name.IsNotNullOrEmpty() && name.IndexOfAny(['/', '\\', '\0']) < 0 && name is not ("." or "..") &&
        // Only there it leads elsewhere.
        !(OperatingSystem.IsWindows() && name.Contains(':'));

    /// <summary>
    /// The first file of that name with one of the endings, also in capitals; none where there is no such file. Names from a Mac may
    /// have their letters apart from the marks on them, and stand for the same name.
    /// </summary>
    public static string? FindFile(string pathWithoutExtension, params ReadOnlySpan<string> extensions)
    {
        var (folder, name) = (Path.GetDirectoryName(pathWithoutExtension), Path.GetFileName(pathWithoutExtension));
        string[] forms = [.. new[] { name, Normalize(name, NormalizationForm.FormC), Normalize(name, NormalizationForm.FormD) }.Distinct()];
        foreach (var extension in extensions)
            foreach (var ending in (ReadOnlySpan<string>)[extension, extension.ToUpperInvariant(), $".{char.ToUpperInvariant(extension[1])}{extension[2..]}"])
                foreach (var form in forms)
                    if (Path.Join(folder, form + ending) is var path && File.Exists(path)) return path;
        return null;
    }

    /// <summary>The name with each letter and its marks as one, as people type them.</summary>
    public static string GetTypedName(string name) => Normalize(name, NormalizationForm.FormC);

    private static string Normalize(string name, NormalizationForm form)
    {
        try
        {
            return name.Normalize(form);
        }
        catch (ArgumentException)
        {
            // Half a character has no other form.
            return name;
        }
    }

    /// <summary>Filters what is typed into a file name field: the zero character refuses the typed one.</summary>
    public static char HandleFileInputValidation(string text, int charIndex, char addedChar) =>
        _invalidNameChars.Contains(addedChar) ? '\0' : addedChar;

    /// <summary>
    /// Makes the folder that a path needs. A path with an extension counts as a file's, so a folder whose name holds a
    /// dot is better made with <see cref="Directory.CreateDirectory(string)"/>.
    /// </summary>
    public static void CreateDirectoryIfNeeded(string path)
    {
        var directory = Path.HasExtension(path) ? Path.GetDirectoryName(path) : path;
        if (directory.IsNotNullOrEmpty() && !File.Exists(directory))
            Directory.CreateDirectory(directory);
    }

    /// <summary>Packs files under the given names; an archive that is there already is replaced.</summary>
    [Conditional("USE_ZIP")]
    public static void CompressFilesToZip(
        string archivePath, IReadOnlyList<string> files, IReadOnlyList<string> entryNames)
    {
        using var archive = new ZipArchive(File.Create(archivePath), ZipArchiveMode.Create);
        for (var i = 0; i < Math.Min(files.Count, entryNames.Count); i++)
            archive.CreateEntryFromFile(files[i], entryNames[i]);
    }

    public static string MakeMacPathSafeWithSpaces(string path) => path.Replace(" ", "\\ ");

    public static string MakeBrowserPathSafeWithSpaces(string path) => path.Replace(" ", "%20");

    /// <summary>One word for a shell, whatever the path holds: an apostrophe is set outside the quotes.</summary>
    public static string MakePathShelSafeWithQuotes(string path) => $"'{path.Replace("'", @"'\''")}'";

    /// <summary>
    /// Opens a web address in the player's browser. Links come from strangers too: nothing else is opened.
    /// </summary>
    public static void OpenURL(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
        {
            Log.Warning($"Not opened, because it is no web address: {url}");
            return;
        }

        try
        {
            UrlOpener.Current(address);
        }
        catch (Exception e)
        {
            Log.Warning($"{address} could not be opened: {e.Message}");
        }
    }

    /// <summary>Shows a file, or what is in a folder, in the player's file browser. A folder that is not there yet is made.</summary>
    /// <returns>False when there is nothing to show it with.</returns>
    public static bool ShowInExplorer(string path)
    {
        try
        {
            path = Path.GetFullPath(path);
            if (!File.Exists(path)) Directory.CreateDirectory(path);
            FileBrowser.Current(path);
            return true;
        }
        catch (Exception e)
        {
            Log.Warning($"{path} could not be shown: {e.Message}");
            return false;
        }
    }

    /// <summary>None where the log only goes to the console.</summary>
    public static string? GetPathToLogFile() => LogFile.FilePath;
}
