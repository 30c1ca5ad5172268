namespace Zelk.Chart;

/// <summary>
/// The player's own songs: one file each, in a folder that players may fill themselves. All of them are in
/// <see cref="TrackListSystem.CustomTrackList"/>.
/// </summary>
public static partial class CustomSongs
{
    public const string FolderName = "Songs";
    public const string FileEnding = ".song";

    /// <summary>Hours of music with notes all over are far smaller. What is larger is no song, and would fill the memory.</summary>
    private const long LargestFile = 64 << 20;

    public static string Folder => Path.Combine(Paths.Data, FolderName);

    private static TrackList? List => TrackListSystem.Instance?.CustomTrackList;

    /// <summary>Fills the list with what lies in the folder. A file that can't be read stays as it is, and is told.</summary>
    public static void OpenAll()
    {
        var unreadable = new List<string>();
        foreach (var path in FindFiles())
            if (!TryOpen(path)) unreadable.Add(Path.GetFileName(path));
        if (unreadable.Count > 0) PlayerWarnings.Add(Strings.Own_Unreadable, string.Join('\n', Shorten(unreadable)));
    }

    /// <summary>Takes the song out of the list and deletes its file. Its music and its picture stay: others may use them.</summary>
    public static void Delete(MetadataHandle song)
    {
        if (song.TrackInfoRef.customFile is not { } file || List is not { } list) return;
        file.Delete(deleteBackup: true);
        if (File.Exists(file.FilePath))
        {
            ModalMessageDialog.Instance?.AddMessage(
                $"{Strings.Own_NotDeleted.Translation}\n{file.FilePath}", null, ModalMessageDialog.EmptyCallback, Strings.Okay);
            return;
        }
        list.tracks.RemoveAll(reference => reference.customFile == file);
        list.RequiredMetadataRebuild = true;
    }

    /// <summary>Shows where a file or a folder of the player's lies. Where no desktop can, the player reads it.</summary>
    public static void Show(string path)
    {
        if (!FileUtils.ShowInExplorer(path)) NotificationSystemGUI.AddMessage(path, NoticeSeconds, false);
    }

    private static bool TryOpen(string path)
    {
        if (new FileInfo(path).Length > LargestFile) return false;
        var file = new MultiAssetSaveFile(path, create: false);
        if (!file.IsDataReady) return false;
        if (file.AllEngineObjects.FirstOrDefault(static asset => asset.ObjectType == typeof(TrackInfo)) is not { Value: TrackInfo } song) return false;
        AddToList(file, song.Key!);
        return true;
    }

    private static TrackInfoAssetReference AddToList(MultiAssetSaveFile file, string name)
    {
        var song = Refer<TrackInfoAssetReference>(file, name);
        List?.tracks.Add(song);
        return song;
    }

    private static T Refer<T>(MultiAssetSaveFile file, string name) where T : AssetReference, new() =>
        new() { bundle = AssetReference.CustomBundleName, assetName = name, customFile = file };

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
}
