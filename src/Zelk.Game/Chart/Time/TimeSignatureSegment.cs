namespace Zelk.Chart;

/// <summary>
/// A stretch of one time signature, and where it starts on each axis. A tick here is one note value of the signature;
/// it has nothing to do with <see cref="TrackTick"/>.
/// </summary>
public struct TimeSignatureSegment
{
    public int segmentIndex;
    public int ticksPerBar;
    public Rational beatsPerTick;
    public Rational startingBeat;
    public int startingTick;
    public int startingBar;

    /// <summary>The note value of a tick: a quarter for 1/4.</summary>
    public Rational tickLength;

    public readonly Rational TicksPerBeat => beatsPerTick.Reciprocal;

    public readonly Rational BeatsPerBar => beatsPerTick * ticksPerBar;

    public readonly Rational BarsPerBeat => BeatsPerBar.Reciprocal;

    public static int CompareToStartingTick(int tick, TimeSignatureSegment segment) =>
        tick.CompareTo(segment.startingTick);

    public static int CompareToStartingBar(int bar, TimeSignatureSegment segment) => bar.CompareTo(segment.startingBar);

    public static int CompareToStartingRationalBeat(Rational beat, TimeSignatureSegment segment) =>
        beat.CompareTo(segment.startingBeat);

    public static int CompareToStartingBeat(IndexedPosition beat, TimeSignatureSegment segment)
    {
        var (whole, fraction) = segment.startingBeat.DeconstructInteger();
        return beat.index != whole ? beat.index.CompareTo(whole) : beat.offset.CompareTo(fraction.AsFloat);
    }
}
