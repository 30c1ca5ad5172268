/*
 * Ties the commands of the note mode to the methods that carry them out, and changes which notes
 * are selected. The constructor registers the commands; for keys that place a note, AddNoteKey
 * fixes type, colour and size at that moment. The selection is shared through the track's
 * NoteIsSelected: SelectAll and FilterSelection write it, while Copy and Delete read it.
 */
namespace Zelk.Editor;

/// <summary>The commands of the note mode. Each one that changes notes is one edit; what only selects or copies is none.</summary>
public sealed partial class TrackEditorFunctions_Notes : TrackEditorFunctions
{
    /// <summary>
    /// All bits but those of IsDrum, so it serves as a filter for whatever is no beat.
    /// </summary>
    private const NoteType IsNoDrum = ~NoteType.IsDrum;

    /// <summary>Each note once, however many of its points are selected.</summary>
    private static readonly HashSet<int> s_tempHashSet = [];

    /// <summary>
    /// Filled by Copy and read by Paste. The notes keep the ticks they were copied with; Paste
    /// works out the shift anew each time.
    /// </summary>
    private readonly List<Note> pasteboard = [];

    // The first whose key is pressed is carried out.
    public TrackEditorFunctions_Notes()
    {
        AddFunction(ZelkCommands.MirrorSelectedNotePosition, MirrorSelectedNotes);
        AddFunction(ZelkCommands.EditorSelectAll, SelectAll);
        AddFunction(ZelkCommands.EditorCopy, Copy);
        AddFunction(ZelkCommands.EditorPaste, Paste);
        AddFunction(ZelkCommands.EditorCut, Cut);
        AddFunction(ZelkCommands.EditorDelete, Delete);
        AddFunction(ZelkCommands.EditorQuantize, Quantize);
        AddFunction(ZelkCommands.EvenlySpaceSelectedNotes, EvenlySpaceSelectedNotes);
        AddFunction(ZelkCommands.ChangeSelectedNoteColor, ChangeSelectedNoteColor);
        // The two filters are complements: this one keeps the beats, the next one drops them and
        // keeps the rest.
        AddFunction(ZelkCommands.SelectOnlyBeats, () => FilterSelection(NoteType.IsDrum));
        AddFunction(ZelkCommands.RemoveBeatsFromSelection, () => FilterSelection(IsNoDrum));
        AddNoteKey(ZelkCommands.AddMatchNoteColorA, NoteType.Match);
        AddNoteKey(ZelkCommands.AddMatchNoteColorB, NoteType.Match, color: 1);
        AddNoteKey(ZelkCommands.AddTapNoteColorA, NoteType.Tap);
        AddNoteKey(ZelkCommands.AddTapNoteColorB, NoteType.Tap, color: 1);
        AddNoteKey(ZelkCommands.AddSpinnerLeft, NoteType.SpinLeftStart);
        AddNoteKey(ZelkCommands.AddSpinnerRight, NoteType.SpinRightStart);
        AddNoteKey(ZelkCommands.AddSlideNoteStart, NoteType.HoldStart);
        AddNoteKey(ZelkCommands.AddNoteTail, NoteType.SectionContinuationOrEnd);
        AddNoteKey(ZelkCommands.AddBeatNote, NoteType.DrumStart);
        AddNoteKey(ZelkCommands.AddBeatTail, NoteType.DrumEnd, size: 2);
        AddNoteKey(ZelkCommands.AddScratchSection, NoteType.ScratchStart);
        AddFunction(ZelkCommands.EditorMoveNoteLeft, () => MoveNotesInLateralDirection(-1));
        AddFunction(ZelkCommands.EditorMoveNoteRight, () => MoveNotesInLateralDirection(1));
    }

    public void SelectAll()
    {
        if (trackData is not { } track || noteData is not { } notes) return;
        track.NoteIsSelected.Clear();
        // The end of the range is exclusive: five notes give 0 to 5, which selects the indexes 0
        // to 4. A chart without notes gives an empty range.
        track.NoteIsSelected.SetIndexRangeSelected(new IntRange(0, notes.noteCount), true);
    }

    /// <summary>Keeps only notes of these kinds selected.</summary>
    public void FilterSelection(NoteType noteTypeFlags)
    {
        if (trackData is not { } track || noteData is not { } notes) return;
        // Notes to be dropped are gathered first, since deselecting them inside the loop would
        // change the selection while it is being walked through.
        using var others = ListPool<int>.GetBorrowBlock();
        foreach (var index in track.NoteIsSelected)
            if (!notes.GetNote(index).MatchesNoteType(noteTypeFlags)) others.Add(index);
        foreach (var index in others.List) track.NoteIsSelected.SetIndexSelected(index, false);
    }

    /// <summary>
    /// The values are captured when the key is registered, and AddNotePressed gets them each time
    /// the command is given. Colour and size are 0 unless the caller names them.
    /// </summary>
    private void AddNoteKey(ZelkCommands command, NoteType type, int color = 0, int size = 0) =>
        AddFunction(command, () => AddNotePressed(type, color, size));
}
