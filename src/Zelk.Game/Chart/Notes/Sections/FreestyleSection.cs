namespace Zelk.Chart;

/// <summary>A hold, which follows a path across the track.</summary>
public partial struct FreestyleSection : INoteSection<FreestyleSection>
{
    /// <summary>How far before the next note a hold ends that nobody gave an end.</summary>
    public static readonly TrackTick TicksBackFromNextNoteOnDefault = TrackTick.OneDecisecond;

    public int color;
    public EndType endType;
    public ListSectionWrapper segments;

    public int SectionIndex { get; set; }

    public TrackTickRange TickRange { get; set; }

    public int FirstNoteIndex { get; set; }

    public int LastNoteIndex { get; set; }

    public readonly TrackTick Tick => TickRange.min;

    public readonly TrackTick EndTick => TickRange.max;

    public readonly IntRange NoteRange => new(FirstNoteIndex, LastNoteIndex + 1);

    /// <summary>Where the hold still has to be held: at its very end it may be let go.</summary>
    public readonly TrackTickRange TickRangeLenientEnd => new(
        TickRange.min, (TickRange.max - GameplayVariables.Instance.EndLetGoLeniencyTicks).Max(TickRange.min));

    public readonly NoteSectionArray<FreestyleSection> GetSectionArrayForNoteData(PlayableNoteData noteData) =>
        noteData.FreestyleSections;

    public readonly void Finalise(PlayableNoteData noteData)
    {
    }

    /// <summary>Whether the end of the hold is judged or the hold just runs out.</summary>
    public enum EndType
    {
        FadeOff = 0,
        Release = 1,
        NumTypes = 2,
    }
}
