namespace Zelk.Gameplay;

public sealed partial class PlayState
{
    private void ClearPracticeSectionStates()
    {
    }

    public void UpdateTutorialNoteVisuals()
    {
    }

    public TrackTick UpdateTutorialNotes(TrackTick newCurrentTick) => newCurrentTick;
}
