/*
 * Holds the one-shot sounds of each chunk frame and mixes them into the audio thread's output.
 * QueuePreloadedSample puts them into one ring shared by all chunk frames and stamps the frame's
 * slot last; AddPreloadedSamples reads a slot only while its stamp matches. No lock is taken here,
 * so queueing and clearing must not run at the same time.
 */
namespace GameSystems.TrackPlayback;

public sealed partial class TrackOutputStream
{
    /// <summary>One-shot sounds that the frames on their way may hold between them.</summary>
    public const int PreloadedOutputRingBufferCount = 256;

    private readonly PreloadedSamplesChunk[] _preloadedSampleChunkFrames = new PreloadedSamplesChunk[TotalCachedOutputChunks];
    private readonly PreloadedSampleOutput[] _preloadedSampleOutputBuffer =
        new PreloadedSampleOutput[PreloadedOutputRingBufferCount];
    /// <summary>
    /// Only grows, even over a clear. The remainder picks the entry, so a sound stays until 256
    /// more are queued or the ring is cleared.
    /// </summary>
    private long _nextPreloadedSampleRingBufferIndex;

    /// <summary>Which entries of the ring sound in a slot's chunk frame.</summary>
    private struct PreloadedSamplesChunk
    {
        public long globalFrame;
        public long firstPreloadedSample;
        public long samplesInChunk;
    }

    private struct PreloadedSampleOutput
    {
        /// <summary>The output frame at which the sound begins.</summary>
        public long globalStartSample;
        public AudioClip? clip;
        public float volume;
    }

    /// <summary>Sets the one-shot sounds of a chunk frame. An entry is complete before the slot speaks of it.</summary>
    public void QueuePreloadedSample(List<PreloadedSampleRange> samples, int chunkFrame)
    {
        ref var chunk = ref _preloadedSampleChunkFrames[chunkFrame % TotalCachedOutputChunks];
        // The stamp goes first, so that a reader arriving now skips the slot instead of taking
        // half-written values for the old frame.
        Volatile.Write(ref chunk.globalFrame, None);
        chunk.firstPreloadedSample = _nextPreloadedSampleRingBufferIndex;
        chunk.samplesInChunk = samples.Count;
        foreach (var sample in samples)
            _preloadedSampleOutputBuffer[_nextPreloadedSampleRingBufferIndex++ % PreloadedOutputRingBufferCount] =
                new PreloadedSampleOutput
                {
                    globalStartSample = sample.startSample,
                    clip = sample.clip,
                    volume = sample.volume,
                };
        Volatile.Write(ref chunk.globalFrame, chunkFrame);
    }

    /// <summary>Audio thread: adds what sounds from an output frame on, all of it within one chunk frame.</summary>
    internal void AddPreloadedSamples(long chunkFrame, long firstFrame, Span<Vector2> frames, float sfxVolume)
    {
        ref var chunk = ref _preloadedSampleChunkFrames[chunkFrame % TotalCachedOutputChunks];
        if (Volatile.Read(ref chunk.globalFrame) != chunkFrame) return;
        // With more than 256 the ring has gone round, and the same entries would be added twice.
        var count = Math.Min(chunk.samplesInChunk, PreloadedOutputRingBufferCount);
        for (var i = 0; i < count; i++)
        {
            ref var sample =
                ref _preloadedSampleOutputBuffer[(chunk.firstPreloadedSample + i) % PreloadedOutputRingBufferCount];
            if (sample.clip is { } clip) Add(clip, firstFrame - sample.globalStartSample, frames, sample.volume, sfxVolume);
        }
    }

    private static void Add(AudioClip clip, long from, Span<Vector2> frames, float volume, float sfxVolume)
    {
        // One channel goes to both sides; of more than two, the first two are heard.
        int channels = clip.Channels, right = channels > 1 ? 1 : 0;
        if (channels < 1) return;
        var samples = clip.Samples;
        var gain = volume * sfxVolume * clip.Unit;
        // A negative position means that the sound begins within the block. At -100, a clip of 50
        // frames fills frames 100 to 149 of 256. Once the clip is over, end equals first and
        // nothing is added.
        var first = (int)(-from).Clamp(0L, frames.Length);
        var end = (int)(clip.Frames - from).Clamp(first, frames.Length);
        for (var i = first; i < end; i++)
        {
            var at = (int)(from + i) * channels;
            frames[i] += new Vector2(samples[at], samples[at + right]) * gain;
        }
    }

    private void ClearPreloadedSamples()
    {
        // The constructor needs this too: a new array holds zeros, which would pass for chunk
        // frame 0.
        for (var slot = 0; slot < TotalCachedOutputChunks; slot++)
            Volatile.Write(ref _preloadedSampleChunkFrames[slot].globalFrame, None);
        Array.Clear(_preloadedSampleOutputBuffer);
    }
}
