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

    public AudioGraph()
    {
        for (var i = 0; i < _voices.Length; i++) _voices[i] = new AudioVoice();
    }

    public long FramesRendered => Volatile.Read(ref _framesRendered);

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
        while (interleaved.Length > 0)
        {
            var samples = Math.Min(interleaved.Length, _sum.Length);
            RenderBlock(interleaved[..samples], samples / AudioOutput.Channels);
            interleaved = interleaved[samples..];
        }
    }

    private void RenderBlock(Span<float> interleaved, int frames)
    {
        var sum = _sum.AsSpan(0, interleaved.Length);
        sum.Clear();
        foreach (var attachment in Volatile.Read(ref _attachments))
            attachment.AddTo(sum, _own.AsSpan(0, interleaved.Length), frames);
        foreach (var voice in _voices) voice.AddTo(sum, frames, _framesRendered);
        Interleave(sum[..frames], sum[frames..], interleaved);
        Volatile.Write(ref _framesRendered, _framesRendered + frames);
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
