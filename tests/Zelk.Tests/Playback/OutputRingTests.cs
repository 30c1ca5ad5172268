/*
 * Checks three parts of playback on their own: the ring of output slots that jobs fill, the
 * reading of a song from cached chunks, and the spectrum transform. The ring test holds a job back
 * with a gate, so that its slot can be cleared and claimed again before it writes. The other two
 * feed known arrays and work out what must come back.
 */
namespace Zelk.Tests.Playback;

public sealed class OutputRingTests
{
    private sealed class Gate
    {
        public readonly ManualResetEventSlim Opened = new();
    }

    private struct Wait : IJob
    {
        public Gate Gate;

        public readonly void Run() => Gate.Opened.Wait();
    }

    [Fact]
    public void Jobs_that_come_too_late_write_nothing()
    {
        using var host = new TestHost();
        var stream = new TrackOutputStream();
        var gate = new Gate();
        var jobs = Jobs.Schedule(new Wait { Gate = gate });
        stream.ClaimOutputFloatsForGlobalFrame(3);
        // The finishing work is chained behind the waiting job through the ref handle, so it can't
        // write before the gate opens.
        stream.FinaliseSampling(3, ref jobs);
        stream.ClearData();
        // The next owner has claimed the same slot for the same frame.
        stream.ClaimOutputFloatsForGlobalFrame(3);
        gate.Opened.Set();
        jobs.Complete();
        Assert.True(stream.GetLoadedFloatsForChunk(3).IsEmpty);

        stream.FinaliseSampling(3, ref jobs);
        jobs.Complete();
        stream.ClaimOutputFloatsForGlobalFrame(3);
        Assert.False(stream.GetLoadedFloatsForChunk(3).IsEmpty);
        // A frame a whole ring later falls on the same slot, so claiming it drives frame 3 out.
        stream.ClaimOutputFloatsForGlobalFrame(3 + TrackOutputStream.TotalCachedOutputChunks);
        Assert.True(stream.GetLoadedFloatsForChunk(3).IsEmpty);
    }

    [Fact]
    public void A_song_is_silent_where_it_has_nothing()
    {
        var cache = new float[2 * TrackPlaybackSystem.FloatsPerChunk];
        Array.Fill(cache, 1f);
        var song = new SongView(cache, [1, -1, 0]);
        var read = new float[5 * TrackPlaybackSystem.ChunkSize];
        // Five chunks are read from one chunk before the song: nothing yet, cached chunk 1, -1 for
        // a chunk that isn't there, cached chunk 0, then past the end.
        song.ReadChannel(-TrackPlaybackSystem.ChunkSize, 1, read);
        Assert.Equal([0f, 1f, 0f, 1f, 0f], read.Chunk(TrackPlaybackSystem.ChunkSize).Select(static chunk => chunk.Distinct().Single()));
    }

    [Fact]
    public void The_spectrum_shows_each_frequency_in_its_place()
    {
        var samples = new float[512];
        for (var i = 0; i < 256; i++) (samples[2 * i], samples[2 * i + 1]) = (1f, MathF.Cos(2 * MathF.PI * 8 * i / 256));
        var fft = new NativeFft(256);
        fft.Transform(samples, 0);
        Assert.Equal(2f, fft.Spectrum[0], 1e-4f);
        Assert.All(fft.Spectrum[1..], static level => Assert.Equal(0f, level, 1e-4f));
        fft.Transform(samples, 1);
        // A cosine of strength 1 is split between bin 8 and its mirror, 256 - 8 = 248, while the
        // constant 1 above lands whole in bin 0 as 2.
        for (var i = 0; i < 256; i++) Assert.Equal(i is 8 or 248 ? 1f : 0f, fft.Spectrum[i], 1e-4f);
    }
}
