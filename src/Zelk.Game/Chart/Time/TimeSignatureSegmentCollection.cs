/*
 * Converts positions between beats, ticks and bars over a list of time signature segments. Each
 * conversion finds the segment that holds the position by binary search, takes the distance from
 * that segment's start, scales it by the segment's ratio and adds the start on the target axis.
 * The examples below share one segment that starts at beat 8, tick 8 and bar 2, with 6 ticks to a
 * bar and half a beat to a tick, so 3 beats to a bar.
 */
namespace Zelk.Chart;

/// <summary>
/// How beats group into ticks and bars. A <see cref="Rational"/> converts exactly, an <see cref="IndexedPosition"/>
/// fast; what lies outside follows the first or the last signature.
/// </summary>
public sealed class TimeSignatureSegmentCollection
{
    /// <summary>
    /// Kept in static fields so that a search need not create a delegate each time.
    /// </summary>
    private static readonly Func<int, TimeSignatureSegment, int> ByTick = TimeSignatureSegment.CompareToStartingTick;
    private static readonly Func<int, TimeSignatureSegment, int> ByBar = TimeSignatureSegment.CompareToStartingBar;
    private static readonly Func<IndexedPosition, TimeSignatureSegment, int> ByBeat =
        TimeSignatureSegment.CompareToStartingBeat;
    private static readonly Func<Rational, TimeSignatureSegment, int> ByRationalBeat =
        TimeSignatureSegment.CompareToStartingRationalBeat;

    public readonly List<TimeSignatureSegment> segments = [];

    public int Count => segments.Count;

    public bool IsValid => segments.Count > 0;

    /// <summary>The segment at the nearest index there is; without any one with every field zero.</summary>
    public TimeSignatureSegment this[int index] => segments.GetClampedElementOrDefault(index);

    public void Clear() => segments.Clear();

    /// <summary>
    /// Add segments in rising order on all three axes, because the searches rely on it. The starts
    /// are stored as given; only the index is set here, on the copy that goes into the list.
    /// </summary>
    public void Add(TimeSignatureSegment segment)
    {
        segment.segmentIndex = segments.Count;
        segments.Add(segment);
    }

    public TimeSignatureSegment GetSignatureAtBeat(IndexedPosition beat) => this[segments.BinarySearchIterative(beat, ByBeat)];

    public TimeSignatureSegment GetSignatureAtBeat(Rational beat) =>
        this[segments.BinarySearchIterative(beat, ByRationalBeat)];

    public TimeSignatureSegment GetSignatureAtTick(int tick) => this[segments.BinarySearchIterative(tick, ByTick)];

    public TimeSignatureSegment GetSignatureAtBar(int bar) => this[segments.BinarySearchIterative(bar, ByBar)];

    /// <summary>
    /// Keeps the fraction: beat 9.75 is 1.75 beats in, times 2 ticks per beat plus 8, which gives
    /// tick 11.5.
    /// </summary>
    public IndexedPosition GetTickAtBeat(IndexedPosition beat)
    {
        var signature = GetSignatureAtBeat(beat);
        return (beat - signature.startingBeat.AsIndexedPosition) * signature.TicksPerBeat + signature.startingTick;
    }

    /// <summary>
    /// Gives the whole tick that the beat lies in: beat 9.75 gives 3.5 ticks, floored to 3, plus 8,
    /// so 11. Flooring also rounds down before the start, where half a tick early becomes -1.
    /// </summary>
    public int GetTickAtBeat(Rational beat)
    {
        var signature = GetSignatureAtBeat(beat);
        return ((beat - signature.startingBeat) * signature.TicksPerBeat).FloorToInt() + signature.startingTick;
    }

    public IndexedPosition GetBeatAtTick(IndexedPosition tick)
    {
        // The floor only chooses the segment; the fraction stays in the distance below. Tick 7.5
        // looks up tick 7 and so still belongs to the segment before.
        var signature = GetSignatureAtTick(tick.FloorToInt());
        return signature.startingBeat.AsIndexedPosition + (tick - signature.startingTick) * signature.beatsPerTick;
    }

    public Rational GetBeatAtTick(int tick)
    {
        var signature = GetSignatureAtTick(tick);
        return signature.startingBeat + signature.beatsPerTick * (tick - signature.startingTick);
    }

    /// <summary>
    /// Beat 9.5 is 1.5 beats in, half of a 3-beat bar, and gives bar 2.5.
    /// </summary>
    public IndexedPosition GetBarAtBeat(IndexedPosition beat)
    {
        var signature = GetSignatureAtBeat(beat);
        return (beat - signature.startingBeat.AsIndexedPosition) * signature.BarsPerBeat + signature.startingBar;
    }

    public Rational GetBarAtBeat(Rational beat)
    {
        var signature = GetSignatureAtBeat(beat);
        return (beat - signature.startingBeat) * signature.BarsPerBeat + new Rational(signature.startingBar);
    }

    public IndexedPosition GetBeatAtBar(IndexedPosition bar)
    {
        var signature = GetSignatureAtBar(bar.FloorToInt());
        return signature.startingBeat.AsIndexedPosition + (bar - signature.startingBar) * signature.BeatsPerBar;
    }

    /// <summary>
    /// The reverse of GetBarAtBeat: bar 2.5 is half a bar in, so 1.5 beats after beat 8, at beat
    /// 9.5.
    /// </summary>
    public Rational GetBeatAtBar(Rational bar)
    {
        var signature = GetSignatureAtBar(bar.FloorToInt());
        return signature.startingBeat + (bar - new Rational(signature.startingBar)) * signature.BeatsPerBar;
    }

    /// <summary>
    /// Goes straight from bars to ticks without passing through beats: bar 2.5 gives 0.5 times 6
    /// plus 8, tick 11.
    /// </summary>
    public Rational GetTickAtBar(Rational bar)
    {
        var signature = GetSignatureAtBar(bar.FloorToInt());
        return (bar - new Rational(signature.startingBar)) * signature.ticksPerBar + new Rational(signature.startingTick);
    }

    /// <summary>
    /// Tick 11 is 3 of 6 ticks in and gives bar 2.5. The division is one of Rationals, so no part
    /// of a bar is lost.
    /// </summary>
    public Rational GetBarAtTick(Rational tick)
    {
        var signature = GetSignatureAtTick(tick.FloorToInt());
        return (tick - new Rational(signature.startingTick)) / signature.ticksPerBar + new Rational(signature.startingBar);
    }
}
