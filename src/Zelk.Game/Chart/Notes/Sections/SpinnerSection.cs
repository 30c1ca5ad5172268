namespace Zelk.Chart;

/// <summary>A spin, up to the note that ends it.</summary>
public struct SpinnerSection : INoteSection<SpinnerSection>
{
    private static readonly TrackTick ShortestTracking = TrackTick.OneDecisecond;

    public int SectionIndex { get; set; }

    public TrackTickRange TickRange { get; set; }

    public int FirstNoteIndex { get; set; }

    public int LastNoteIndex { get; set; }

    /// <summary>-1 to the right, 1 to the left.</summary>
    public int direction;
    public SpinnerEnding EndingType;

    /// <summary>Until then the wheel has to keep spinning.</summary>
    public TrackTick EndTrackingTick;

    public readonly NoteType NoteType => direction > 0 ? NoteType.SpinLeftStart : NoteType.SpinRightStart;

    public readonly NoteSectionArray<SpinnerSection> GetSectionArrayForNoteData(PlayableNoteData noteData) =>
        noteData.SpinnerSections;

    public void Finalise(PlayableNoteData noteData)
    {
        var spins = GameplayVariables.Spins.Instance;
        var leniency = EndingType == SpinnerEnding.Spinner
            ? spins.endTimeLeniencyBeforeSubsequentSpinTicks
            : spins.endTimeLeniencyTicks;
        var earliest = (TickRange.min + ShortestTracking).Min(TickRange.max);
        EndTrackingTick = (TickRange.max - leniency).Max(earliest);
    }
}
