namespace Zelk.Chart;

/// <summary>Changes of the notes. They act on the first section, whose notes carry the ticks of the track.</summary>
public sealed partial class PlayableTrackData
{
    public void SetNote(Note note, int noteIndex)
    {
        if (IsEditing) NoteData.notes.SetElement(noteIndex, note);
    }

    /// <summary>An added note takes the place of one of its kind that stands at its tick: a beat, or anything else.</summary>
    public void AddAndRemoveNotes(List<Note>? notesToAdd, List<int>? notesToRemove)
    {
        if (!IsEditing || (notesToAdd.IsNullOrEmpty() && notesToRemove.IsNullOrEmpty())) return;

        var removed = new SortedSet<int>(notesToRemove ?? []);
        foreach (var note in notesToAdd ?? [])
            foreach (var i in NoteData.GetNoteRangeAtTick(note.tick))
                if (NoteData.notes[i].IsAnyDrumType == note.IsAnyDrumType) removed.Add(i);
        foreach (var i in removed.Reverse()) RemoveNote(i);

        if (!notesToAdd.IsNullOrEmpty())
        {
            var start = NoteData.notes.Count;
            NoteIsSelected.SetIndexRangeSelected(IntRange.FromStartAndCount(start, notesToAdd.Count), true);
            NoteData.notes.AddRange(notesToAdd);
        }
        SortNotes();
    }

    /// <summary>Brings the notes into order. What was selected stays selected.</summary>
    public void SortNotes()
    {
        if (!IsEditing) return;

        using var order = ListPool<(Note note, bool isSelected)>.GetBorrowBlock();
        for (var i = 0; i < NoteData.notes.Count; i++) order.Add((NoteData.notes[i], NoteIsSelected.IsIndexSelected(i)));
        order.List.StableSort(static (a, b) => Note.CompareNotes(a.note, b.note));

        using var profiler = ProfilerBlock.Start("ReselectNotes");
        NoteIsSelected.Clear();
        for (var i = 0; i < order.List.Count; i++)
        {
            NoteData.notes[i] = order.List[i].note;
            if (order.List[i].isSelected) NoteIsSelected.SetIndexSelected(i, true);
        }
    }

    /// <summary>Makes room, or closes it: moves all notes from a tick on, and the ends of the sections with them.</summary>
    public void ShiftNotesFromTickByAmount(int trackDataIndex, TrackTick tick, TrackTick tickAmount)
    {
        if (!IsEditing) return;
        for (var i = trackDataIndex; i < trackDataTickRanges.Length; i++)
        {
            if (i > trackDataIndex) trackDataTickRanges[i].min += tickAmount;
            trackDataTickRanges[i].max += tickAmount;
        }
        for (var i = 0; i < NoteData.notes.Count; i++)
        {
            var note = NoteData.notes[i];
            if (note.tick < tick) continue;
            note.tick += tickAmount;
            NoteData.notes[i] = note;
        }
    }

    /// <summary>How many kinds of end the editor offers for a note.</summary>
    public int GetNumEndTypesForNoteIndex(int noteIndex)
    {
        var note = NoteData.GetNote(noteIndex);
        if (note.IsFreestyleSection || note.IsSectionContinuation)
        {
            if (NoteData.FreestyleSections.GetSectionContainingNote(noteIndex) is not { } hold) return 0;
            return hold.LastNoteIndex == noteIndex
                ? (int)FreestyleSection.EndType.NumTypes
                : (int)FreestyleSection.CurveType.NumTypes;
        }
        var endsBeat = note.IsDrumHitExtension && NoteData.GetDrumForNoteIndex(noteIndex)?.LastNoteIndex == noteIndex;
        return endsBeat ? (int)DrumNote.EndType.NumTypes : 0;
    }

    private void RemoveNote(int index)
    {
        if ((uint)index >= (uint)NoteData.notes.Count) return;

        // The selection goes by index, so what follows moves up by one.
        var isSelected = new List<IntRange>(NoteIsSelected.selectedRanges);
        NoteIsSelected.Clear();
        foreach (var range in isSelected)
        {
            NoteIsSelected.SetIndexRangeSelected(range.ClampMax(index), true);
            NoteIsSelected.SetIndexRangeSelected(range.ClampMin(index + 1) - 1, true);
        }
        NoteData.notes.RemoveAt(index);
    }
}
