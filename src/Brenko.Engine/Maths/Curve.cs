/*
 * Gives a value for a time by interpolating between neighbouring keys. Evaluate answers from the
 * first or last key outside their range, finds the segment by binary search and hands its two keys
 * to Between. That picks a step, a cubic Hermite or, for weighted keys, a Bezier solved by
 * halving. The list is public and used in the order given, so whoever fills it must keep the times
 * ascending.
 */
namespace Brenko.Engine;

/// <summary>
/// A line through keys with tangents, held flat outside them. A curve without keys is 0 everywhere.
/// </summary>
public sealed class Curve
{
    public List<CurveKey> keys = [];

    public Curve() { }

    public Curve(params ReadOnlySpan<CurveKey> keys) => this.keys.AddRange(keys);

    public static Curve Constant(float value) => new(new CurveKey(0f, value));

    public static Curve Linear(float startTime, float startValue, float endTime, float endValue)
    {
        // Equal times would divide by zero. With slope 0 such a curve gives the start value up to
        // that time and the end value after it.
        var slope = startTime == endTime ? 0f : (endValue - startValue) / (endTime - startTime);
        return new Curve(new CurveKey(startTime, startValue, slope, slope), new CurveKey(endTime, endValue, slope, slope));
    }

    /// <summary>Flat at both ends.</summary>
    public static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue) =>
        new(new CurveKey(startTime, startValue), new CurveKey(endTime, endValue));

    /// <summary>Each value from its time on, without anything between.</summary>
    public static Curve Steps(params ReadOnlySpan<(float Time, float Value)> steps)
    {
        var curve = new Curve();
        // An infinite tangent marks a step: Between returns the earlier key's value before any
        // arithmetic could touch the infinity.
        foreach (var (time, value) in steps) curve.keys.Add(new CurveKey(time, value, float.PositiveInfinity, float.PositiveInfinity));
        return curve;
    }

    public float FirstKeyTime => keys.Count == 0 ? 0f : keys[0].time;
    public float LastKeyTime => keys.Count == 0 ? 0f : keys[^1].time;

    public float Evaluate(float time)
    {
        if (keys.Count == 0) return 0f;
        // Written so that a time that is not a number ends at the first key.
        if (!(time > keys[0].time)) return keys[0].value;
        if (time >= keys[^1].time) return keys[^1].value;
        var next = FindNext(time);
        return Between(keys[next - 1], keys[next], time);
    }

    private int FindNext(float time)
    {
        // Finds the first key later than time. Evaluate has ruled out both ends, so the answer
        // lies from 1 to Count - 1, and the segment found is longer than 0 even when several keys
        // share a time.
        int low = 1, high = keys.Count - 1;
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (keys[middle].time <= time) low = middle + 1;
            else high = middle;
        }
        return low;
    }

    private static float Between(in CurveKey a, in CurveKey b, float time)
    {
        if (float.IsInfinity(a.outTangent) || float.IsInfinity(b.inTangent)) return a.value;
        var length = b.time - a.time;
        var weightedStart = (a.weightedMode & CurveKey.Weighted.Out) != 0;
        var weightedEnd = (b.weightedMode & CurveKey.Weighted.In) != 0;
        if (weightedStart || weightedEnd)
            return Bezier(a, b, (time - a.time) / length, length,
                weightedStart ? a.outWeight : 1f / 3f, weightedEnd ? b.inWeight : 1f / 3f);

        // Tangents are slopes per unit of time, so length scales them to the segment.
        var t = (time - a.time) / length;
        float t2 = t * t, t3 = t2 * t;
        return (2f * t3 - 3f * t2 + 1f) * a.value + (t3 - 2f * t2 + t) * length * a.outTangent
            + (3f * t2 - 2f * t3) * b.value + (t3 - t2) * length * b.inTangent;
    }

    private static float Bezier(in CurveKey a, in CurveKey b, float x, float length, float startWeight, float endWeight)
    {
        // Time along the Bezier is itself a cubic of t, so t is searched for by halving, 24 times.
        // That needs time to rise with t, which holds for weights from 0 to 1.
        float x1 = startWeight, x2 = 1f - endWeight;
        float low = 0f, high = 1f, t = x;
        for (var i = 0; i < 24; i++)
        {
            if (Cubic(0f, x1, x2, 1f, t) < x) low = t;
            else high = t;
            t = (low + high) * 0.5f;
        }
        return Cubic(a.value, a.value + a.outTangent * startWeight * length,
            b.value - b.inTangent * endWeight * length, b.value, t);
    }

    private static float Cubic(float p0, float p1, float p2, float p3, float t)
    {
        var u = 1f - t;
        return u * u * u * p0 + 3f * u * u * t * p1 + 3f * u * t * t * p2 + t * t * t * p3;
    }
}
