namespace Zelk.Chart;

public partial struct FreestyleSection
{
    /// <summary>How the path runs from one point to the next.</summary>
    public enum CurveType
    {
        Cos = 0,
        SemiCircle = 1,
        SemiCircleInverted = 2,
        Straight = 3,

        /// <summary>Covers both points at once.</summary>
        Fill = 4,
        NumTypes = 5,
    }

    /// <summary>One point of the path. Positions and widths are in columns.</summary>
    public struct Segment
    {
        public TrackTick tick;
        public float center;
        public float size;
        public CurveType curveType;

        public readonly float Min => center - size / 2f;

        public readonly float Max => center + size / 2f;
    }
}
