/*
 * Works out which note the wheel should turn to and at what angle. GetDesiredNotePositionAfterTick
 * answers nothing during a spin or scratch, a point slightly ahead during a hold, and otherwise
 * the first coloured note of the section that IsNoteDone does not count as done.
 * GetTargetNotePosition turns a note into an angle, and IsNoteDone uses it with
 * GetNextTargetInDirection to see how far the wheel has to go next. The methods are static and
 * keep nothing between calls; all they know comes from the play and its score.
 */
namespace Zelk.Gameplay;

/// <summary>Which note the wheel should go to. Aim assistance of other devices asks it too.</summary>
public sealed partial class SimpleControllerWheelInput
{
    private static readonly TrackTick DoneBefore = TrackTick.FromMilliseconds(60);

    /// <summary>The note to go to after a tick; none while a spin or a scratch is going on.</summary>
    public static TargetNotePosition? GetDesiredNotePositionAfterTick(
        PlayState? playState, TrackTick currentTick, int minNote, TrackTick ignoreNotesUntilTime)
    {
        if (playState is not { NoteData: { } noteData, ScoreState: { } score }) return null;
        var tick = playState.CurrentTrackTick.Max(currentTick);
        if (IsSpinningOrScratching(noteData, score, tick)) return null;
        if (noteData.GetSectionContainingTick<FreestyleSection>(tick) is { } hold) return GetTargetInHold(hold, tick);

        tick = currentTick.Max(ignoreNotesUntilTime);
        // Starts at the note before the tick, not after it, as that one may still be waiting to be
        // hit.
        var note = Math.Max(minNote, noteData.GetLastNoteIndexBeforeTick(tick));
        if (noteData.ColoredNoteSections.GetSectionForNote(note) is not { FirstColorIndex: >= 0 } section) return null;
        if (!noteData.HasColor(note)) note = FindColoredNoteAround(noteData, note);
        var lastDone = -1;
        // Clamping keeps the search inside the section, also when no coloured note was found and
        // the index is -1.
        for (note = note.Clamp(section.FirstColorIndex, section.LastColorIndex);
            note <= section.LastColorIndex;
            note = noteData.GetNextPlayableNoteThatHasColorAfterIndex(note))
        {
            if (note < minNote || noteData.GetNote(note).IsSectionContinuation) continue;
            if (!IsNoteDone(score, note)) return GetTargetNotePosition(score, note);
            lastDone = note;
        }
        // With all notes done, the wheel stays at the last of them. If none qualified, the index
        // is still -1 and the answer is null.
        return GetTargetNotePosition(score, lastDone);
    }

    /// <summary>The next coloured moment after a note, or before it for -1; none beyond a spin or a scratch.</summary>
    public static TargetNotePosition? GetNextTargetInDirection(ScoreState scoreState, int currentNote, int direction)
    {
        var noteData = scoreState.noteData!;
        var tick = noteData.GetNote(currentNote).tick;
        // As an unsigned number -1 becomes huge, so one comparison covers both ends.
        for (var i = currentNote + direction; (uint)i < (uint)noteData.noteCount; i += direction)
        {
            var note = noteData.GetNote(i);
            // Checked before closeness in time, so a spin or scratch at the same moment also ends
            // the search.
            if (note.IsSpinner || note.IsScratchSection) return null;
            if (note.tick.IsWithinCloseNoteRange(tick)) continue;
            if (noteData.HasColor(i)) return GetTargetNotePosition(scoreState, i);
            if (note.IsSectionContinuation) return null;
        }
        return null;
    }

