namespace Zelk.Chart;

public partial class ClipInfo
{
    public enum BPMMarkerType
    {
        /// <summary>Keeps its tempo until the next marker.</summary>
        Fixed = 0,

        /// <summary>Glides to the tempo of the next marker.</summary>
        Interpolated = 1,
    }

    /// <summary>The tempo from a place in the clip on.</summary>
    public struct BPMMarker(double beatLength, double clipTime, BPMMarkerType type = BPMMarkerType.Fixed) : IEquatable<BPMMarker>
    {
        /// <summary>Seconds a beat.</summary>
        public double beatLength = beatLength;

        /// <summary>Seconds from the start of the clip.</summary>
        public double clipTime = clipTime;

        public BPMMarkerType type = type;

        public readonly double BPM => BPMUtils.BeatLengthToBPM(beatLength);

        public static int Sort(BPMMarker a, BPMMarker b) => a.clipTime.CompareTo(b.clipTime);

        public readonly bool Equals(BPMMarker other) =>
            IsSameTime(clipTime, other.clipTime) && IsSameTime(beatLength, other.beatLength) && type == other.type;

        public override readonly bool Equals(object? obj) => obj is BPMMarker other && Equals(other);

        public override readonly int GetHashCode() => HashCode.Combine(beatLength, clipTime, type);
    }

    private static bool IsSameTime(double a, double b) => Math.Abs(a - b) <= float.Epsilon;
}
