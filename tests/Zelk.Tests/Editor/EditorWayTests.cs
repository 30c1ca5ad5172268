using Zelk.States;

namespace Zelk.Tests.Editor;

/// <summary>Between playing and editing.</summary>
public sealed class EditorWayTests
{
    [Fact]
    public void A_song_of_the_player_opens_and_is_played_and_edited_again()
    {
        using var own = new EditorGame();
        Assert.True(own.Editor.SceneObject.ActiveInHierarchy);
        Assert.NotNull(own.Track);
        own.Game.Press(KeyCode.Escape);
        own.Game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        Assert.False(own.Editor.SceneObject.ActiveSelf);
        Track.SwitchToRecording();
        own.Game.StepUntil(static () => GameStates.EditingTrack.IsActive());
        Assert.True(own.Editor.SceneObject.ActiveInHierarchy);
    }
}
