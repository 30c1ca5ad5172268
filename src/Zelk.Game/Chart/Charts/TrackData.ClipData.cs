namespace Zelk.Chart;

public partial class TrackData
{
    /// <summary>Bars of one of the chart's clips, which play where the placement before them ends.</summary>
    public struct ClipData
    {
        public int clipIndex;

        /// <summary>May be negative: bars before the clip's beginning.</summary>
        public int startBar;

        /// <summary>The first bar that does not play any more.</summary>
        public int endBar;

        public ClipTransition transitionIn;
        public float transitionInValue;
        public float transitionInOffset;
        public ClipTransition transitionOut;
        public float transitionOutValue;
        public float transitionOutOffset;
    }
}
