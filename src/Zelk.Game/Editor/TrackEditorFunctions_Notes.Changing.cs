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
        foreach (var index in track.NoteIsSelected)
        {
            if (GetTickOnGrid(track, notes.GetNote(index), step) == notes.GetNote(index).tick) continue;
            Change(track, notes, (_, note) => note with { tick = GetTickOnGrid(track, note, step) });
            break;
        }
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
            if (count == 0 || tick - last >= Companion)
            {
                if (count++ == 0) first = tick;
                last = tick;
            }
            places.Add(count - 1);
        }
        if (count < 3) return;
        var span = new TrackTickRange(first, last);
        Change(track, notes, (i, note) => note with { tick = span.LerpInt(places.List[i], count - 1) });
    }

    public void MirrorSelectedNotes()
    {
        if (trackData is { } track && noteData is { } notes)
            Change(track, notes, static (_, note) =>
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
        s_tempHashSet.Clear();
        foreach (var index in track.NoteIsSelected)
        {
            var note = notes.GetNote(index);
            if (note.IsColoredNote || note.IsFreestyleSection) s_tempHashSet.Add(index);
            else if (note.IsSectionContinuation && notes.FreestyleSections.GetSectionContainingNote(index) is { } hold) s_tempHashSet.Add(hold.FirstNoteIndex);
        }
        if (s_tempHashSet.Count == 0) return;
        BeginEditing();
        foreach (var index in s_tempHashSet)
        {
            var note = notes.GetNote(index);
            track.SetNote(note with { colorIndex = (byte)(~note.colorIndex & 1) }, index);
        }
        EndEditing();
    }

    /// <summary>Moves the selected notes across the track. With Control, it changes how they end instead.</summary>
    public void MoveNotesInLateralDirection(int lateralDirection)
    {
        if (trackData is not { } track || noteData is not { } notes) return;
        s_tempHashSet.Clear();
        foreach (var index in track.NoteIsSelected)
        {
            var isInSpin = notes.GetNote(index).IsSectionContinuation && notes.SpinnerSections.GetSectionContainingNote(index) != null;
            s_tempHashSet.Add(isInSpin ? notes.SpinnerSections.GetSectionContainingNote(index)!.Value.FirstNoteIndex : index);
        }
        if (s_tempHashSet.Count == 0) return;
        ref var input = ref TrackEditorGUI.CurrentInput;
        // The columns count to the left.
        var step = input.bigChange ? -4 * lateralDirection : -lateralDirection;
        BeginEditing();
        foreach (var index in s_tempHashSet)
        {
            var note = notes.GetNote(index);
            track.SetNote(input.moveElements ? ChangeEnd(note, track.GetNumEndTypesForNoteIndex(index), lateralDirection) : Move(note, step), index);
        }
        EndEditing();
    }

    private static Note ChangeEnd(Note note, int endTypes, int direction)
    {
        if (endTypes > 0) note.unfilteredSize = (byte)(((note.unfilteredSize - 1).Clamp(0, endTypes - 1) + direction).Repeat(endTypes) + 1);
        return note;
    }

    private static Note Move(Note note, int step)
    {
        if (note.IsSpinner) note.SpinDirection = -note.SpinDirection;
        if (note.IsWholeBarNote) return note;
        var furthest = 4 - note.Size / 2;
        note.column = (sbyte)(note.column + step).Clamp(-furthest, furthest);
        return note;
    }

    private static TrackTick GetTickOnGrid(PlayableTrackData track, Note note, float step) =>
        track.GetQuantizedTime(note.tick.ToSecondsFloat(), step).ToTrackTick();

    /// <summary>One edit of all selected notes.</summary>
    /// <param name="change">Gets how many were changed before, and the note.</param>
    private static void Change(PlayableTrackData track, PlayableNoteData notes, Func<int, Note, Note> change)
    {
        if (track.NoteIsSelected.FirstSelectedIndex == null) return;
        BeginEditing();
        var changed = 0;
        foreach (var index in track.NoteIsSelected) track.SetNote(change(changed++, notes.GetNote(index)), index);
        EndEditing();
    }
}
