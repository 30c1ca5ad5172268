/*
 * Holds the note range, the tick range and the two base scores of one scored part of a chart; the
 * struct itself never fills in the scores.
 */
namespace Zelk.Chart;

/// <summary>A run of notes that is scored as one part of the chart.</summary>
public struct NoteScoringSection : INoteSection<NoteScoringSection>
{
    public int SectionIndex { get; set; }

    public TrackTickRange TickRange { get; set; }

    public int FirstNoteIndex { get; set; }

    public int LastNoteIndex { get; set; }

    public int totalBaseSustainScore;
    public int totalBaseHitScore;
    public string? name;

    /// <summary>
    /// Summed on each read, so it follows later changes to either score.
    /// </summary>
    public readonly int TotalBaseScore => totalBaseSustainScore + totalBaseHitScore;

    public readonly NoteSectionArray<NoteScoringSection> GetSectionArrayForNoteData(PlayableNoteData noteData) => noteData.ScoringSections;

    public readonly void Finalise(PlayableNoteData noteData)
    {
    }
}
