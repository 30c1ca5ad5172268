using Zelk.Services;
using Zelk.Tests.Audio;
using Zelk.Tests.Input;

namespace Zelk.Tests.Playback;

/// <summary>The music engine with songs of known samples, played without a device.</summary>
public sealed class MusicHost : IDisposable
{
    private readonly string _content = Paths.Content;

    public MusicHost(TrackPlaybackSystemSettings? settings = null)
    {
        Host = new TestHost();
        Paths.Content = Directory.CreateDirectory(Path.Combine(Host.DataFolder, "content")).FullName;
        System = new TrackPlaybackSystem();
        System.InitSettings(settings ?? DataAsset.Create<TrackPlaybackSystemSettings>());
    }

    public TestHost Host { get; }

    public TrackPlaybackSystem System { get; }

    /// <summary>Those of the game.</summary>
    public static TrackPlaybackSystemSettings LoadSettings()
    {
        using var host = new TestHost();
        return ContentStore.Load<TrackPlaybackSystemSettings>("settings", "TrackPlaybackSystem")!;
    }

    /// <summary>Says where there is one, in music that has only low tones.</summary>
    public static void AssertHasNoStep(IReadOnlyList<float> heard)
    {
        for (var i = 2; i < heard.Count; i++)
            Assert.True(Math.Abs(heard[i] - heard[i - 2]) < 0.02f,
                $"{heard[i - 2]} to {heard[i]} after {i / 2.0 / AudioOutput.SampleRate} s");
    }

    /// <summary>Writes a song into the content and gives back what its decoder makes of it.</summary>
    public (AudioClipAssetReference Reference, float[] Samples) AddSong(string guid, PcmAudio sound)
    {
        var file = TestSignals.ToOgg(sound);
        File.WriteAllBytes(Path.Combine(Paths.Content, guid + ".ogg"), file);
        using var decoder = AudioDecoder.Open(file);
        return (new AudioClipAssetReference { m_guid = guid }, PcmAudio.ReadAll(decoder).Samples);
    }

    /// <summary>A handle that plays a song from its start, at a speed that keeps the pitch.</summary>
    public TrackPlaybackHandle Play(AudioClipAssetReference song, double from, double speed = 1.0)
    {
        var handle = System.CreatePlaybackHandle((range, samples) => samples.Add(new TrackPlaybackHandle.FrameSample
        {
            clip = song,
            volume = FloatRange.One,
            sampleRange = new IntRange((int)Math.Round(range.min * speed), (int)Math.Round(range.max * speed)),
        }));
        handle.SetMusicPlaybackTime(from);
        handle.StartPlayingMusic();
        return handle;
    }

    /// <summary>Gives the player a place for settings, and the value of one.</summary>
    public IDeviceValue UseStoredValues(string key)
    {
        StoredValues.Shared = [];
        new PlayerServiceManager().InitServices([typeof(StoredValues)]);
        return PlayerServiceManager.Instance!.GetDeviceSpecificValue(key)!;
    }

    /// <summary>Steps frames, and lets the jobs of each end before the next.</summary>
    public void Step(int frames = 1, double seconds = 1.0 / 60.0)
    {
        for (var i = 0; i < frames; i++)
        {
            Host.Step(1, seconds);
            System.CompleteOutput();
        }
    }

    /// <summary>Lets the song be loaded and decoded while time stands still: a song's clock runs on without a device.</summary>
    public void WaitFor(AudioClipAssetReference song)
    {
        var clip = System.GetLoadedClipHandle(song)!;
        SpinWait.SpinUntil(() =>
        {
            Step(seconds: 0.0);
            return clip.State >= LoadedClipHandle.LoadState.Loaded;
        }, 60_000);
        Step(10, 0.0);
    }

    public void Dispose()
    {
        System.Shutdown();
        Paths.Content = _content;
        Host.Dispose();
    }
}
