namespace Zelk.Gameplay;

/// <summary>What the rules and the wheel find out in a frame. Sounds, lights and health follow from it.</summary>
public sealed partial class PlayState
{
    /// <summary>A mistake at a note costs the combo now, and health later in the frame.</summary>
    public void MakeError(int noteIndex)
    {
        _thisFrame.madeError = true;
        madeErrorAtTick = CurrentTrackTick;
        _madeErrorOnNotesThisFrame.Add(noteIndex);
        ScoreState!.AddFailure(noteIndex);
    }

    /// <summary>The press that holds a beat again is no needless one.</summary>
    public void RegrabBeat() => _thisFrame.regrabbedBeat = true;

    public void UseSpin() => _thisFrame.hasUsedSpin = true;

    /// <summary>Until then the next match note has to fit exactly.</summary>
    public void SuspendNormalNoteLeniency(TrackTick until) => normalNoteLeniencyValidAfterTick = until;

    public void ShowMatch(int colorIndex)
    {
        if (colorIndex == 0) _activeStates.blueMatch = true;
        else _activeStates.redMatch = true;
    }

    public void ShowTap(int colorIndex)
    {
        if (colorIndex == 0) _activeStates.blueTap = true;
        else _activeStates.redTap = true;
    }

    public void ShowHold(int colorIndex)
    {
        if (colorIndex == 0) _activeStates.blueFreestyle = true;
        else _activeStates.redFreestyle = true;
    }

    public void ShowSpin(int direction)
    {
        if (direction < 0) _activeStates.purpleRightSpin = true;
        else _activeStates.greenLeftSpin = true;
    }

    public void ShowScratch() => _activeStates.scratchZone = true;

    public void ShowBeat() => _activeStates.beat = true;

    public void ShowBeatHold(bool isHeld) => _activeStates.beatHold = isHeld;
}
