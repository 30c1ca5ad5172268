using Zelk.States;

namespace Zelk.Tests.Editor;

/// <summary>Between playing and editing, by keyboard.</summary>
public sealed class EditorWayTests
{
    [Fact]
    public void A_song_of_the_player_is_edited_saved_and_played()
    {
        using var own = new EditorGame();
        var notes = own.Track.NoteData.noteCount;
        Assert.True(own.Editor.SceneObject.ActiveInHierarchy);
        own.Press(KeyCode.Space);
        Assert.False(own.Editor.frameInfo.isPlayingTrackMusic);

        for (var i = 0; i < 3; i++) own.Press(KeyCode.UpArrow);
        own.Press(KeyCode.Alpha4);
        Assert.Equal(notes + 1, own.Track.NoteData.noteCount);
        own.Press(KeyCode.Z, KeyCode.LeftControl);
        Assert.Equal(notes, own.Track.NoteData.noteCount);
        own.Press(KeyCode.Y, KeyCode.LeftControl);
        Assert.Equal(notes + 1, own.Track.NoteData.noteCount);
        Assert.True(own.Track.HasUnsavedChanges());
        own.Press(KeyCode.S, KeyCode.LeftControl);
        Assert.False(own.Track.HasUnsavedChanges());

        own.Press(KeyCode.E, KeyCode.LeftControl);
        own.Game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        Assert.False(own.Editor.SceneObject.ActiveSelf);
        Assert.Equal(notes + 1, PlayState.Active!.NoteData!.noteCount);
        // The song still stands where it was edited.
        own.Press(KeyCode.Space);
        own.Game.Host.Step(30);
        Assert.True(PlayState.Active.IsMusicPlaying());
        own.Press(KeyCode.E, KeyCode.LeftControl);
        own.Game.StepUntil(static () => GameStates.EditingTrack.IsActive());
        Assert.True(own.Editor.SceneObject.ActiveInHierarchy);

        var stored = new MultiAssetSaveFile(own.File.FilePath, create: false);
        Assert.Equal(notes + 1, stored.GetAsset<TrackData>("Normal")!.NoteCount);
    }
}
