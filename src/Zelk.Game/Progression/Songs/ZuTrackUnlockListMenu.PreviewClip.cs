/*
 * Loops a fixed stretch of a song through a playback handle that asks FillFrame for its samples.
 * Play creates the handle once and starts silent; DoFadeIn and DoFadeOut, called in each frame,
 * then move its volume. Release gives the handle back, and a later Play makes a new one.
 */
namespace Unlocks;

public sealed partial class ZuTrackUnlockListMenu
{
    /// <summary>Half a minute of a song, again and again. The end fades into what comes before the beginning.</summary>
    public sealed class PreviewClip
    {
        /// <summary>
        /// The loop is a whole number of chunks, so chunk-sized frames that start on a chunk end
        /// exactly at its end. The offset leaves room before the loop for the samples that are
        /// faded in.
        /// </summary>
        public const int LoopSamples = 351 * TrackPlaybackSystem.ChunkSize, FirstOffsetSamples = 175 * TrackPlaybackSystem.ChunkSize;
        public const double LoopTime = LoopSamples / (double)TrackPlaybackSystem.OutputFrequency;
        public const double FirstOffsetTime = FirstOffsetSamples / (double)TrackPlaybackSystem.OutputFrequency;

        /// <summary>
        /// The clip's own loudness, applied to the samples. It is kept apart from the handle's
        /// volume, so fades run from 0 to 1 for any clip.
        /// </summary>
        private float _volume = 1f;

        public AudioClipAssetReference? Clip { get; private set; }

        /// <summary>None before it first plays.</summary>
        public TrackPlaybackHandle? Handle { get; private set; }

        public void Play(AudioClipAssetReference? newClip, float newVolume)
        {
            Handle ??= TrackPlaybackSystem.Instance?.CreatePlaybackHandle(FillFrame);
            (Clip, _volume) = (newClip, newVolume);
            if (Handle == null) return;
            // Otherwise audio cached from the clip before could still be heard.
            Handle.ClearCachedAudio();
            Handle.Volume = 0f;
            Handle.SetIsMusicPlaying(true);
        }

        public void DoFadeOut(float linearChange)
        {
            if (!Handle.IsMusicPlaying()) return;
            Handle!.Volume = MathUtils.MoveTowards(Handle.Volume, 0f, linearChange);
            if (Handle.Volume > 0f) return;
            Handle.SetIsMusicPlaying(false);
            // With no clip set, the same song counts as new and can be played again.
            Clip = null;
        }

        public void DoFadeIn(float linearChange)
        {
            if (Handle == null) return;
            Handle.SetIsMusicPlaying(true);
            Handle.Volume = MathUtils.MoveTowards(Handle.Volume, 1f, linearChange);
        }

        public void Release()
        {
            if (Handle != null) TrackPlaybackSystem.Instance?.ReleasePlaybackHandle(Handle);
            (Handle, Clip) = (null, null);
        }

        /// <summary>The place in the song, in seconds.</summary>
        public double GetClipTime() => Handle.GetCurrentTime().Repeat(LoopTime) + FirstOffsetTime;

        /// <summary>
        /// Takes the endless playback position modulo the loop. For the last chunk, from is 350
        /// chunks: chunk 525 of the song fades out while chunk 174 fades in. That one ends at 175,
        /// just where the next frame begins with from = 0.
        /// </summary>
        public void FillFrame(IntRange playbackRange, List<TrackPlaybackHandle.FrameSample> samplesToOutput)
        {
            var (from, count) = (playbackRange.min.Repeat(LoopSamples), playbackRange.Length);
            var isLast = from + count >= LoopSamples;
            Add(FirstOffsetSamples + from, new FloatRange(_volume, isLast ? 0f : _volume));
            if (isLast) Add(FirstOffsetSamples - count, new FloatRange(0f, _volume));

            void Add(int start, FloatRange volume) => samplesToOutput.Add(
                new TrackPlaybackHandle.FrameSample { clip = Clip, volume = volume, sampleRange = IntRange.FromStartAndCount(start, count) });
        }
    }
}
