namespace Zelk.Chart;

/// <summary>
/// What players have done with a song is kept under the name of its file and a number that stands for all that is in it. Both may
/// change with a save, and the results go along. They lie under the new name before the song does, and under the old one until it
/// has left that: the game may end between any two steps.
/// </summary>
public static partial class CustomSongs
{
    /// <returns>Whether all is on disk.</returns>
    public static bool Save(MultiAssetSaveFile song)
    {
        song.MarkDirty();
        var before = new MultiAssetSaveFile(song.FilePath, create: false);
        var (name, hash, older) = (song.FileNameNoExtension, song.FileHash, GetBackupHash(song));
        var nextHash = song.GetNextHash();
        var (title, titleBefore) = (FindInfo(song)?.title, FindInfo(before)?.title);
        var changed = FindChangedCharts(before, song);
        // Whoever takes back what they have saved has their best results again.
        if (changed.Count > 0 && older != 0)
            CopyResults((name, older), (name, nextHash), FindChangedCharts(new MultiAssetSaveFile(song.BackupFilePath, create: false), song));
        CopyResults((name, hash), (name, nextHash), changed);
        var hasNewTitle = title != null && titleBefore != null && title != titleBefore;
        CopyTables(before, song, changed);
        PlayerServiceManager.Instance?.WriteToDiskIfDirty(force: true);
        if (!song.WriteToDiskIfDirty(force: true)) return false;

        // Those of the version before stay with it.
        if (older != hash && older != nextHash) TrackInfoPlayerStats.Forget(GetResultsKey(name, older));
        if (hasNewTitle) Rename(song, title!);
        return true;
    }

    /// <summary>The file is called like the song, as far as it can be.</summary>
    private static void Rename(MultiAssetSaveFile song, string title)
    {
        var (name, newName) = (song.FileNameNoExtension, song.FindNameFor(title));
        if (name == newName) return;
        int[] versions = [song.FileHash, GetBackupHash(song)];
        foreach (var hash in versions) CopyResults((name, hash), (newName, hash), []);
        PlayerServiceManager.Instance?.WriteToDiskIfDirty(force: true);
        song.Rename(title);
        // It may have its new name though something else went wrong.
        var left = song.FileNameNoExtension == name ? newName : name;
        foreach (var hash in versions) TrackInfoPlayerStats.Forget(GetResultsKey(left, hash));
    }

    /// <summary>
    /// The song is damaged, and the version before it stands in for it. What players did since lies under a number that nobody can
    /// work out any more. Their best results may have been made on other notes.
    /// </summary>
    private static void TakeLaterResults(MultiAssetSaveFile song)
    {
        var (start, key) = (MetadataHandle.UniqueNameCustomPrefix + song.FileNameNoExtension + "_", GetResultsKey(song.FileNameNoExtension, song.FileHash));
        foreach (var other in PlayerServiceManager.Instance?.GetJsonKeys() ?? [])
            if (other != key && other.StartsWith(start, StringComparison.Ordinal) && other.EndsWith(TrackInfoPlayerStats.KeyEnding, StringComparison.Ordinal) &&
                int.TryParse(other.AsSpan()[start.Length..^TrackInfoPlayerStats.KeyEnding.Length], out _)) TrackInfoPlayerStats.Copy(other, key, Difficulties);
    }

    private static void CopyResults((string Name, int Hash) from, (string Name, int Hash) to, IReadOnlyList<TrackData.DifficultyType> changed)
    {
        if (from == to || from.Hash == 0) return;
        TrackInfoPlayerStats.Copy(GetResultsKey(from.Name, from.Hash), GetResultsKey(to.Name, to.Hash), changed);
        if (PlayerSettingsData.Instance?.LastPlayedTrack is { } last && last.Value == MetadataHandle.GetCustomUniqueName(from.Name, from.Hash))
            last.Value = MetadataHandle.GetCustomUniqueName(to.Name, to.Hash);
    }

    private static string GetResultsKey(string name, int hash) =>
        MetadataHandle.GetCustomUniqueName(name, hash) + TrackInfoPlayerStats.KeyEnding;

    private static List<TrackData.DifficultyType> FindChangedCharts(MultiAssetSaveFile before, MultiAssetSaveFile song)
    {
        var changed = new List<TrackData.DifficultyType>();
        foreach (var asset in song.AllEngineObjects)
            if (asset.ObjectType == typeof(TrackData) && GetNoteHash(song, asset.Key!) != GetNoteHash(before, asset.Key!) &&
                asset.Value is TrackData chart && !(Find<TrackData>(before, asset.Key!) is { } older && SoundAlike(before, older, song, chart)))
                changed.Add(chart.difficultyType);
        return changed;
    }

    private static bool SoundAlike(MultiAssetSaveFile before, TrackData older, MultiAssetSaveFile song, TrackData chart) =>
        chart.SoundsLike(older, clip => Find<ClipInfo>(song, clip.AssetName), clip => Find<ClipInfo>(before, clip.AssetName));

    /// <summary>None is made by asking.</summary>
    private static T? Find<T>(MultiAssetSaveFile song, string name) where T : DataAsset =>
        song.HasEngineObjectValueForKey(name) ? song.GetAsset<T>(name) : null;

    private static string? GetNoteHash(MultiAssetSaveFile song, string chart) =>
        song.HasEngineObjectValueForKey(chart) ? NoteHash.Compute(song.GetEngineObject(chart, typeof(TrackData))!.StoredText ?? "") : null;

    /// <summary>Those of the best plays are kept under the title and the notes as they are stored.</summary>
    /// <param name="changed">There may be a table from when the notes were last like this.</param>
    private static void CopyTables(MultiAssetSaveFile before, MultiAssetSaveFile song, List<TrackData.DifficultyType> changed)
    {
        if (PlayerServiceManager.Instance?.GetPreferredSignedInServiceProvider<ILeaderboardsService>() is not { } tables) return;
        if (FindInfo(before) is not { } oldInfo || FindInfo(song) is not { } info) return;
        var (oldTexts, texts) = (new TrackInfoMetadata(oldInfo), new TrackInfoMetadata(info));
        foreach (var asset in song.AllEngineObjects)
            if (asset.ObjectType == typeof(TrackData) && GetNoteHash(song, asset.Key!) is { } notes && asset.Value is TrackData chart)
            {
                var oldNotes = changed.Contains(chart.difficultyType) ? notes : GetNoteHash(before, asset.Key!) ?? notes;
                var oldKey = MetadataHandle.GetCustomLeaderboardKey(oldTexts, chart.difficultyType, oldNotes);
                var key = MetadataHandle.GetCustomLeaderboardKey(texts, chart.difficultyType, notes);
                if (oldKey != key) tables.CopyLeaderboard(oldKey, key);
            }
    }

    private static TrackInfo? FindInfo(MultiAssetSaveFile song)
    {
        foreach (var asset in song.AllEngineObjects)
            if (asset.ObjectType == typeof(TrackInfo) && asset.Value is TrackInfo info) return info;
        return null;
    }

    /// <summary>0 without a version before.</summary>
    private static int GetBackupHash(MultiAssetSaveFile song)
    {
        try
        {
            return File.Exists(song.BackupFilePath) ? GetFileHash(song.BackupFilePath) : 0;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return 0;
        }
    }
}
