namespace Brenko.Engine;

/// <summary>
/// What is heard. The device calls for sound when it needs some; without a device, whoever calls
/// <see cref="Render"/> gets the same sound from the same code.
/// </summary>
public static partial class AudioOutput
{
    public const int SampleRate = 48_000;
    public const int Channels = 2;

    /// <summary>Ten milliseconds: what the device is given at a time.</summary>
    public const int BlockFrames = 480;

    private static AudioGraph _graph = new();
    private static float _listenerVolume = 1f;

    static AudioOutput() => StaticState.OnReset(static () =>
    {
        Close();
        _graph = new AudioGraph();
        _listenerVolume = 1f;
    });

    /// <summary>The factor of all sound effects. Attached nodes see to their own volume.</summary>
    public static float ListenerVolume
    {
        get => Volatile.Read(ref _listenerVolume);
        set => Volatile.Write(ref _listenerVolume, value);
    }

    /// <summary>Seconds of sound that were made since the start. It moves block by block.</summary>
    public static double Clock => _graph.FramesRendered / (double)SampleRate;

    /// <summary>Adds a node to what is heard, from the next block on. Main thread.</summary>
    public static IAudioAttachment Attach(IMixNode node) => _graph.Attach(node);

    /// <summary>Makes the next frames, left and right in turn. Only while no device is open.</summary>
    public static void Render(Span<float> interleaved) => _graph.Render(interleaved);

    internal static AudioVoice? FindFreeVoice() => _graph.FindFreeVoice();
}
