/*
 * Moves notes through a pasteboard that stays filled after the selection has changed. Copy fills
 * it from the selected indexes, Cut is Copy followed by Delete, and Paste sets the copies down at
 * the cursor. Delete and Paste hand their lists to AddAndRemoveNotes in one call between
 * BeginEditing and EndEditing, so each is a single edit.
 */
namespace Zelk.Editor;

public sealed partial class TrackEditorFunctions_Notes
{
    public void Copy()
    {
        if (trackData is not { } track || noteData is not { } notes) return;
        pasteboard.Clear();
        foreach (var index in track.NoteIsSelected)
            if (index < notes.noteCount) pasteboard.Add(notes.GetNote(index));
    }

    public void Cut()
    {
        Copy();
        Delete();
    }

    public void Delete()
    {
        if (trackData is not { } track) return;
        using var selected = ListPool<int>.GetBorrowBlock();
        foreach (var index in track.NoteIsSelected) selected.Add(index);
        // Without a selection no edit is opened, so none is left behind that changes nothing.
        if (selected.List.Count == 0) return;
        BeginEditing();
        track.AddAndRemoveNotes(null, selected.List);
        EndEditing();
        // The selection goes by index, and after the removal the old indexes would name other
        // notes.
        editor?.ClearSelection();
    }

    /// <summary>What is pasted takes the place of all notes in its time. Beats alone replace beats alone, and other notes only those.</summary>
    public void Paste()
    {
        if (pasteboard.Count == 0 || trackData is not { } track || noteData is not { } notes) return;
        BeginEditing();
        // The first copied note lands on the cursor and the others keep their distances: copied at
        // 100 and 140, with the cursor at 500, they go to 500 and 540.
        var offset = frameInfo.currentTimeWithLatency.ToTrackTick() - pasteboard[0].tick;
        using var added = ListPool<Note>.GetBorrowBlock();
        foreach (var note in pasteboard) added.Add(note with { tick = note.tick + offset });

        using var removed = ListPool<int>.GetBorrowBlock();
        // The first and last pasted notes bound the time that is replaced, so the pasteboard has
        // to be in order of ticks.
        var time = new TrackTickRange(added.List[0].tick, added.List[^1].tick);
        var replaced = GetReplacedKinds();
        foreach (var index in notes.GetNoteRangeForTickRangeInclusive(time))
        {
            var note = notes.GetNote(index);
            if (note.MatchesNoteType(replaced) && note.tick.BetweenInclusive(time)) removed.Add(index);
        }
        track.AddAndRemoveNotes(added.List, removed.List);
        EndEditing();
    }

    private NoteType GetReplacedKinds()
    {
        var (hasDrums, hasOthers) = (false, false);
        foreach (var note in pasteboard)
        {
            hasDrums |= note.IsAnyDrumType;
            hasOthers |= !note.IsAnyDrumType;
        }
        // Beats alone give IsDrum, no beats give IsNoDrum, and a mixture gives all bits, so that
        // notes of both sorts are replaced.
        return !hasOthers ? NoteType.IsDrum : !hasDrums ? IsNoDrum : ~NoteType.None;
    }
}
