using System.Runtime;

namespace Brenko.Engine;

public static partial class AudioOutput
{
    /// <summary>A fifth of a second: slow machines collect several times as long as quick ones.</summary>
    private const int FramesInStore = SampleRate / 5;

    private static SdlAudioDevice? _device;
    private static string _failure = "";

    /// <summary>An output device came or went. The sound moves to the system's default one by itself.</summary>
    public static event Action? DevicesChanged;

    public static bool IsOpen => _device != null;

    /// <summary>Nobody hears anything, because there is no device for it.</summary>
    public static bool IsWithoutDevice => _device != null && (_device.IsSubstitute || _device.HasLostDevice);

    /// <summary>
    /// How often the device asked for sound more than a block too late since it was opened: each time the player may
    /// have heard a gap.
    /// </summary>
    public static int LateWakeUps => _device?.LateWakeUps ?? 0;

    /// <summary>
    /// Opens the system's default device. Without any, one that only keeps time takes its place, because the clock of
    /// every song hangs on it.
    /// </summary>
    public static void Open()
    {
        if (IsOpen) return;
        // The collector stops the audio thread too: it shall do its long work beside it.
        GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency;
        WarmUp();
        _device = new SdlAudioDevice(_graph);
        if (_failure == _device.Failure) return;
        _failure = _device.Failure;
        Log.Warning(_failure == "" ? "There is sound again." : $"There is no sound: {_failure}");
    }

    /// <summary>Lets all that sounds fade before the program ends, and waits until nothing is heard any more.</summary>
    public static void FadeOut()
    {
        const int Longest = 50, Milliseconds = 10;
        _graph.End();
        for (var i = 0; i < Longest && IsOpen && !IsWithoutDevice && !_graph.IsSilent; i++) Thread.Sleep(Milliseconds);
    }

    public static void Close()
    {
        if (LateWakeUps > 0 && _device is { IsSubstitute: false }) Log.Info($"The sound device asked too late {LateWakeUps} times: the machine was busy.");
        _device?.Dispose();
        _device = null;
    }

    /// <summary>
    /// Gives back all memory that nobody uses any more. That stops every thread for a moment, which is not heard. What is
    /// heard comes a little later for a moment, and the clock of songs jumps: nothing for a play.
    /// </summary>
    public static void CollectGarbage()
    {
        if (_device == null) Memory.GiveBack();
        else _device.RunAhead(FramesInStore, Memory.GiveBack);
    }

    /// <summary>For the device layer, and for whoever plays its part.</summary>
    public static void ReportDevicesChanged() => DevicesChanged?.Invoke();

    /// <summary>Runs all code of the audio thread once, so that nothing is compiled while the device waits.</summary>
    private static void WarmUp()
    {
        var graph = new AudioGraph();
        // Loud enough for the limiter to have work.
        var clip = new AudioClip("warm-up", new PcmAudio([.. Enumerable.Repeat(2f, BlockFrames)], 1, SampleRate));
        var voice = graph.FindFreeVoice()!;
        voice.Pitch = 1f;
        voice.Start(clip, 0, null, 0);
        var attachment = graph.Attach(new SilentNode());
        var block = new float[BlockFrames * Channels];
        graph.Render(block);
        attachment.End();
        graph.Render(block);
    }

    private sealed class SilentNode : IMixNode
    {
        public void Setup(int channels, int sampleRate) { }

        public void Mix(Span<float> planar, int frames) => planar.Clear();
    }
}
