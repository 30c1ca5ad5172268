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
    public struct BPMMarker
    {
        /// <summary>Seconds a beat.</summary>
        public double beatLength;

        /// <summary>Seconds from the start of the clip.</summary>
        public double clipTime;

        public BPMMarkerType type;
    }
}
