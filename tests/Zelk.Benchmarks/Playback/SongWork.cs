/*
 * Measures decoding and stretching apart, each for a minute of output made chunk by chunk. Decode
 * fills _cache once, so StretchOneMinute reads finished samples and its time contains no decoding.
 */
namespace Zelk.Benchmarks.Playback;

/// <summary>
/// What jobs do for a minute of a song: decoding should be 80 times faster than the song, stretching 40 times. That is
/// 750 ms and 1,500 ms.
/// </summary>
[MemoryDiagnoser]
public class SongWork
{
    private const int Chunks = 60 * TrackPlaybackSystem.OutputFrequency / TrackPlaybackSystem.ChunkSize;

    private readonly float[] _output = new float[TrackPlaybackSystem.FloatsPerChunk];
    /// <summary>
    /// At speed 1.5 stretching reads as far as 1.5 times Chunks, which twice Chunks and four more
    /// cover.
    /// </summary>
    private readonly float[] _cache = new float[(Chunks * 2 + 4) * TrackPlaybackSystem.FloatsPerChunk];
    private readonly byte[] _file = File.ReadAllBytes(Jukebox.Songs[0]);
    private SongView _song;

    [GlobalSetup]
    public void Decode()
    {
        using var decoder = new VorbisDecoder([.. _file]);
        decoder.Read(_cache);
        _song = new SongView(_cache, [.. Enumerable.Range(0, Chunks * 2 + 4)]);
        StretchApi.InitStretchApi(16, StretchApi.WindowSize, StretchApi.IntervalSize);
    }

    [Benchmark]
    public void DecodeOneMinute()
    {
        using var decoder = new VorbisDecoder([.. _file]);
        for (var i = 0; i < Chunks; i++) decoder.Read(_output);
    }

    [Benchmark]
    [Arguments(0.75)]
    [Arguments(1.5)]
    public void StretchOneMinute(double speed)
    {
        // The output stays one chunk while the input follows the speed: three quarters of a chunk
        // at 0.75, one and a half at 1.5.
        var frames = (int)(TrackPlaybackSystem.ChunkSize * speed);
        for (var i = 0; i < Chunks; i++) StretchApi.StretchAudio(_song, 0, i * frames, frames, _output, 1f, 1f);
    }
}
