/*
 * Starts a song in edit mode and sets the editor's mode once the level has loaded. Both forms of
 * Edit end in the one that takes a handle, which goes straight to Open unless the file has an
 * autosave; then the player is asked first. Handles are lent only for the length of a call, while
 * an answer or a loaded level comes later, so what runs later must not rely on a handle from
 * before.
 */
namespace Zelk.Editor;

/// <summary>Opens the editor on a song of the player's.</summary>
public static class SongOpener
{
    private const float NoticeSeconds = 6f;

    public static void Edit(TrackInfoAssetReference song, TrackData.DifficultyType difficulty, TrackEditorGUI.EditorMode mode) =>
        Borrow(song, metadata => Edit(metadata, difficulty, mode));

    public static void Edit(MetadataHandle? song, TrackData.DifficultyType difficulty, TrackEditorGUI.EditorMode mode)
    {
        if (song?.TrackInfoRef is { customFile: MultiAssetSaveFile file } reference && file.HasAutosave())
        {
            // The answer may come after the caller has returned its handle. Only the reference is
            // kept, and a handle is borrowed anew when the song is to be opened.
            AskWhetherToGoOn(file, () => Borrow(reference, metadata => Open(metadata, difficulty, mode)));
            return;
        }
        Open(song, difficulty, mode);
    }

    /// <summary>
    /// The handle goes back as soon as use returns, so use must not keep it. It is null if there is
    /// no loading system.
    /// </summary>
    private static void Borrow(TrackInfoAssetReference song, Action<MetadataHandle?> use)
    {
        var metadata = TrackLoadingSystem.Instance?.BorrowHandle(song);
        use(metadata);
        TrackLoadingSystem.Instance?.ReturnHandle(metadata);
    }

    private static void Open(MetadataHandle? song, TrackData.DifficultyType difficulty, TrackEditorGUI.EditorMode mode)
    {
        if (song?.TrackInfoRef.customFile is MultiAssetSaveFile file) CustomSongs.ShortenIfTooLong(file);
        var parameters = new SetupParameters { editMode = true };
        // If no loading begins, nothing is hooked up; a ChooseMode left waiting would set the mode
        // at some later, unrelated load.
        if (LoadIntoPlayingGameState.LoadTrack(new PlayableTrackDataSetup(song, difficulty, parameters), fromUserRequest: true) == null) return;
        LoadIntoPlayingGameState.OnLevelLoad += ChooseMode;

        void ChooseMode()
        {
            // Takes itself off first, so it acts for one load only. If that load did not lead to
            // the editor, the mode stays as it was.
            LoadIntoPlayingGameState.OnLevelLoad -= ChooseMode;
            if (GameStates.EditingTrack.ShouldBeActive()) TrackEditorGUI.editorMode = mode;
        }
    }

    /// <summary>
    /// The game ended before the last changes were saved. Who answers neither way is asked again next time, and so is who does not
    /// want them though the song itself is damaged: nothing else is left of it.
    /// </summary>
    private static void AskWhetherToGoOn(MultiAssetSaveFile song, Action open) =>
        ModalMessageDialog.Instance?.AddMessage(new ModalMessageDialog.ModalMessage
        {
            message = Strings.TrackEditor_GoOnFromAutosave.Translation,
            affirmativeText = Strings.UI_Yes,
            affirmativeCallback = () =>
            {
                // The song opens only if the autosave could be taken; if not, the player gets a
                // notice and nothing is loaded.
                if (song.TakeAutosave()) open();
                else NotificationSystemGUI.AddMessage(Strings.FileCorrupted.Translation, NoticeSeconds, false);
            },
            altText = Strings.UI_No,
            altCallback = () =>
            {
                if (song.HasFailedToRead) return;
                song.DeleteAutosave();
                open();
            },
        });
}
