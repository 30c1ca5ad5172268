namespace Zelk.States;

/// <summary>The play stands still.</summary>
public partial class PausedTrackGameState : GameState
{
    protected override void OnBecameActive()
    {
        Track.HandlePauseGame();
        // Whoever left the last one by "All songs" wants to go on this time.
        (Track.PlayHandle.IsPractice() ? ZuPracticeModeMenu.Instance : (ZelkMenu?)ZuSelectionListMenu.Instance)?.BeginAnew();
    }

    protected override void OnBecameInactive()
    {
        if (GameStates.PlayingGameRoot.IsActive()) Track.HandleUnpauseGame();
    }
}
