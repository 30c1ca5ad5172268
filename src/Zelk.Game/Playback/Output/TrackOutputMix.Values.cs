namespace GameSystems.TrackPlayback;

public sealed partial class TrackOutputMix
{
    /// <summary>What the main thread wants, written every frame.</summary>
    public struct DspInValues
    {
        /// <summary>Seconds by which the music is read ahead of the position that is reported.</summary>
        public double LatencyOffset;
        public double Pitch;
        public float MusicVolume;
        public float SfxVolume;

        /// <summary>Counts the hits that warp the music. Each does so from the next block on.</summary>
        public int Hits;

        /// <summary>In Hz: what is below the first is taken away, and what is above the second.</summary>
        public IntRange FilterRange;
    }

    /// <summary>What the audio thread has done, written after every block.</summary>
    public struct DspOutValues
    {
        /// <summary>The play position, without the latency.</summary>
        public DspTime DspFrame;

        /// <summary>When the play position is there, by the clock of the frame; 0 before the first block.</summary>
        public double ReachedAt;
        public double Pitch;

        /// <summary>One past the frame read last, with the latency.</summary>
        public long LastSampledFrame;

        /// <summary>Blocks so far for which the music came too late.</summary>
        public int UnreadyBlocks;
    }
}
