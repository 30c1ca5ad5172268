namespace Zelk.Chart;

/// <summary>
/// The questions that play, drawing and sound ask many times a frame. None of them allocates or fails, not even while an
/// edit has added or removed notes and the rebuild is still to come.
/// </summary>
public sealed partial class PlayableNoteData
{
    private static readonly TrackTick SameMoment = TrackTick.OneSemisecond;

    /// <summary>What scoring knows of the note; a record of zeros for a bad index.</summary>
    public ref DerivedNoteData GetDerivedData(int noteIndex) => ref derivedNoteData[noteIndex];

    public bool IsTimedNote(int noteIndex) => GetDerivedData(noteIndex).IsTimed;

    public TrackTick GetTickOrSustainEnd(int noteIndex)
    {
        var tick = GetNote(noteIndex).tick;
        return SustainedNotes.GetSectionForExactNote(noteIndex) is { } sustain ? sustain.TickRange.max.Max(tick) : tick;
    }

    public int GetNextPlayableNoteThatHasColorAfterIndex(int index)
    {
        var next = index + 1;
        while (next < notes.Count && !HasColor(next)) next++;
        return next;
    }

    /// <summary>
    /// The next note of a colour, or of any colour for -1, that does not belong to the moment of the given one. Where
    /// there is none, the first index outside the notes.
    /// </summary>
    public int GetNextNoteThatHasColorAfterIndex(int index, int direction, int colorIndex, int stopAtIndex)
    {
        var tick = GetNote(index).tick;
        var next = index + direction;
        while (IsNoteIndex(next) && notes[next].tick.IsWithinCloseNoteRange(tick)) next += direction;
        while (IsNoteIndex(next) && !MatchesColor(next, colorIndex)) next += direction;
        return next;
    }

    /// <summary>A note at the tick, any of several, else the last one before it; -1 before the first note.</summary>
    public int GetLastNoteIndexBeforeTick(TrackTick tick) => notes.BinarySearchIterative(new TickKey(tick));

    /// <summary>
    /// The notes of a time, without one that lies exactly at its start and with the one that follows its end. Callers
    /// filter at the ends.
    /// </summary>
    public IntRange GetNoteRangeForTickRangeInclusive(TrackTickRange range) => new(
        (GetLastNoteIndexBeforeTick(range.min) + 1).Clamp(0, notes.Count),
        (GetLastNoteIndexBeforeTick(range.max) + 2).Clamp(0, notes.Count));

    /// <summary>The notes that belong to the moment of the tick.</summary>
    public IntRange GetNoteRangeAtTick(TrackTick tick)
    {
        var range = GetNoteRangeForTickRangeInclusive(new TrackTickRange(tick - SameMoment, tick + SameMoment));
        while (range.Length > 0 && notes[range.min].tick < tick - SameMoment) range.min++;
        while (range.Length > 0 && notes[range.max - 1].tick >= tick + SameMoment) range.max--;
        return range;
    }

    /// <summary>The note of that moment; -1 for none.</summary>
    public int GetNoteIndexAtTick(TrackTick tick)
    {
        var index = GetLastNoteIndexBeforeTick(tick + SameMoment / 2);
        return index >= 0 && (notes[index].tick - tick).Abs() < SameMoment ? index : -1;
    }

    /// <summary>From the first note of these kinds to the last one.</summary>
    public TrackTickRange GetTickRangeOfType(NoteType mask)
    {
        var range = GetRangeOfType(mask);
        if (range.Length <= 0) return default;
        var ticks = new TrackTickRange(notes[range.min].tick, notes[range.max - 1].tick);
        return ticks.Length < 0 ? default : ticks;
    }

    /// <summary>The first note of these kinds after the index; -1 for none.</summary>
    public int GetNextNoteIndexOfType(int startAtIndex, NoteType mask)
    {
        var range = GetRangeOfType(mask);
        for (var i = Math.Max(startAtIndex + 1, range.min); i < range.max; i++)
            if (notes[i].MatchesNoteType(mask)) return i;
        return -1;
    }

    /// <summary>
    /// The last note of these kinds at or before the tick; -1 for none, and where no note at all lies at the tick.
    /// </summary>
    public int GetLastNoteIndexBeforeTickOfType(TrackTick tick, NoteType mask)
    {
        var range = GetRangeOfType(mask);
        if (range.Length <= 0) return -1;
        for (var i = Math.Min(GetNoteIndexAtTick(tick), range.max - 1); i >= range.min; i--)
            if (notes[i].tick <= tick && notes[i].MatchesNoteType(mask)) return i;
        return -1;
    }

    private IntRange GetRangeOfType(NoteType mask) => TypeRanges.GetRangeNoteOfType(mask).ClampMax(notes.Count);

    private bool IsNoteIndex(int index) => (uint)index < (uint)notes.Count;

    private bool MatchesColor(int noteIndex, int colorIndex)
    {
        var color = GetNoteColorIndex(noteIndex);
        return color >= 0 && (colorIndex == -1 || color == colorIndex);
    }

    private readonly struct TickKey(TrackTick tick) : ISearchKey<Note>
    {
        public int CompareTo(ref Note note) => tick.CompareTo(note.tick);
    }
}
