namespace Zelk.Chart;

public static partial class CustomSongs
{
    public static void Edit(TrackInfoAssetReference song, TrackData.DifficultyType difficulty, TrackEditorGUI.EditorMode mode)
    {
        var metadata = TrackLoadingSystem.Instance?.BorrowHandle(song);
        Edit(metadata, difficulty, mode);
        TrackLoadingSystem.Instance?.ReturnHandle(metadata);
    }

    public static void Edit(MetadataHandle? song, TrackData.DifficultyType difficulty, TrackEditorGUI.EditorMode mode)
    {
        var parameters = new SetupParameters { editMode = true };
        if (LoadIntoPlayingGameState.LoadTrack(new PlayableTrackDataSetup(song, difficulty, parameters), fromUserRequest: true) == null) return;
        LoadIntoPlayingGameState.OnLevelLoad += ChooseMode;

        void ChooseMode()
        {
            LoadIntoPlayingGameState.OnLevelLoad -= ChooseMode;
            if (GameStates.EditingTrack.ShouldBeActive()) TrackEditorGUI.editorMode = mode;
        }
    }
}