    /// <summary>The angle that suits all notes of the moment.</summary>
    public static TargetNotePosition? GetTargetNotePosition(ScoreState scoreState, int noteIndex)
    {
        if (noteIndex < 0) return null;
        var noteData = scoreState.noteData!;
        var tick = noteData.GetNote(noteIndex).tick;
        var latest = tick;
        var mean = 0f;
        var count = 0;
        foreach (var i in noteData.GetNoteRangeAtTick(tick))
        {
            var color = noteData.GetNoteColorIndex(i);
            var note = noteData.GetNote(i);
            if (color < 0 || !note.tick.IsWithinCloseNoteRange(tick)) continue;
            var angle = GetDesiredWheelAngle(Wheel.GetCenterAngleOfNote(i, noteData, scoreState), color);
            // A running mean around the colour cycle. For 14 and -14 the difference of -28 wraps
            // to 2, and the mean becomes 15, between the two across the edge; a plain mean would
            // give 0, half a cycle off.
            mean += Wheel.WrapToColorCycle(angle - mean) / ++count;
            latest = latest.Max(note.tick);
        }
        return count == 0 ? null : new TargetNotePosition(latest, noteIndex, mean);
    }

    /// <summary>The note was judged, or it will be caught as the wheel stands.</summary>
    public static bool IsNoteDone(ScoreState scoreState, int noteIndex)
    {
        const float BigTurn = 9.9f;
        var noteData = scoreState.noteData!;
        ref var state = ref scoreState.GetNoteState(noteIndex);
        if (state.clearType > NoteClearType.Pending) return true;
        var note = noteData.GetNote(noteIndex);
        if (!note.IsNormalNote || state.clearedAtTick <= 0) return false;

        // Only when the wheel has far to go next may it leave a little early.
        var here = GetTargetNotePosition(scoreState, noteIndex);
        var next = GetNextTargetInDirection(scoreState, noteIndex, 1);
        var hasFarToGo = here != null && next != null &&
            MathF.Abs(Wheel.WrapToColorCycle(next.Value.DesiredWheelAngle - here.Value.DesiredWheelAngle)) >= BigTurn;
        // A note at 1000 milliseconds that was cleared at 950 is done if the next target is 12
        // degrees away, but not if it is 5 away.
        return state.clearedAtTick >= note.tick - (hasFarToGo ? DoneBefore : TrackTick.Zero);
    }

    /// <summary>
    /// The wheel angle that brings the middle of the colour's slot to the note; wrapped, since the
    /// colours repeat.
    /// </summary>
    public static float GetDesiredWheelAngle(float noteAngle, float noteColor) =>
        Wheel.WrapToColorCycle(noteAngle - Wheel.GetSlotCenter(noteColor));

    private static bool IsSpinningOrScratching(PlayableNoteData noteData, ScoreState score, TrackTick tick)
    {
        var note = noteData.GetLastNoteIndexBeforeTick(tick);
        var start = noteData.ScratchSections.GetSectionContainingNote(note) is { } scratch &&
            scratch.TickRange.ContainsInclusive(tick)
            ? scratch.FirstNoteIndex
            : noteData.SpinnerSections.GetSection(score.lastSpinSectionEntered)?.FirstNoteIndex ?? -1;
        // Ends with the state of the section's first note and not with the tick, so a spin that
        // was entered counts until it is done.
        return start >= 0 && !score.GetSustainState(start).IsDoneWith;
    }

    private static TargetNotePosition GetTargetInHold(FreestyleSection hold, TrackTick tick)
    {
        // Aims ahead by the set offset, so the wheel moves before the hold bends.
        var ahead = tick + TrackTick.FromMilliseconds(Settings.holdNoteOffsetMilliseconds);
        var segment = hold.GetMinMaxColumnForTick(ahead, straightenFills: true);
        var angle = GetDesiredWheelAngle(Wheel.GetAngleOfColumn(segment.center), hold.color);
        return new(segment.tick, hold.FirstNoteIndex, angle);
    }

    private static int FindColoredNoteAround(PlayableNoteData noteData, int note)
    {
        // A coloured note of the same moment is preferred over earlier ones; -1 when there is none
        // back to the start.
        foreach (var i in noteData.GetNoteRangeAtTick(noteData.GetNote(note).tick))
            if (noteData.HasColor(i)) return i;
        while (note >= 0 && !noteData.HasColor(note)) note--;
        return note;
    }

    /// <param name="DesiredWheelAngle">From -15 to 15; every colour cycle more does as well.</param>
    public readonly record struct TargetNotePosition(TrackTick tick, int noteIndex, float DesiredWheelAngle);
}
