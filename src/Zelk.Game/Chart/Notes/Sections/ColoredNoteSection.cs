namespace Zelk.Chart;

/// <summary>A run of notes between two spins or scratches.</summary>
public struct ColoredNoteSection : INoteSection<ColoredNoteSection>
{
    public int SectionIndex { get; set; }

    public TrackTickRange TickRange { get; set; }

    public int FirstNoteIndex { get; set; }

    public int LastNoteIndex { get; set; }

    /// <summary>The first note of the run that has a colour; -1 while there is none.</summary>
    public int FirstColorIndex;

    /// <summary>The last note of the run that has a colour; -1 while there is none.</summary>
    public int LastColorIndex;

    public readonly NoteSectionArray<ColoredNoteSection> GetSectionArrayForNoteData(PlayableNoteData noteData) => noteData.ColoredNoteSections;

    public readonly void Finalise(PlayableNoteData noteData)
    {
    }
}
