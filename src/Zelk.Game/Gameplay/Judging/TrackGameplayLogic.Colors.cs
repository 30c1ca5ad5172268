namespace Zelk.Gameplay;

/// <summary>Whether the wheel shows the right colour.</summary>
public static partial class TrackGameplayLogic
{
    /// <summary>Cleared when the wheel faces the note's colour, else Failed.</summary>
    public static NoteClearType GetCurrentClearTypeForNote(PlayState playState, Note note, int noteIndex) =>
        GetCurrentClearTypeForNote(
            playState, playState.GetCenterAngleOfNote(noteIndex), note.colorIndex,
            lookBackInTime: note.IsColoredNoteToHit || note.IsFreestyleSection);

    /// <param name="lookBackInTime">What the wheel showed a frame ago counts too.</param>
    public static NoteClearType GetCurrentClearTypeForNote(
        PlayState? playState, float angleCenter, int colorIndex, bool lookBackInTime)
    {
        if (playState == null || playState.thisFrame.alwaysPassNotes) return NoteClearType.Cleared;
        var wheel = playState.wheelState;
        var isFacing =
            Wheel.IsWheelAngleValidForNoteAtAngleWithColorIndex(wheel.currentAngle, angleCenter, colorIndex) ||
            (lookBackInTime &&
                Wheel.IsWheelAngleValidForNoteAtAngleWithColorIndex(wheel.prevFrameAngle, angleCenter, colorIndex));
        return isFacing ? NoteClearType.Cleared : NoteClearType.Failed;
    }

    /// <summary>Whether the wheel, turning on as it does, will face the note's colour when the note arrives.</summary>
    public static NoteClearType GetPredictedClearTypeForNote(
        PlayState playState, PlayableNoteData noteData, int noteIndex)
    {
        var wheel = playState.wheelState;
        if (wheel.IsSpinning) return NoteClearType.Failed;
        var note = noteData.GetNote(noteIndex);
        var seconds = (note.tick - playState.CurrentTrackTick).ToSecondsFloat();
        var angle = Wheel.WrapToCircle(
            playState.GetCenterAngleOfNote(noteIndex) - wheel.currentAngle - seconds * wheel.rotationSpeed);
        var slot = WheelState.GetAngleOfClosestColourWedgeCenterForColor(angle, note.colorIndex);
        return MathF.Abs(slot - angle) < Wheel.ColorAngle / 2f ? NoteClearType.Cleared : NoteClearType.Failed;
    }

    /// <summary>
    /// Match notes may be met a little early or late, which would let a wheel that never stops catch them all: after
    /// each such note the next one has to fit exactly for a while.
    /// </summary>
    public static void UseNormalNoteLeniency(PlayState playState) => playState.SuspendNormalNoteLeniency(
        playState.CurrentTrackTick + GameplayVariables.Instance.normalNoteLeniencyRecoveryDuration.ToTrackTick());

    /// <summary>A tap that ends a spin stops the wheel on the note's colour.</summary>
    public static bool SnapWheelIntoPlaceIfSpinning(PlayState playState, PlayableNoteData noteData, int noteIndex)
    {
        if (!noteData.HasColor(noteIndex)) return false;
        if (noteData.SpinnerSections.GetSectionForNote(noteIndex) is not { EndingType: SpinnerEnding.TimedNote } spin ||
            spin.LastNoteIndex != noteIndex) return false;

        var score = playState.ScoreState;
        ref var spinState = ref score.GetSpinSectionStateForNote(spin.FirstNoteIndex);
        if (spinState.hasTappedEndNote || !score.GetSustainState(spin.FirstNoteIndex).IsSustained) return false;
        spinState.hasTappedEndNote = true;
        Wheel.SnapWheelToMatchNextColor(playState, noteIndex, noteData);
        return true;
    }
}
