/*
 * Turns seconds into ticks at the end of an expression, both overloads through
 * TrackTick.FromSeconds.
 */
namespace Zelk.Chart;

public static class TrackTickExtensions
{
    public static TrackTick ToTrackTick(this float seconds) => TrackTick.FromSeconds(seconds);

    public static TrackTick ToTrackTick(this double seconds) => TrackTick.FromSeconds(seconds);
}
