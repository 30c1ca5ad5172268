namespace GameSystems.TrackPlayback;

public sealed partial class TrackPlaybackHandle
{
    /// <summary>Something that sounds in a chunk of the output: a piece of a song, or a one-shot sound.</summary>
    public struct FrameSample
    {
        /// <summary>A one-shot sound, which is played whole.</summary>
        public AudioClip? preloadedClip;

        /// <summary>The song, when there is no one-shot sound.</summary>
        public AudioClipAssetReference? clip;

        /// <summary>Of a song the gain at the start and at the end of the chunk; a one-shot sound has their middle.</summary>
        public FloatRange volume;

        /// <summary>
        /// The frames of the song that fill the chunk; when they aren't as many as the chunk has, the song is stretched.
        /// Of a one-shot sound the first is the output frame at which it begins.
        /// </summary>
        public IntRange sampleRange;
    }
}
