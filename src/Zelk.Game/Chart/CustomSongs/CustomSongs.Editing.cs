/*
 * Opens a song in the track editor. Edit borrows a handle where it is given only a reference, and
 * asks the player first when the song has an autosave; Open then loads the track and sets the
 * editor mode once the level is there.
 */
namespace Zelk.Chart;

public static partial class CustomSongs
{
    public static void Edit(TrackInfoAssetReference song, TrackData.DifficultyType difficulty, TrackEditorGUI.EditorMode mode) =>
        Borrow(song, metadata => Edit(metadata, difficulty, mode));

    public static void Edit(MetadataHandle? song, TrackData.DifficultyType difficulty, TrackEditorGUI.EditorMode mode)
    {
        if (song?.TrackInfoRef is { customFile: MultiAssetSaveFile file } reference && file.HasAutosave())
        {
            // The caller's handle may have been returned by the time the player answers, so the
            // callback borrows one of its own.
            AskWhetherToGoOn(file, () => Borrow(reference, metadata => Open(metadata, difficulty, mode)));
            return;
        }
        Open(song, difficulty, mode);
    }

    private static void Borrow(TrackInfoAssetReference song, Action<MetadataHandle?> use)
    {
        var metadata = TrackLoadingSystem.Instance?.BorrowHandle(song);
        use(metadata);
        TrackLoadingSystem.Instance?.ReturnHandle(metadata);
    }

    private static void Open(MetadataHandle? song, TrackData.DifficultyType difficulty, TrackEditorGUI.EditorMode mode)
    {
        if (song?.TrackInfoRef.customFile is MultiAssetSaveFile file) ShortenIfTooLong(file);
        var parameters = new SetupParameters { editMode = true };
        if (LoadIntoPlayingGameState.LoadTrack(new PlayableTrackDataSetup(song, difficulty, parameters), fromUserRequest: true) == null) return;
        // Subscribed only after a load has begun, and removed on the first call, so that the mode
        // is not forced on a later level.
        LoadIntoPlayingGameState.OnLevelLoad += ChooseMode;

        void ChooseMode()
        {
            LoadIntoPlayingGameState.OnLevelLoad -= ChooseMode;
            if (GameStates.EditingTrack.ShouldBeActive()) TrackEditorGUI.editorMode = mode;
        }
    }
}
