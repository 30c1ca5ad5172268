namespace Zelk.States;

/// <summary>The player plays.</summary>
public partial class PlayingTrackGameState : GameState
{
    private bool _startsPaused;

    public override void UpdateGameState(bool shouldBeOpen, bool closeMenusImmediately)
    {
        if (IsActive) PlayerServiceManager.Instance?.DisableDiskWriteThisFrame();
        if (IsActive && PlayState.Active?.wheelState.wheelInputMethods.touchInputMethod is { PauseRequested: true } touches)
        {
            Track.PauseGame();
            touches.PauseRequested = false;
        }
        if (IsActive && _startsPaused)
        {
            Track.PauseGame();
            _startsPaused = false;
        }
        base.UpdateGameState(IsActive, closeMenusImmediately);
    }

    protected override void OnBecameActive()
    {
        // The headset may have been taken off while the song was loaded, or the headphones.
        var isLost = GameStateManager.TakeLossOfSound() || (XRSystem.Connected && !App.HasFocus);
        _startsPaused = isLost && PlayState.Active is { HasStartedPlaying: false };
        Track.TrackStartedPlaying();
        // The player may come back from the settings.
        foreach (var playState in Track.PlayStates) playState.Hud?.UpdateLayout();
    }
}
