namespace Zelk.Chart;

/// <summary>
/// Whatever ends the game while a song is edited costs less than a minute of work: what is not saved lies in a copy, from which
/// the player may go on.
/// </summary>
public static partial class CustomSongs
{
    private const double LongestWithoutCopy = 20.0;

    /// <summary>Songs that were changed, and since when there is no copy of that.</summary>
    private static readonly Dictionary<MultiAssetSaveFile, double> Uncopied = [];

    /// <summary>Songs whose copy is on its way to the disk.</summary>
    private static readonly List<MultiAssetSaveFile> Copying = [];

    /// <summary>Once a second, and when the program ends.</summary>
    public static void WriteAutosaves(bool isEnd)
    {
        foreach (var (song, since) in Uncopied)
        {
            if (!isEnd && Clock.UnscaledNow < since + LongestWithoutCopy) continue;
            song.WriteAutosave();
            Uncopied.Remove(song);
            Copying.AddUnique(song);
        }
        if (isEnd) BaseSaveDataFile.WaitForWrites();
        Copying.RemoveAll(HasCopied);
    }

    /// <summary>What did not get there is tried again, and the player is told: they may save, or make room.</summary>
    private static bool HasCopied(MultiAssetSaveFile song)
    {
        if (song.IsAutosaved is not { } isCopied) return false;
        if (isCopied) Tell(SongNotice.Copied);
        else
        {
            Tell(SongNotice.NotCopied, Path.GetDirectoryName(song.AutoSaveFilePath) ?? "");
            song.NeedAutosave();
        }
        return true;
    }

    private static void ListenToChanges()
    {
        BaseSaveDataFile.OnNeedsAutosave -= NoteChange;
        BaseSaveDataFile.OnNeedsAutosave += NoteChange;
    }

    private static void NoteChange(BaseSaveDataFile file)
    {
        if (file is MultiAssetSaveFile song) Uncopied.TryAdd(song, Clock.UnscaledNow);
    }
}
