namespace Brenko.Engine;

/// <summary>
/// Mixes one node into the sum. Where the node is cut off, its last samples die away, so that no step is heard.
/// </summary>
internal sealed class AudioAttachment(IMixNode node) : IAudioAttachment
{
    private const float TailDecay = 0.98f;
    private const float Inaudible = 1e-5f;

    private bool _ended, _isMixing;
    private float _lastLeft, _lastRight;

    public bool IsLive => !Volatile.Read(ref _ended);

    /// <summary>Ended, and its tail has died away.</summary>
    public bool IsSilent => !IsLive && MathF.Abs(_lastLeft) + MathF.Abs(_lastRight) < Inaudible;

    public void End()
    {
        Volatile.Write(ref _ended, true);
        // Either the audio thread sees the line above, or this thread sees that it is mixing.
        Interlocked.MemoryBarrier();
        var spin = new SpinWait();
        while (Volatile.Read(ref _isMixing)) spin.SpinOnce();
    }

    public void AddTo(Span<float> sum, Span<float> own, int frames)
    {
        Volatile.Write(ref _isMixing, true);
        Interlocked.MemoryBarrier();
        var isLive = IsLive;
        if (isLive) MixNode(sum, own, frames);
        Volatile.Write(ref _isMixing, false);
        if (!isLive) FadeTail(sum, frames);
    }

    private void MixNode(Span<float> sum, Span<float> own, int frames)
    {
        try
        {
            node.Mix(own, frames);
        }
        catch (Exception e)
        {
            Volatile.Write(ref _ended, true);
            Report(e);
            return;
        }
        for (var i = 0; i < own.Length; i++) sum[i] += own[i];
        _lastLeft = own[frames - 1];
        _lastRight = own[^1];
    }

    private void FadeTail(Span<float> sum, int frames)
    {
        if (IsSilent) return;
        for (var i = 0; i < frames; i++)
        {
            sum[i] += _lastLeft *= TailDecay;
            sum[frames + i] += _lastRight *= TailDecay;
        }
    }

    private static void Report(Exception e) => MainThread.Run(() => Log.Exception(e, "a sound"));
}
