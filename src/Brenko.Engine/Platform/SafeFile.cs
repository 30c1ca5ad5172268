using System.Text;

namespace Brenko.Engine;

/// <summary>
/// Replaces files so that at every moment the old or the new one stands complete at its place: the new text is written
/// beside it, flushed, and then takes its name.
/// </summary>
public static class SafeFile
{
    private static readonly UTF8Encoding Utf8 = new(encoderShouldEmitUTF8Identifier: false);

    /// <param name="backup">Where the old file goes; over an older one. Nowhere when null.</param>
    public static void Write(string path, string text, string? backup = null)
    {
        var beside = path + ".tmp";
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        WriteAndFlush(beside, text);
        if (backup is null || !File.Exists(path))
        {
            File.Move(beside, path, overwrite: true);
            return;
        }
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(backup))!);
        File.Replace(beside, path, backup, ignoreMetadataErrors: true);
    }

    /// <summary>Writes over the file in place and returns when the text has reached the disk.</summary>
    public static void WriteAndFlush(string path, string text)
    {
        using var stream = new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.None);
        stream.Write(Utf8.GetBytes(text));
        stream.Flush(flushToDisk: true);
    }
}
