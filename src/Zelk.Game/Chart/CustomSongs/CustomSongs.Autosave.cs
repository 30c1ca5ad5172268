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

    /// <summary>Once a second, and when the program ends.</summary>
    public static void WriteAutosaves(bool isEnd)
    {
        foreach (var (song, since) in Uncopied)
        {
            if (!isEnd && Clock.UnscaledNow < since + LongestWithoutCopy) continue;
            song.WriteAutosave();
            Uncopied.Remove(song);
        }
        if (isEnd) BaseSaveDataFile.WaitForWrites();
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

    /// <summary>The game ended before the last changes were saved. Who answers neither way is asked again next time.</summary>
    private static void AskWhetherToGoOn(MultiAssetSaveFile song, Action open) =>
        ModalMessageDialog.Instance?.AddMessage(new ModalMessageDialog.ModalMessage
        {
            message = Strings.TrackEditor_GoOnFromAutosave.Translation,
            affirmativeText = Strings.UI_Yes,
            affirmativeCallback = () =>
            {
                if (song.TakeAutosave()) open();
                else NotificationSystemGUI.AddMessage(Strings.FileCorrupted.Translation, NoticeSeconds, false);
            },
            altText = Strings.UI_No,
            altCallback = () =>
            {
                song.DeleteAutosave();
                open();
            },
        });
}
