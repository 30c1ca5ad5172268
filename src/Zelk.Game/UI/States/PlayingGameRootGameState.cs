namespace Zelk.UI;

/// <summary>Everything that belongs to a play.</summary>
public partial class PlayingGameRootGameState : GameState
{
    protected override void OnBecameActive() => Track.PlayTrack();

    protected override void OnBecameInactive() => Track.StopTrack();
}
