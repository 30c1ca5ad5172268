namespace Zelk.Benchmarks.Playback;

/// <summary>
/// What the audio thread does for a block of 512 frames while three songs play. It has 10.7 ms for it; it should take
/// less than 0.2 ms and allocate nothing.
/// </summary>
[MemoryDiagnoser]
public class MusicBlocks
{
    private readonly float[] _block = new float[512 * AudioOutput.Channels];
    private readonly Jukebox _jukebox = new();

    [Params(1.0, 0.9)]
    public double Pitch { get; set; }

    [GlobalSetup]
    public void PlaySongs()
    {
        for (var song = 0; song < 3; song++) _jukebox.Play(song).Pitch = Pitch;
        _jukebox.RunUntilReady();
    }

    /// <summary>The songs stand at the end of what is ready for them, and are read again and again.</summary>
    [IterationSetup]
    public void StartOver() => _jukebox.Seek(30.0);

    [Benchmark(OperationsPerInvoke = 64)]
    public void Mix()
    {
        for (var i = 0; i < 64; i++) AudioOutput.Render(_block);
    }
}
