namespace Zelk.Chart;

/// <summary>
/// The player's own songs: one file each, in a folder that players may fill themselves. All of them are in
/// <see cref="TrackListSystem.CustomTrackList"/>.
/// </summary>
public static partial class CustomSongs
{
    public const string FolderName = "Songs";
    public const string FileEnding = ".song";

    public static string Folder => Path.Combine(Paths.Data, FolderName);

    /// <summary>Raised for what the player has to know, with the place or the names that it is about.</summary>
    public static event Action<SongNotice, string>? OnNotice;

    private static TrackList? List => TrackListSystem.Instance?.CustomTrackList;

    /// <summary>Takes the song out of the list and deletes its file. Its music and its picture stay: others may use them.</summary>
    public static void Delete(MetadataHandle song)
    {
        if (song.TrackInfoRef.customFile is not { } file || List is not { } list) return;
        file.Delete(deleteBackup: true);
        if (File.Exists(file.FilePath))
        {
            Tell(SongNotice.NotDeleted, file.FilePath);
            return;
        }
        WriteRecord(file, null);
        list.tracks.RemoveAll(reference => reference.customFile == file);
        list.RequiredMetadataRebuild = true;
    }

    /// <summary>The name of a sound file of the player's that the song needs and that is not there.</summary>
    public static string? FindMissingMusic(MetadataHandle song) =>
        FindOwnMusic(song).FirstOrDefault(static music => ExternalAudioClipAsset.GetPath(music) == "")?.AssetName;

    /// <summary>Everything that makes up the song: whoever gets these files can play it.</summary>
    public static IEnumerable<string> FindFilesOf(MetadataHandle song)
    {
        if (song.TrackInfoRef.customFile is not { } file) yield break;
        yield return file.FilePath;
        foreach (var music in FindOwnMusic(song))
            if (ExternalAudioClipAsset.GetPath(music) is { Length: > 0 } path) yield return path;
        if (song.albumArtRef is { } picture && ExternalTexture2DAsset.GetPath(picture) is { } picturePath) yield return picturePath;
    }

    /// <summary>What nobody hears stands in the log at least.</summary>
    public static void Tell(SongNotice notice, string about = "")
    {
        if (OnNotice == null) Log.Warning($"No screen tells the player: {notice} {about}");
        OnNotice?.Invoke(notice, about);
    }

    private static TrackInfoAssetReference AddToList(MultiAssetSaveFile file, string name)
    {
        var song = Refer<TrackInfoAssetReference>(file, name);
        List?.tracks.Add(song);
        return song;
    }

    private static T Refer<T>(MultiAssetSaveFile file, string name) where T : AssetReference, new() =>
        new() { bundle = AssetReference.CustomBundleName, assetName = name, customFile = file };

    private static IEnumerable<AudioClipAssetReference> FindOwnMusic(MetadataHandle song)
    {
        foreach (var asset in song.TrackInfoRef.customFile?.AllEngineObjects ?? [])
            if (asset.ObjectType == typeof(ClipInfo) && asset.Value is ClipInfo { clipAssetReference: { Guid: "", AssetName: not "" } music })
                yield return music;
    }
}
