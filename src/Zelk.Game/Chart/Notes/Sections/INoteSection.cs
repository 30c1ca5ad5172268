namespace Zelk.Chart;

/// <summary>
/// A unit in which notes are judged: a held beat, a hold along its path, a spin, a run of notes that is scored as one.
/// Sections are plain values; what a look-up gives is a copy.
/// </summary>
public interface INoteSection
{
    /// <summary>Its place among the sections of its kind; -1 marks one that is not set.</summary>
    int SectionIndex { get; set; }

    /// <summary>From the first note's tick to the end, which never lies before it.</summary>
    TrackTickRange TickRange { get; set; }

    int FirstNoteIndex { get; set; }

    /// <summary>The first note again where there is only one.</summary>
    int LastNoteIndex { get; set; }

    /// <summary>Called once when the section is complete, just before it is kept.</summary>
    void Finalise(PlayableNoteData noteData);
}

/// <summary>Knows where a note data keeps the sections of this kind.</summary>
public interface INoteSection<T> : INoteSection where T : struct, INoteSection<T>
{
    NoteSectionArray<T> GetSectionArrayForNoteData(PlayableNoteData noteData);
}
