namespace GameSystems.TrackPlayback;

/// <summary>
/// A song as it lies in the chunk cache. Before its start, after its end and where a chunk is missing it is silent.
/// </summary>
/// <param name="chunks">For each chunk of the song the one of the cache that holds it, or -1.</param>
public readonly struct SongView(float[] cache, int[] chunks)
{
    /// <summary>The frames from one on, as far as they lie in one chunk; how many there are if that is silence.</summary>
    public ReadOnlySpan<float> Read(long frame, int most, out int frames)
    {
        var chunk = frame / TrackPlaybackSystem.ChunkSize;
        if (frame < 0 || chunk >= chunks.Length)
        {
            frames = frame < 0 ? (int)Math.Min(-frame, most) : most;
            return default;
        }
        var offset = (int)(frame % TrackPlaybackSystem.ChunkSize);
        frames = Math.Min(most, TrackPlaybackSystem.ChunkSize - offset);
        var cached = chunks[chunk];
        if (cached < 0 || cached >= cache.Length / TrackPlaybackSystem.FloatsPerChunk) return default;
        return cache.AsSpan(
            cached * TrackPlaybackSystem.FloatsPerChunk + offset * TrackPlaybackSystem.ChannelCount,
            frames * TrackPlaybackSystem.ChannelCount);
    }

    /// <summary>Reads one channel into a buffer.</summary>
    public void ReadChannel(long frame, int channel, Span<float> into)
    {
        while (into.Length > 0)
        {
            var found = Read(frame, into.Length, out var frames);
            if (found.IsEmpty) into[..frames].Clear();
            for (var i = 0; 2 * i < found.Length; i++) into[i] = found[2 * i + channel];
            into = into[frames..];
            frame += frames;
        }
    }
}
