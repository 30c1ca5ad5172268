namespace Zelk.Chart;

public static partial class CustomSongs
{
    private static Task<Found[]>? _search;

    static CustomSongs() => StaticState.OnReset(static () =>
    {
        // Who starts afresh may remove the folder.
        _search?.ContinueWith(static _ => { }, TaskScheduler.Default).Wait();
        _search = null;
        _writing.Wait();
        Records.Clear();
        Uncopied.Clear();
        Copying.Clear();
        OnNotice = null;
    });

    /// <summary>All that lay in the folder at the start is in the list.</summary>
    public static bool AreOpened => _search == null;

    /// <summary>Begins to fill the list with what lies in the folder.</summary>
    public static void OpenAll()
    {
        ListenToChanges();
        var files = FindFiles();
        var folder = RecordFolder;
        _search = Task.Run(() =>
        {
            var found = new Found[files.Length];
            Parallel.For(0, files.Length, i => found[i] = Open(files[i]));
            DeleteRecordsExceptOf(files, folder);
            return found;
        });
    }

    /// <summary>Fills the list once all files have been looked at. One that can't be read stays as it is, and is told.</summary>
    public static void UpdateOpening()
    {
        if (_search is not { IsCompleted: true } search) return;
        _search = null;
        var unreadable = new List<string>();
        foreach (var found in search.GetAwaiter().GetResult())
            if (found.File is { } file && (file.IsDataReady || file.TakeAutosave()) && GetInfoName(found) is { } name)
            {
                Records.Add(file, found.Record);
                if (file.IsVersionBefore) TakeLaterResults(file);
                AddToList(file, name);
            }
            else unreadable.Add(Path.GetFileName(found.Path));
        if (unreadable.Count > 0) Tell(SongNotice.Unreadable, string.Join('\n', Shorten(unreadable)));
    }

    /// <summary>On a job. A song whose record is right stays closed. Files come from anywhere: whatever is wrong with one, the others are opened.</summary>
    private static Found Open(string path)
    {
        try
        {
            if (new FileInfo(path).Length > BaseSaveDataFile.LargestFile) return new Found(path, null, null);
            if (TryReadRecord(path, out var fileHash) is { } record) return new Found(path, new MultiAssetSaveFile(path, fileHash), record);
            var file = new MultiAssetSaveFile(path, create: false);
            return new Found(path, file.IsDataReady || file.HasAutosave() ? file : null, null);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"reading {path}");
            return new Found(path, null, null);
        }
    }

    private static string? GetInfoName(Found found)
    {
        if (found.Record != null) return found.Record.TrackInfoName;
        var info = found.File!.AllEngineObjects.FirstOrDefault(static asset => asset.ObjectType == typeof(TrackInfo));
        return info is { Value: TrackInfo } ? info.Key : null;
    }

    private static string[] FindFiles()
    {
        try
        {
            if (!Directory.Exists(Folder)) return [];
            var files = Directory.GetFiles(Folder, "*" + FileEnding);
            Array.Sort(files, StringComparer.Ordinal);
            return files;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e, $"looking for songs in {Folder}");
            return [];
        }
    }

    /// <summary>As many names as a message has room for.</summary>
    private static IEnumerable<string> Shorten(List<string> names)
    {
        const int most = 5;
        return names.Count <= most ? names : names.Take(most - 1).Append($"... ({names.Count})");
    }

    private readonly record struct Found(string Path, MultiAssetSaveFile? File, MetadataCache? Record);
}
