namespace Zelk.States;

/// <summary>The player plays.</summary>
public partial class PlayingTrackGameState : GameState
{
    public override void UpdateGameState(bool shouldBeOpen, bool closeMenusImmediately)
    {
        if (IsActive) PlayerServiceManager.Instance?.DisableDiskWriteThisFrame();
        if (IsActive && PlayState.Active?.wheelState.wheelInputMethods.touchInputMethod is { PauseRequested: true } touches)
        {
            Track.PauseGame();
            touches.PauseRequested = false;
        }
        base.UpdateGameState(IsActive, closeMenusImmediately);
    }

    protected override void OnBecameActive()
    {
        Track.TrackStartedPlaying();
        // The player may come back from the settings.
        foreach (var playState in Track.PlayStates) playState.Hud?.UpdateLayout();
    }
}
