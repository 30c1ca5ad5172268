using System.Runtime.CompilerServices;

namespace Brenko.Engine;

/// <summary>
/// Everything that sounds, summed block by block. The main thread adds to it, the audio thread renders it, and
/// neither waits for the other.
/// </summary>
internal sealed class AudioGraph
{
    private const int VoiceCount = 64;

    private readonly float[] _sum = new float[AudioOutput.BlockFrames * AudioOutput.Channels];
    private readonly float[] _own = new float[AudioOutput.BlockFrames * AudioOutput.Channels];
    private readonly AudioVoice[] _voices = new AudioVoice[VoiceCount];
    private AudioAttachment[] _attachments = [];
    private long _framesRendered;
    private SoftLimiter _limiter = new();
    private bool _isEnding;
    private float _volume = 1f;

    public AudioGraph()
    {
        for (var i = 0; i < _voices.Length; i++) _voices[i] = new AudioVoice();
    }

    public long FramesRendered => Volatile.Read(ref _framesRendered);

    /// <summary>After <see cref="End"/>, and for good.</summary>
    public bool IsSilent => Volatile.Read(ref _volume) <= 0f;

    /// <summary>Everything fades from the next block on.</summary>
    public void End() => Volatile.Write(ref _isEnding, true);

    public AudioAttachment Attach(IMixNode node)
    {
        node.Setup(AudioOutput.Channels, AudioOutput.SampleRate);
        var attachment = new AudioAttachment(node);
        Volatile.Write(ref _attachments, [.. _attachments.Where(static a => !a.IsSilent), attachment]);
        return attachment;
    }

    /// <summary>A voice that nobody uses; null when all sound.</summary>
    public AudioVoice? FindFreeVoice()
    {
        foreach (var voice in _voices)
            if (voice.IsFree) return voice;
        return null;
    }

    /// <summary>Renders the next frames, left and right in turn.</summary>
    public void Render(Span<float> interleaved)
    {
        while (interleaved.Length >= AudioOutput.Channels)
        {
            var frames = GetNextBlock(interleaved.Length / AudioOutput.Channels);
            var samples = frames * AudioOutput.Channels;
            RenderBlock(interleaved[..samples], frames);
            interleaved = interleaved[samples..];
        }
    }

    /// <summary>
    /// How many of so many frames to render first. What fades does so over one block, and clicks where that is short: instead
    /// of leaving a rest, all are about as long.
    /// </summary>
    public static int GetNextBlock(int frames)
    {
        var blocks = (frames + AudioOutput.BlockFrames - 1) / AudioOutput.BlockFrames;
        return blocks > 1 ? (frames + blocks - 1) / blocks : frames;
    }

    private void RenderBlock(Span<float> interleaved, int frames)
    {
        var sum = _sum.AsSpan(0, interleaved.Length);
        sum.Clear();
        foreach (var attachment in Volatile.Read(ref _attachments))
            attachment.AddTo(sum, _own.AsSpan(0, interleaved.Length), frames);
        foreach (var voice in _voices) voice.AddTo(sum, frames, _framesRendered);
        Interleave(sum[..frames], sum[frames..], interleaved);
        if (Volatile.Read(ref _isEnding)) Fade(interleaved);
        Volatile.Write(ref _framesRendered, _framesRendered + frames);
    }

    private void Fade(Span<float> interleaved)
    {
        const float Seconds = 0.25f, Step = 1f / (Seconds * AudioOutput.SampleRate * AudioOutput.Channels);
        var volume = _volume;
        foreach (ref var sample in interleaved)
        {
            sample *= volume;
            volume = MathF.Max(volume - Step, 0f);
        }
        Volatile.Write(ref _volume, volume);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Interleave(Span<float> left, Span<float> right, Span<float> interleaved)
    {
        var limiter = _limiter;
        for (var i = 0; i < left.Length; i++)
        {
            limiter.Run(ref left[i], ref right[i]);
            interleaved[2 * i] = left[i];
            interleaved[2 * i + 1] = right[i];
        }
        _limiter = limiter;
    }
}
