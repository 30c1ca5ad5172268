/*
 * Leads the wheel into a spin of the chart, through it and out again. StartedSpinning notes which
 * section and which input method began it. While it is held, UpdateWheel calls KeepSpinning each
 * frame, and StopSpinning in the other frames. The flag snapWheelWhenNoLongerAccelerating, raised
 * by the former and lowered by the latter, makes the landing happen once. EndsSpinByTap can end
 * the spin early, through a flag in the score state that CheckIsInSpin reads too.
 */
namespace Zelk.Gameplay;

public static partial class Wheel
{
    /// <summary>A spin of the chart has begun.</summary>
    public static void StartedSpinning(PlayState playState, int spinSectionIndex, int direction)
    {
        if (playState.ScoreState is not { } score) return;
        var wheel = playState.wheelState;
        wheel.hasEngagedWheelSinceLastSpin = wheel.hasLetGoOfCursorSinceStartingSpin = false;
        wheel.lastGotSpinAtTime = wheel.time;
        // The index does not go back to an earlier section. CheckIsInSpin and StopSpinning find
        // the current spin by it.
        score.lastSpinSectionEntered = Math.Max(score.lastSpinSectionEntered, spinSectionIndex);
        foreach (var method in wheel.wheelInputMethods)
        {
            // The first enabled method that spun the right way gets the credit; the others are not
            // told.
            if (!method.IsEnabled || Math.Sign(method.CurrentState.spinStartedThisFrame) != direction) continue;
            wheel.lastGotSpinBecauseOfInputMethod = method;
            method.StartedSpinning(playState, spinSectionIndex);
            break;
        }
        OnSpinStarted(playState, direction);
    }

    /// <summary>Stops the wheel with the colour of a note, or of the one that follows its moment, under it.</summary>
    public static void SnapWheelToMatchNextColor(PlayState playState, int noteIndex, PlayableNoteData noteData)
    {
        var snapTo = noteIndex;
        if (noteData.HasColor(noteIndex))
        {
            // Starts a little before the note, so that among notes of one moment the first with a
            // colour is taken, even if noteIndex is a later one.
            var from = noteData.GetNote(noteIndex).tick - TrackTick.CloseNoteRange;
            var before = noteData.GetLastNoteIndexBeforeTick(from);
            var next = noteData.GetNextNoteThatHasColorAfterIndex(before, 1, -1, -1);
            if (next < noteData.noteCount) snapTo = next;
        }
        playState.wheelState.SnapWheelToMatchColor(
            playState.GetCenterAngleOfNote(snapTo), noteData.GetNoteColorIndex(snapTo));

        if (noteData.SpinnerSections.GetSectionForNote(snapTo) is { EndingType: SpinnerEnding.TimedNote } spin &&
            spin.LastNoteIndex == snapTo)
            TrackGameplayLogic.GetEffects(playState)?.PlaySpinTapConfirmParticle(spin.direction);
    }

    /// <summary>Forgets all movement, for a jump in the track.</summary>
    public static void ClearState(PlayState playState)
    {
        var wheel = playState.wheelState;
        wheel.rotationSpeed = 0f;
        wheel.disableFrictionUntilGrabbedAgainOrInSpin = wheel.wheelChangedDirectionsAtAllLoose = false;
        wheel.achievementMovingDirection = int.MinValue;
        foreach (var method in wheel.wheelInputMethods) method.ClearState();
        playState.WheelVisuals?.ClearVisuals();
    }

    private static void KeepSpinning(WheelState wheel, int direction)
    {
        wheel.currentSpinningDirection = direction;
        // Tells StopSpinning that a landing is due once the spin is over.
        wheel.snapWheelWhenNoLongerAccelerating = true;
        wheel.disableFrictionUntilGrabbedAgainOrInSpin = false;
        wheel.ClearShakeDetection();
    }

    /// <summary>After a spin the wheel stands ready for the next note.</summary>
    private static void StopSpinning(PlayState playState)
    {
        var wheel = playState.wheelState;
        wheel.currentSpinningDirection = 0;
        if (playState.NoteData is not { } noteData || !wheel.snapWheelWhenNoLongerAccelerating) return;
        wheel.snapWheelWhenNoLongerAccelerating = false;

        var section = noteData.SpinnerSections.GetSection(playState.ScoreState!.lastSpinSectionEntered);
        if (section is { EndingType: SpinnerEnding.Spinner })
        {
            // Another spin follows: the wheel goes on from where it is seen. This turn keeps the colours.
            const float ColorsRepeat = 120f;
            // The shortest way to the visible angle, give or take whole steps of 120. Seen at 350
            // and standing at 100, the difference of 250 leaves 10, so the wheel goes to 110, two
            // steps from where it is seen.
            var turn = (wheel.visualAngle - wheel.currentAngle).Repeat(ColorsRepeat);
            if (turn > ColorsRepeat / 2f) turn -= ColorsRepeat;
            wheel.currentAngle += turn;
            // Both angles move by the same amount, so the jump does not look like a turn made in
            // this frame.
            wheel.prevFrameAngle += turn;
            return;
        }
        // Without a section, the search for the next colour starts at the last note before now.
        var note = section?.FirstNoteIndex ?? noteData.GetLastNoteIndexBeforeTick(playState.CurrentTrackTick);
        var next = noteData.GetNextPlayableNoteThatHasColorAfterIndex(note);
        if (next < noteData.noteCount) wheel.SnapWheelToDesiredAngle(GetDesiredWheelAngleForNote(playState, next));
    }

    /// <summary>A tap on the note that ends a spin stops the wheel in the same frame.</summary>
    private static bool EndsSpinByTap(PlayState playState)
    {
        var wheel = playState.wheelState;
        if (!wheel.inputState.wheelTap.WasTappedThisFrame || playState.NoteData is not { } noteData) return false;
        if (noteData.GetSectionForTick<SpinnerSection>(playState.CurrentTrackTick) is not
            { EndingType: SpinnerEnding.TimedNote } section) return false;

        ref var spin = ref playState.ScoreState!.spinSectionStates.GetElementRef(section.SectionIndex);
        // A dry run asks how well the tap fits and leaves it for the judging that follows.
        var tap = TrackGameplayLogic.CheckAndUseInputForNote(playState, section.LastNoteIndex, dryRun: true);
        var isHit = (tap?.accuracy ?? NoteTimingAccuracy.Pending).IsValidTimeRange() &&
            playState.ScoreState.GetSustainState(section.FirstNoteIndex).IsSustained;
        // The first valid tap snaps the wheel; a further one must not move it again.
        if (isHit && !spin.hasTappedEndNote)
        {
            spin.hasTappedEndNote = true;
            SnapWheelToMatchNextColor(playState, section.LastNoteIndex, noteData);
        }
        return spin.hasTappedEndNote;
    }
}
