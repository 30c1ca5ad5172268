using System.Text;

namespace Brenko.Engine;

/// <summary>
/// Replaces files so that at every moment the old or the new one stands complete at its place: the new text is written
/// beside it, flushed, and then takes its name. Another program, such as a virus scanner or a backup, may hold a file for a
/// moment: then it is tried again.
/// </summary>
public static class SafeFile
{
    /// <summary>As long as scanners take for a file.</summary>
    public static readonly TimeSpan ReadPatience = TimeSpan.FromSeconds(2), WritePatience = TimeSpan.FromSeconds(1);

    private const string UnfinishedEnding = ".tmp";

    private static readonly UTF8Encoding Utf8 = new(encoderShouldEmitUTF8Identifier: false);

    /// <param name="backup">Where the old file goes; over an older one. Nowhere when null.</param>
    /// <param name="patience">How long to wait for whoever holds one of the files.</param>
    public static void Write(string path, string text, string? backup = null, TimeSpan patience = default)
    {
        var beside = path + UnfinishedEnding;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        WriteAndFlush(beside, text);
        if (backup is null || !File.Exists(path))
        {
            Retry(patience, () => File.Move(beside, path, overwrite: true));
            return;
        }
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(backup))!);
        Retry(patience, () => File.Replace(beside, path, backup, ignoreMetadataErrors: true));
    }

    /// <summary>
    /// A newer text that never took the file's name: the program ended first, or somebody held the file until then. It may be cut off.
    /// </summary>
    public static string? FindUnfinished(string path)
    {
        var beside = path + UnfinishedEnding;
        return File.Exists(beside) && File.GetLastWriteTimeUtc(beside) >= File.GetLastWriteTimeUtc(path) ? beside : null;
    }

    /// <param name="patience">How long to wait for whoever holds it.</param>
    public static string Read(string path, TimeSpan patience)
    {
        var text = "";
        Retry(patience, () => text = File.ReadAllText(path));
        return text;
    }

    /// <summary>Writes over the file in place and returns when the text has reached the disk.</summary>
    public static void WriteAndFlush(string path, string text)
    {
        using var stream = new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.None);
        stream.Write(Utf8.GetBytes(text));
        stream.Flush(flushToDisk: true);
    }

    private static void Retry(TimeSpan patience, Action act)
    {
        for (var until = Environment.TickCount64 + patience.TotalMilliseconds; ; Thread.Sleep(20))
            try
            {
                act();
                return;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException && Environment.TickCount64 < until)
            {
                // Whoever holds it may be done by the next time.
            }
    }
}
