namespace Zelk.Chart;

public partial struct FreestyleSection
{
    // How much of a quarter circle an eased path uses, and how far that part falls.
    private const float CirclePart = 0.9f;
    private const float CircleFall = -0.56411004f;

    /// <summary>The last point at or before the tick; -1 before the first one.</summary>
    public readonly int GetLastSegmentIndexForTick(TrackTick time)
    {
        var last = -1;
        while (last + 1 < segments.Count && segments[last + 1].tick <= time) last++;
        return last;
    }

    /// <summary>Starts slowly and ends fast, along a part of a circle.</summary>
    public static float CircleCurve(float t) => CirclePosition(t).Clamp01();

    /// <summary>Where the hold lies at a tick, and how wide it is there.</summary>
    public readonly Segment GetMinMaxColumnForTick(TrackTick tick, bool straightenFills)
    {
        if (tick <= TickRange.min) return segments[0];
        if (tick >= TickRange.max) return segments[segments.Count - 1];

        var index = GetLastSegmentIndexForTick(tick);
        var from = segments[index];
        var to = segments[index + 1];
        var position = tick.LinearMap(from.tick, to.tick);
        if (from.curveType == CurveType.Fill && !straightenFills) return Fill(tick, from, to, position);

        var amount = Ease(from.curveType, position);
        return new Segment
        {
            tick = tick,
            center = MathUtils.LerpClamped(from.center, to.center, amount),
            size = MathUtils.LerpClamped(from.size, to.size, amount),
            curveType = from.curveType,
        };
    }

    private static Segment Fill(TrackTick tick, Segment from, Segment to, float position)
    {
        if (position <= 0f) return from;
        var min = Math.Min(from.Min, to.Min);
        var max = Math.Max(from.Max, to.Max);
        return new Segment { tick = tick, center = (max + min) / 2f, size = max - min, curveType = CurveType.Fill };
    }

    private static float Ease(CurveType curve, float position) => curve switch
    {
        CurveType.Cos => ((MathF.Cos(MathF.PI * position) - 1f) * -0.5f).Clamp01(),
        CurveType.SemiCircle => CircleCurve(position),
        CurveType.SemiCircleInverted => 1f - CircleCurve(1f - position),
        _ => position,
    };

    private static float CirclePosition(float t)
    {
        var along = CirclePart * t;
        return (MathF.Sqrt(1f - along * along) - 1f) / CircleFall;
    }
}
