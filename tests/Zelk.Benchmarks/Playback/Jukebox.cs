/*
 * Drives the playback system by hand for the benchmarks of music. Play starts a handle and keeps
 * it in _handles, Seek moves those that are kept and then runs frames until they are ready, and
 * Stop releases one. The constructor resets the static state before it makes its system.
 */
namespace Zelk.Benchmarks.Playback;

/// <summary>The music engine with the game's own songs, without a window.</summary>
public sealed class Jukebox
{
    /// <summary>
    /// Sorted, because the file system promises no order and a number should mean the same song in
    /// each run.
    /// </summary>
    public static readonly string[] Songs = [.. Directory.GetFiles(Paths.Content, "*.ogg").Order()];

    private readonly TrackPlaybackSystem _system;
    private readonly List<TrackPlaybackHandle> _handles = [];

    public Jukebox()
    {
        StaticState.ResetAll();
        MainThread.Claim();
        _system = new TrackPlaybackSystem();
        _system.InitSettings(DataAsset.Create<TrackPlaybackSystemSettings>());
    }

    public TrackPlaybackHandle Play(int song)
    {
        // The number wraps round: with five songs, 7 plays the one at index 2.
        var clip = new AudioClipAssetReference { m_guid = Path.GetFileNameWithoutExtension(Songs[song % Songs.Length]) };
        var handle = _system.CreatePlaybackHandle((range, samples) => samples.Add(
            new() { clip = clip, volume = FloatRange.One, sampleRange = range }));
        handle.StartPlayingMusic();
        _handles.Add(handle);
        return handle;
    }

    public void Stop(TrackPlaybackHandle handle)
    {
        _system.ReleasePlaybackHandle(handle);
        // Forgotten here, so that a later Seek does not reach a released handle.
        _handles.Remove(handle);
    }

    public void Seek(double seconds)
    {
        foreach (var handle in _handles) handle.SetMusicPlaybackTime(seconds);
        RunUntilReady();
    }

    /// <summary>Half a second of frames, which no sound device follows.</summary>
    public void RunUntilReady()
    {
        for (var i = 0; i < 100; i++)
        {
            FrameLoop.RunFrame();
            Thread.Sleep(5);
        }
        _system.CompleteOutput();
    }
}
