/*
 * Hands the start and end of editing on to Track, which does the work.
 */
namespace Zelk.States;

/// <summary>A track is being edited.</summary>
public partial class EditingTrackGameState : GameState
{
    protected override void OnBecameActive() => Track.OnEditingTrackBecameActive();

    protected override void OnBecameInactive() => Track.OnEditingTrackBecameInactive();
}
