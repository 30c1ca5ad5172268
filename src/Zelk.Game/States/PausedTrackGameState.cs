namespace Zelk.States;

/// <summary>The play stands still.</summary>
public partial class PausedTrackGameState : GameState
{
    protected override void OnBecameActive() => Track.HandlePauseGame();

    protected override void OnBecameInactive()
    {
        if (GameStates.PlayingGameRoot.IsActive()) Track.HandleUnpauseGame();
    }
}
