namespace Zelk.Editor;

public sealed partial class TrackEditorFunctions_Notes
{
    private const NoteType TakesPlaceOfNeighbour =
        NoteType.Match | NoteType.HoldStart | NoteType.SectionContinuationOrEnd | NoteType.Tap;

    private const NoteType NextToHold = (NoteType)((1 << Note.TypeCount) - 1) & IsNoDrum;

    /// <summary>Sets a note at the cursor; with a modifier, goes to the next one of its kind instead.</summary>
    public void AddNotePressed(NoteType pressedNoteType, int noteColor, int noteSize)
    {
        if (trackData is not { } track || noteData is not { } notes) return;
        var direction = TrackEditorGUI.CurrentInput.selectNotesInDirectionModifier;
        if (direction == 0) AddNote(track, BitOperations.TrailingZeroCount((uint)pressedNoteType), noteColor, noteSize);
        else GoToNoteOfType(track, notes, pressedNoteType, direction);
    }

    public void AddNote(PlayableTrackData track, int type, int colour, int size)
    {
        if (noteData is not { } notes) return;
        var cursor = FindPressedTick();
        var note = new Note { tick = cursor, type = (byte)type, unfilteredSize = (byte)size };
        if (note.MatchesNoteType(TakesPlaceOfNeighbour))
        {
            var neighbour = FindColoredNeighbour(notes, cursor);
            (note.column, note.colorIndex) = (neighbour.column, neighbour.colorIndex);
        }
        if (colour != -1) note.colorIndex = (byte)colour;

        var found = FindSameKind(notes, cursor, type);
        if (note.IsFreestyleSection && found >= 0 && notes.FreestyleSections.GetSectionForNote(found) is { } hold &&
            hold.FirstNoteIndex == hold.LastNoteIndex)
        {
            if (!TryMakeHoldEnd(notes, hold, found, ref note)) return;
        }
        else if (FindOtherEnd(notes, found, note) is var existing and >= 0)
        {
            editor?.SelectNote(existing);
            return;
        }

        track.NoteIsSelected.Clear();
        BeginEditing();
        if (note.tick != cursor) editor?.SetCurrentTrackTime(note.tick.ToSeconds(), canChangeSelection: false, canChangeCue: false);
        track.AddAndRemoveNotes([note], null);
        EndEditing();
    }

    /// <summary>While the song plays, notes are set by ear: a note lies where the song was when its key went down.</summary>
    public static TrackTick FindPressedTick()
    {
        var frame = frameInfo;
        if (!frame.isPlayingTrackMusic || TrackEditorGUI.UsedInputCommand is not { } command) return frame.currentTick;
        var before = InputMapping.LastControllerInput?.GetKeyDownBefore(command) ?? 0f;
        return (frame.currentTime - before * frame.basePitch).ToTrackTick().Max(TrackTick.Zero);
    }

    private static void GoToNoteOfType(PlayableTrackData track, PlayableNoteData notes, NoteType mask, int direction)
    {
        if ((mask & NoteType.SpinStart) != 0) mask |= NoteType.SpinStart;
        var index = track.NoteIsSelected.SingleSelectionIndex ?? notes.GetLastNoteIndexBeforeTick(frameInfo.currentTick);
        do index += direction;
        while ((uint)index < (uint)notes.noteCount && !notes.GetNote(index).MatchesNoteType(mask));
        if ((uint)index >= (uint)notes.noteCount) return;
        editor?.SetCurrentTrackTime(notes.GetNote(index).tick.ToSeconds(), canChangeSelection: true, canChangeCue: false);
        track.NoteIsSelected.Clear();
        track.NoteIsSelected.SetIndexSelected(index, true);
    }

    /// <summary>The coloured note before the cursor, else the one after it: the new note begins beside it.</summary>
    private static Note FindColoredNeighbour(PlayableNoteData notes, TrackTick cursor)
    {
        var last = notes.GetLastNoteIndexBeforeTick(cursor);
        var index = notes.GetNextNoteThatHasColorAfterIndex(last + 1, -1, -1, -1);
        return notes.GetNote(index >= 0 ? index : notes.GetNextNoteThatHasColorAfterIndex(last, 1, -1, -1));
    }

    private static int FindSameKind(PlayableNoteData notes, TrackTick tick, int type)
    {
        foreach (var index in notes.GetNoteRangeAtTick(tick))
            if (notes.GetNote(index).type == type) return index;
        return -1;
    }

    /// <summary>A key for a point that a hold has already leads along the hold; -1 when there is no such way.</summary>
    private static int FindOtherEnd(PlayableNoteData notes, int found, Note note)
    {
        if (found < 0 || notes.SustainedNotes.GetSection(notes.GetDerivedData(found).sustainIndex) is not { } hold) return -1;
        if (!notes.GetNote(hold.FirstNoteIndex).IsFreestyleSection || found < hold.FirstNoteIndex || found > hold.LastNoteIndex) return -1;
        if (note.IsSectionContinuation || note.IsDrumHitExtension) return hold.FirstNoteIndex;
        return found == hold.FirstNoteIndex && hold.LastNoteIndex > hold.FirstNoteIndex ? hold.LastNoteIndex : -1;
    }

    /// <summary>A hold that has only begun gets its end: shortly before the next note, or one step after its start.</summary>
    private static bool TryMakeHoldEnd(PlayableNoteData notes, FreestyleSection hold, int start, ref Note end)
    {
        var startTick = notes.GetNote(start).tick;
        var next = notes.GetNextNoteIndexOfType(start, NextToHold);
        var tick = next >= 0 ? editor!.GetQuantizedMoveTick(notes.GetNote(next).tick, -1) : editor!.GetQuantizedMoveTick(startTick, 1);
        // So close to its start, or to the next note, it would take their place.
        if (tick - startTick <= TrackTick.CloseNoteRange || (next >= 0 && notes.GetNote(next).tick.IsWithinCloseNoteRange(tick))) return false;
        end = new Note
        {
            tick = tick, type = Note.SectionContinuationCode,
            column = (sbyte)hold.segments.GetLastElementOrDefault().center.RoundToInt(), unfilteredSize = 1
        };
        return true;
    }
}
