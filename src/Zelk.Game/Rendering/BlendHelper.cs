namespace Zelk.Rendering;

/// <summary>Blends from one entry to the next among settings that are placed along the track.</summary>
public static class BlendHelper
{
    public readonly record struct BlendResult<T>(T a, T b, float t);

    /// <summary>
    /// The entry in force at the tick, the one before it, and how far the change between them has come. The entries
    /// stand in order of time; a tick outside them gives the default of everything.
    /// </summary>
    public static BlendResult<T> GetBlendForTime<T>(List<T>? values, TrackTick tick)
        where T : struct, IAnimatableBackgroundStruct
    {
        for (var i = 0; i < values.GetLengthOrZero(); i++)
        {
            var start = values![i].Tick;
            var end = i + 1 < values.Count ? values[i + 1].Tick : start + 1;
            if (tick < start || tick >= end) continue;
            var blended = start + values[i].TransitionLength.Max(new(1));
            return new(values[Math.Max(i - 1, 0)], values[i], tick.LinearMap(start, blended.Min(end)));
        }
        return default;
    }

    public static void SetEndTransitionTick<T>(ref T value, TrackTick endTick)
        where T : struct, IAnimatableBackgroundStruct => value.TransitionLength = endTick - value.Tick;
}
