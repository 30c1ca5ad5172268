namespace Zelk.UI;

/// <summary>Shows what the play was worth.</summary>
public partial class CompleteSequenceGameState : GameState
{
    protected override void OnBecameActive()
    {
        foreach (var playState in Track.PlayStates) playState.Container.Alive()?.ClearHoldEdges();
        PlayState.Active?.ProcessSongComplete();
        ZuCompleteSequenceAnimator.Instance?.DoSequence();
    }

    protected override void OnBecameInactive() => ZuCompleteSequenceAnimator.Instance?.KillSequence();
}
