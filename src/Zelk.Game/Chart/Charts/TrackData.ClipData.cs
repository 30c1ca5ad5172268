namespace Zelk.Chart;

public partial class TrackData
{
    /// <summary>Bars of one of the chart's clips, which play where the placement before them ends.</summary>
    public struct ClipData
    {
        private const float SameValue = 0.001f;

        public int clipIndex;

        /// <summary>May be negative: bars before the clip's beginning.</summary>
        public int startBar;

        /// <summary>The first bar that does not play any more.</summary>
        public int endBar;

        // Values and offsets are seconds: how long the fade lasts, and how far it is moved from its border.
        public ClipTransition transitionIn;
        public float transitionInValue;
        public float transitionInOffset;
        public ClipTransition transitionOut;
        public float transitionOutValue;
        public float transitionOutOffset;

        /// <summary>The fade-in in seconds from the start.</summary>
        public readonly FloatRange GetTransitionIn() =>
            GetTransition(transitionInOffset, transitionInValue, transitionIn == ClipTransition.FadeOutsideBorder);

        /// <summary>The fade-out in seconds from the end.</summary>
        public readonly FloatRange GetTransitionOut() =>
            GetTransition(transitionOutOffset, transitionOutValue, transitionOut == ClipTransition.FadeInsideBorder);

        public static bool ClipDataMatches(ClipData a, ClipData b) =>
            a.clipIndex == b.clipIndex && a.startBar == b.startBar && a.endBar == b.endBar &&
            a.transitionIn == b.transitionIn && a.transitionOut == b.transitionOut &&
            a.transitionInValue.IsAbout(b.transitionInValue, SameValue) &&
            a.transitionInOffset.IsAbout(b.transitionInOffset, SameValue) &&
            a.transitionOutValue.IsAbout(b.transitionOutValue, SameValue) &&
            a.transitionOutOffset.IsAbout(b.transitionOutOffset, SameValue);

        private static FloatRange GetTransition(float offset, float length, bool liesBefore)
        {
            var start = liesBefore ? offset - length : offset;
            return new FloatRange(start, start + length);
        }
    }
}
