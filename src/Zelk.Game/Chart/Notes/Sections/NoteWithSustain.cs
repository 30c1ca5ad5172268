/*
 * Spans the notes and ticks of one held note and derives its sustain score from the ticks.
 */
namespace Zelk.Chart;

/// <summary>A note that is held, whatever its kind.</summary>
public struct NoteWithSustain : INoteSection<NoteWithSustain>
{
    public int SectionIndex { get; set; }

    public TrackTickRange TickRange { get; set; }

    public int FirstNoteIndex { get; set; }

    public int LastNoteIndex { get; set; }

    /// <summary>
    /// Worked out from the tick range on every read; the note indices play no part.
    /// </summary>
    public readonly int MaxSustainScore => TrackGameplayLogic.GetPointsForSustainedRange(TickRange);

    public readonly NoteSectionArray<NoteWithSustain> GetSectionArrayForNoteData(PlayableNoteData noteData) => noteData.SustainedNotes;

    public readonly void Finalise(PlayableNoteData noteData)
    {
    }
}
