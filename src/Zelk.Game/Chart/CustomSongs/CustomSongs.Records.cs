using System.Buffers;
using System.Text;

namespace Zelk.Chart;

/// <summary>What menus need to know of each song lies beside the songs, so that a start need not read their charts.</summary>
public static partial class CustomSongs
{
    /// <summary>Of songs that are as they were at the start. Without a record where one is to be written.</summary>
    private static readonly Dictionary<IMultiAssetSaveFile, MetadataCache?> Records = [];

    private static Task _writing = Task.CompletedTask;

    private static string RecordFolder => Path.Combine(Paths.Data, ".metadataCache", "Custom");

    /// <summary>Once for each song of the start; false for all others.</summary>
    public static bool TryTakeRecord(IMultiAssetSaveFile? song, out MetadataCache? record)
    {
        record = null;
        return song != null && Records.Remove(song, out record);
    }

    /// <param name="record">None to delete the one that is there.</param>
    public static void WriteRecord(IMultiAssetSaveFile song, MetadataCache? record)
    {
        var path = GetRecordPath(song.FilePath);
        _writing = _writing.ContinueWith(_ => Write(path, record?.ToBytes()), TaskScheduler.Default);
    }

    private static string GetRecordPath(string songPath) => Path.Combine(RecordFolder, Path.GetFileNameWithoutExtension(songPath));

    /// <returns>None without one that was made from the file as it is now.</returns>
    private static MetadataCache? TryReadRecord(string songPath, out int fileHash)
    {
        fileHash = 0;
        var path = GetRecordPath(songPath);
        if (!File.Exists(path)) return null;
        fileHash = GetFileHash(songPath);
        var record = new MetadataCache(File.ReadAllBytes(path), MetadataCache.GetHash(fileHash));
        return record.IsValid ? record : null;
    }

    /// <summary>Thousands of texts are looked through at a start, and none of them is kept.</summary>
    private static int GetFileHash(string path)
    {
        using var file = File.OpenHandle(path);
        var length = (int)RandomAccess.GetLength(file);
        var bytes = ArrayPool<byte>.Shared.Rent(length);
        var chars = ArrayPool<char>.Shared.Rent(length);
        try
        {
            var read = 0;
            while (RandomAccess.Read(file, bytes.AsSpan(read, length - read), read) is > 0 and var more) read += more;
            return MultiAssetSaveFile.GetFileHash(chars.AsSpan(0, Encoding.UTF8.GetChars(bytes, 0, read, chars, 0)));
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(bytes);
            ArrayPool<char>.Shared.Return(chars);
        }
    }

    private static void Write(string path, byte[]? bytes)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            if (bytes == null) File.Delete(path);
            else File.WriteAllBytes(path, bytes);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The charts are read again next time.
            Log.Warning($"{path} was not written: {e.Message}");
        }
    }

    /// <summary>Songs may have been renamed, or taken away while the game was not running.</summary>
    private static void DeleteRecordsExceptOf(string[] songs, string folder)
    {
        var names = songs.Select(Path.GetFileNameWithoutExtension).ToHashSet();
        try
        {
            foreach (var path in Directory.Exists(folder) ? Directory.GetFiles(folder) : [])
                if (!names.Contains(Path.GetFileName(path))) File.Delete(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{folder} keeps more than it should: {e.Message}");
        }
    }
}
