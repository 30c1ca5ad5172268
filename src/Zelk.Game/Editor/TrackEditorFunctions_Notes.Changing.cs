/*
 * Snaps, spaces, mirrors, recolours and moves the selected notes. Each command describes its
 * change as a function from the old note to the new one. ChangeSelected applies it to the
 * selection as it stands; ChangeCollected applies it to the indices that the command has put into
 * s_tempHashSet, where a point can be replaced by the start of its hold or spin. Both hand their
 * results to SetNotes, which writes them as one edit.
 */
namespace Zelk.Editor;

public sealed partial class TrackEditorFunctions_Notes
{
    /// <summary>Notes that lie closer together than this stay together when notes are spaced evenly.</summary>
    private static readonly TrackTick Companion = TrackTick.OneMilisecond;

    /// <summary>Brings the selected notes and the cursor onto the grid.</summary>
    public void Quantize()
    {
        if (trackData is not { } track || noteData is not { } notes || editor is not { } gui) return;
        var step = gui.Quantization;
        ChangeSelected(track, notes, (_, note) => note with { tick = track.GetQuantizedTime(note.tick.ToSecondsFloat(), step).ToTrackTick() });
        // The cursor goes onto the grid even when no note is selected.
        gui.SetCurrentTrackTime(track.GetQuantizedTime(frameInfo.currentTimeWithLatency, step), canChangeSelection: false, canChangeCue: false);
    }

    public void EvenlySpaceSelectedNotes()
    {
        if (trackData is not { } track || noteData is not { } notes) return;
        using var places = ListPool<int>.GetBorrowBlock();
        var count = 0;
        TrackTick first = default, last = default;
        foreach (var index in track.NoteIsSelected)
        {
            var tick = notes.GetNote(index).tick;
            // Measured from the first note of a group, so a chain of close notes can't stretch it.
            // Notes at 0, 0.6 and 1.2 ms make two places: the second joins the first, the third
            // begins a new one. This counts on the selection coming in order of time.
            if (count == 0 || tick - last >= Companion)
            {
                if (count++ == 0) first = tick;
                last = tick;
            }
            // One entry for each selected note, in the order in which ChangeSelected goes through
            // them again, so that its count finds the right place.
            places.Add(count - 1);
        }
        // With two places, both are ends and stay where they are; there is nothing between them to
        // space.
        if (count < 3) return;
        var span = new TrackTickRange(first, last);
        // With three places from 0 to 4 s, place 1 of 2 lands at 2 s. Notes that share a place get
        // the very same tick.
        ChangeSelected(track, notes, (i, note) => note with { tick = span.LerpInt(places.List[i], count - 1) });
    }

    public void MirrorSelectedNotes()
    {
        if (trackData is { } track && noteData is { } notes)
            ChangeSelected(track, notes, static (_, note) =>
            {
                note.column = (sbyte)-note.column;
                if (note.IsSpinner) note.SpinDirection = -note.SpinDirection;
                return note;
            });
    }

    /// <summary>A hold has the colour of its start, whichever of its points is selected.</summary>
    public void ChangeSelectedNoteColor()
    {
        if (trackData is not { } track || noteData is not { } notes) return;
        // The set is shared and isn't emptied after use, so indices of an earlier command could
        // still be in it.
        s_tempHashSet.Clear();
        foreach (var index in track.NoteIsSelected)
        {
            var note = notes.GetNote(index);
            if (note.IsColoredNote || note.IsFreestyleSection) s_tempHashSet.Add(index);
            else if (note.IsSectionContinuation && notes.FreestyleSections.GetSectionContainingNote(index) is { } hold) s_tempHashSet.Add(hold.FirstNoteIndex);
        }
        // Only the lowest bit is kept, so 0 becomes 1 and 1 becomes 0.
        ChangeCollected(track, notes, static (_, note) => note with { colorIndex = (byte)(~note.colorIndex & 1) });
    }

    /// <summary>Moves the selected notes across the track. With Control, it changes how they end instead.</summary>
    public void MoveNotesInLateralDirection(int lateralDirection)
    {
        if (trackData is not { } track || noteData is not { } notes) return;
        s_tempHashSet.Clear();
        foreach (var index in track.NoteIsSelected)
        {
            // A point within a spin stands for the note that starts it; as a set holds an index
            // once, several points of one spin turn it only once.
            var isInSpin = notes.GetNote(index).IsSectionContinuation && notes.SpinnerSections.GetSectionContainingNote(index) != null;
            s_tempHashSet.Add(isInSpin ? notes.SpinnerSections.GetSectionContainingNote(index)!.Value.FirstNoteIndex : index);
        }
        var input = TrackEditorGUI.CurrentInput;
        // The columns count to the left.
        var step = input.bigChange ? -4 * lateralDirection : -lateralDirection;
        ChangeCollected(track, notes, (index, note) =>
            input.moveElements ? ChangeEnd(note, track.GetNumEndTypesForNoteIndex(index), lateralDirection) : Move(note, step));
    }

    private static Note ChangeEnd(Note note, int endTypes, int direction)
    {
        // Sizes count from 1, so one is taken off to wrap around and put back after. With 3 end
        // types, size 3 and direction 1: 2 + 1 wraps to 0, which gives size 1. The clamp first
        // brings a size outside the range into it.
        if (endTypes > 0) note.unfilteredSize = (byte)(((note.unfilteredSize - 1).Clamp(0, endTypes - 1) + direction).Repeat(endTypes) + 1);
        return note;
    }

    private static Note Move(Note note, int step)
    {
        // A spinner turns round at every move, whichever way the step goes.
        if (note.IsSpinner) note.SpinDirection = -note.SpinDirection;
        if (note.IsWholeBarNote) return note;
        // Wider notes stop sooner, so that they keep off the edge: size 1 reaches column 4, size 2
        // column 3. A step of -4 from column -2 at size 2 ends at -3.
        var furthest = 4 - note.Size / 2;
        note.column = (sbyte)(note.column + step).Clamp(-furthest, furthest);
        return note;
    }

    /// <param name="change">Gets how many were changed before, and the note.</param>
    private static void ChangeSelected(PlayableTrackData track, PlayableNoteData notes, Func<int, Note, Note> change)
    {
        // All new notes are worked out before the first is written, so each change sees the notes
        // as they were before the edit.
        using var changed = ListPool<(int Index, Note Note)>.GetBorrowBlock();
        foreach (var index in track.NoteIsSelected) changed.Add((index, change(changed.List.Count, notes.GetNote(index))));
        SetNotes(track, notes, changed.List);
    }

    /// <param name="change">Gets the index of the note, and the note.</param>
    private static void ChangeCollected(PlayableTrackData track, PlayableNoteData notes, Func<int, Note, Note> change)
    {
        using var changed = ListPool<(int Index, Note Note)>.GetBorrowBlock();
        foreach (var index in s_tempHashSet) changed.Add((index, change(index, notes.GetNote(index))));
        SetNotes(track, notes, changed.List);
    }

    /// <summary>One edit; none where all notes are so already, for it would cost the player what could be done again.</summary>
    private static void SetNotes(PlayableTrackData track, PlayableNoteData notes, List<(int Index, Note Note)> changed)
    {
        // True for an empty list as well, so a command without a selection begins no edit.
        if (changed.TrueForAll(one => one.Note.Equals(notes.GetNote(one.Index)))) return;
        BeginEditing();
        foreach (var (index, note) in changed) track.SetNote(note, index);
        EndEditing();
    }
}
