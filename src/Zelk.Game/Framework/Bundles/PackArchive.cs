using System.IO.Compression;
using System.Security.Cryptography;

namespace Zelk.Framework;

/// <summary>A pack as one file, in which it lies on the web.</summary>
public static class PackArchive
{
    public const long MostBytes = 256L << 20;

    private const long MostUnpackedBytes = 512L << 20;
    private const int MostFiles = 10_000;

    // The same folder always makes the same file.
    private static readonly DateTimeOffset NoTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public static void Write(string folder, string file)
    {
        using var archive = new ZipArchive(File.Create(file), ZipArchiveMode.Create);
        foreach (var path in Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var entry = archive.CreateEntry(Path.GetRelativePath(folder, path).Replace('\\', '/'));
            entry.LastWriteTime = NoTime;
            using var to = entry.Open();
            using var from = File.OpenRead(path);
            from.CopyTo(to);
        }
    }

    /// <summary>64 hexadecimal digits by which a file is known. Nobody can make another one that has the same.</summary>
    public static string GetHash(string file)
    {
        using var stream = File.OpenRead(file);
        return Convert.ToHexStringLower(SHA256.HashData(stream));
    }

    /// <exception cref="InvalidDataException">It is no archive, leads out of the folder, or would fill the disk.</exception>
    public static void Unpack(string file, string folder)
    {
        using var archive = ZipFile.OpenRead(file);
        if (archive.Entries.Count > MostFiles || archive.Entries.Sum(static entry => (decimal)entry.Length) > MostUnpackedBytes)
            throw new InvalidDataException("The pack is far too large.");
        var room = MostUnpackedBytes;
        foreach (var entry in archive.Entries)
        {
            if (entry.FullName.EndsWith('/')) continue;
            var parts = entry.FullName.Split('/');
            if (!parts.All(FileUtils.IsFileName)) throw new InvalidDataException($"{entry.FullName} leads out of the pack.");
            var path = Path.Combine([folder, .. parts]);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            using var from = entry.Open();
            using var to = new FileStream(path, FileMode.CreateNew);
            Copy(from, to, ref room);
        }
    }

    /// <summary>What an archive says of its sizes may be a lie.</summary>
    private static void Copy(Stream from, Stream to, ref long room)
    {
        var buffer = new byte[1 << 16];
        while (from.Read(buffer) is var count and > 0)
        {
            room -= count;
            if (room < 0) throw new InvalidDataException("The pack is far too large.");
            to.Write(buffer, 0, count);
        }
    }
}
