namespace Zelk.States;

/// <summary>A track is there, played or paused.</summary>
public partial class PlayingTrackContainerGameState : GameState
{
    protected override void OnBecameInactive()
    {
        foreach (var playState in Track.PlayStates) playState.Complete(false);
    }
}
