/*
 * Joins the two halves of the time map: Beats links seconds with beats, and TimeSignatureSegments
 * links beats with ticks and bars. Every conversion between seconds and ticks or bars passes
 * through beats, so T has to offer both. Offsets are applied on the axis they are given in and
 * then converted back, which lets tempo and signature changes on the way count. With fewer than
 * two beat times, BeatTimeCache answers zero, so times come out as 0.
 */
namespace Zelk.Chart;

/// <summary>
/// Conversions between seconds, beats, ticks and bars, the same for a clip as for a whole track. Ticks are those of the
/// time signature.
/// </summary>
public static class TimeWrappers
{
    public static IndexedPosition GetBarAtTime<T>(this T collection, double time)
        where T : IHasBeatTimes, IHasTimeSignatures =>
        collection.TimeSignatureSegments.GetBarAtBeat(collection.Beats.GetBeatAtTime(time));

    public static double GetTimeAtBar<T>(this T collection, IndexedPosition bar)
        where T : IHasBeatTimes, IHasTimeSignatures =>
        collection.Beats.GetTimeAtBeat(collection.TimeSignatureSegments.GetBeatAtBar(bar));

    public static IndexedPosition GetTickAtTime<T>(this T collection, double time)
        where T : IHasBeatTimes, IHasTimeSignatures =>
        collection.TimeSignatureSegments.GetTickAtBeat(collection.Beats.GetBeatAtTime(time));

    public static double GetTimeForTick<T>(this T collection, IndexedPosition tick)
        where T : IHasBeatTimes, IHasTimeSignatures =>
        collection.Beats.GetTimeAtBeat(collection.TimeSignatureSegments.GetBeatAtTick(tick));

    public static TimeSignatureSegment GetTimeSignatureAtTime<T>(this T collection, double time)
        where T : IHasBeatTimes, IHasTimeSignatures =>
        collection.TimeSignatureSegments.GetSignatureAtBeat(collection.Beats.GetBeatAtTime(time));

    /// <summary>
    /// Adding on the beat axis makes the length in seconds depend on the tempo there: 2 beats last
    /// 1 second at half a second each, and longer where the music slows down.
    /// </summary>
    public static double GetTimeOffsetByBeats<T>(this T collection, double time, float beatOffset)
        where T : IHasBeatTimes, IHasTimeSignatures =>
        collection.Beats.GetTimeAtBeat(collection.Beats.GetBeatAtTime(time) + beatOffset);

    /// <summary>
    /// A tick's length can change with the signature as well as the tempo, so the moved tick is
    /// looked up afresh.
    /// </summary>
    public static double GetTimeOffsetByTicks<T>(this T collection, double time, float tickOffset)
        where T : IHasBeatTimes, IHasTimeSignatures =>
        collection.GetTimeForTick(collection.GetTickAtTime(time) + tickOffset);

    /// <summary>A range of beats around a time as seconds relative to that time.</summary>
    public static FloatRange GetTimeRangeFromFromBeatRangeAtTime<T>(this T collection, double time, FloatRange beatRange)
        where T : IHasBeatTimes, IHasTimeSignatures => new(
        (float)(collection.GetTimeOffsetByBeats(time, beatRange.min) - time),
        (float)(collection.GetTimeOffsetByBeats(time, beatRange.max) - time));

    /// <summary>A range of seconds around a bar's start as beats relative to that bar.</summary>
    public static FloatRange GetBeatRangeForTimeRangeAtBar<T>(this T collection, int bar, FloatRange timeRange)
        where T : IHasBeatTimes, IHasTimeSignatures => new(
        collection.GetBeatOffsetFromTimeOffsetAtBar(bar, timeRange.min),
        collection.GetBeatOffsetFromTimeOffsetAtBar(bar, timeRange.max));

    /// <summary>
    /// Negative when the offset lies before the bar. With beats every half second from 0 and 4
    /// beats to a bar, bar 2 is beat 8 at 4 seconds; an offset of -0.25 leads to 3.75 seconds, beat
    /// 7.5, and gives -0.5.
    /// </summary>
    public static float GetBeatOffsetFromTimeOffsetAtBar<T>(this T collection, int bar, float offset)
        where T : IHasBeatTimes, IHasTimeSignatures
    {
        var barBeat = collection.TimeSignatureSegments.GetBeatAtBar(new Rational(bar)).AsIndexedPosition;
        return IndexedPosition.Delta(collection.Beats.GetBeatAtTime(collection.GetTimeAtBar(bar) + offset), barBeat);
    }

    /// <summary>The nearest multiple of a note value; half way between two goes to the even one.</summary>
    public static double GetQuantizedTime<T>(this T collection, double time, double beatIncrement)
        where T : IHasBeatTimes, IHasTimeSignatures
    {
        var beat = collection.Beats.GetBeatAtTime(time);
        var signature = collection.TimeSignatureSegments.GetSignatureAtBeat(beat);
        var beatsIntoSignature = (beat - signature.startingBeat.AsIndexedPosition).AsDouble;
        var ticks = beatsIntoSignature / signature.beatsPerTick.AsDouble + signature.startingTick;
        // The increment is a note value like tickLength, not a number of beats: an eighth, 0.125,
        // over quarter ticks of 0.25 gives a step of half a tick. It must not be zero, since the
        // next line divides by the step.
        var step = beatIncrement / signature.tickLength.AsDouble;
        // Multiples count from tick 0, not from the signature's start. With a step of 0.5, tick
        // 3.3 is 6.6 steps, rounds to 7 and lands on 3.5; tick 2.25 is 4.5 steps and goes to 4,
        // tick 2.
        return collection.GetTimeForTick(step * Math.Round(ticks / step));
    }

    /// <summary>
    /// One segment lookup serves both results. The bar stays an exact Rational, while the time goes
    /// through the beat times as a double. In a segment from beat 8, tick 8 and bar 2, with 6 ticks
    /// to a bar and half a beat to a tick, tick 11 is 3 ticks in: beat 9.5 and bar 2.5.
    /// </summary>
    public static (double time, Rational bar) GetTimeAndBarAtTick<T>(this T collection, Rational tick)
        where T : IHasBeatTimes, IHasTimeSignatures
    {
        var signature = collection.TimeSignatureSegments.GetSignatureAtTick(tick.FloorToInt());
        var ticksIntoSignature = tick - new Rational(signature.startingTick);
        var beat = signature.startingBeat + ticksIntoSignature * signature.beatsPerTick;
        var bar = new Rational(signature.startingBar) + ticksIntoSignature / signature.ticksPerBar;
        return (collection.Beats.GetTimeAtBeat(beat.AsIndexedPosition), bar);
    }
}
