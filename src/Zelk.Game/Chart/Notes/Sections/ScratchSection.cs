namespace Zelk.Chart;

/// <summary>A scratch, up to the next note that is no beat.</summary>
public struct ScratchSection : INoteSection<ScratchSection>
{
    public int SectionIndex { get; set; }

    public TrackTickRange TickRange { get; set; }

    public int FirstNoteIndex { get; set; }

    public int LastNoteIndex { get; set; }

    public readonly NoteSectionArray<ScratchSection> GetSectionArrayForNoteData(PlayableNoteData noteData) => noteData.ScratchSections;

    public readonly void Finalise(PlayableNoteData noteData)
    {
    }
}
