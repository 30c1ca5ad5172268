namespace Zelk.Chart;

/// <summary>A beat, which may be held to its end.</summary>
public struct DrumNote : INoteSection<DrumNote>
{
    public EndType endType;

    public int SectionIndex { get; set; }

    public TrackTickRange TickRange { get; set; }

    public int FirstNoteIndex { get; set; }

    public int LastNoteIndex { get; set; }

    public readonly bool IsHold => FirstNoteIndex >= 0 && LastNoteIndex > FirstNoteIndex;

    /// <summary>The end itself is no longer part of the hold.</summary>
    public readonly bool TickIsContained(TrackTick tick) => IsHold && TickRange.min <= tick && tick < TickRange.max;

    public readonly NoteSectionArray<DrumNote> GetSectionArrayForNoteData(PlayableNoteData noteData) => noteData.DrumNotes;

    public readonly void Finalise(PlayableNoteData noteData)
    {
    }

    /// <summary>Whether the end of a held beat is judged or the hold just runs out.</summary>
    public enum EndType
    {
        Release = 0,
        FadeOff = 1,
        NumTypes = 2,
    }
}
