namespace GameSystems.TrackPlayback;

/// <summary>
/// One playing song, as its owner sees it. The owner turns its knobs at any time and answers what sounds when; it never
/// hands over a file to play.
/// </summary>
public sealed partial class TrackPlaybackHandle : IDisposable
{
    private const int FramesUntilNextUpdate = TrackPlaybackSystem.OutputFrequency / 20;

    private readonly TrackPlaybackSystem _system;
    private DspState _dspState;
    private TrackOutputMix? _trackOutputMix;
    private bool _isOutdated;

    internal TrackPlaybackHandle(
        TrackPlaybackSystem system, FillFrameCallback? onFillFrameCallback, TrackOutputStream outputStream)
    {
        _system = system;
        OnFillFrameCallback = onFillFrameCallback;
        OutputStream = outputStream;
    }

    /// <summary>Adds what sounds in a range of output frames; the list is empty.</summary>
    public delegate void FillFrameCallback(IntRange playbackRange, List<FrameSample> samplesToOutput);

    /// <summary>No filtering: both ends lie outside what can be heard.</summary>
    public static FloatRange DefaultFilterRange { get; } = new(10f, 22_000f);

    public FillFrameCallback? OnFillFrameCallback { get; private set; }

    /// <summary>The factor of its music and its one-shot sounds.</summary>
    public float Volume { get; set; } = 1f;

    /// <summary>How fast it plays, and how high: 1 is as recorded, 0 stands still, below 0 runs backwards.</summary>
    public double Pitch { get; set; } = 1.0;

    /// <summary>In Hz: what lies below the first is taken away, and what lies above the second.</summary>
    public FloatRange FilterRange { get; set; }

    /// <summary>Plays without regard to how long sound is on its way to the ear.</summary>
    public bool DisableLatency { get; set; }

    /// <summary>Blocks of sound since it began to play for which the music came too late.</summary>
    public int UnreadyBlocks => _trackOutputMix?.OutValues.UnreadyBlocks ?? 0;

    internal TrackOutputStream OutputStream { get; }

    internal bool IsActive { get; set; }

    /// <summary>Seconds: where playing starts, and the time while it doesn't play.</summary>
    internal double desiredTime;

    internal int Hits { get; private set; }

    internal TrackOutputMix? Mix => _trackOutputMix;

    internal HitEffectResampleFrame[] HitEffectResample => _system.HitEffectResample;

    /// <summary>The song clock, moved to this frame.</summary>
    public ref DspState GetDspState()
    {
        if (IsActive && _trackOutputMix != null)
            DspState.UpdateDsp(ref _dspState, Clock.Frame, Clock.UnscaledNow, _trackOutputMix.OutValues);
        return ref _dspState;
    }

    /// <summary>
    /// When the output makes a moment of the music, by <see cref="AudioOutput.Clock"/>: a sound that starts then is heard with
    /// it. Null while the music stands.
    /// </summary>
    public double? GetOutputTime(double musicTime)
    {
        if (_trackOutputMix is not { InValues: { Pitch: not 0.0 } values } mix) return null;
        var position = mix.OutValues.DspFrame.AsDouble / TrackPlaybackSystem.OutputFrequency;
        return AudioOutput.Clock + (musicTime - position) / values.Pitch - values.LatencyOffset;
    }

    /// <summary>The next report of the audio thread is taken as it is.</summary>
    public void ResetDsp() => _dspState = default;

    /// <summary>Warps the music for a moment, from what is heard next on. A jump leaves it behind.</summary>
    public void MakeHitEffect()
    {
        if (_trackOutputMix != null) _trackOutputMix.InValues.Hits = ++Hits;
    }

    /// <summary>
    /// Asks the owner again for all that is to come, after something about it has changed. What sounds at this moment goes
    /// on, so that there is no gap.
    /// </summary>
    public void ClearCachedAudio()
    {
        if (_trackOutputMix == null)
        {
            ClearQueues();
            OutputStream.ClearData();
            return;
        }
        _isOutdated = true;
    }

    /// <summary>Just before the owner is asked again: a frame may have passed since it wanted that, and a long one.</summary>
    internal void ForgetOutdatedFrames()
    {
        if (!_isOutdated) return;
        _isOutdated = false;
        var heard = _trackOutputMix!.OutValues.LastSampledFrame;
        // A warp still plays what is over.
        queuedFrames.RemoveOutsideOfRange(new IntRange(
            GetChunkFrame(heard - FramesUntilNextUpdate - HitEffectResample.Length), GetChunkFrame(heard + FramesUntilNextUpdate) + 1));
    }

    /// <summary>Stops what sounds. If the handle plays, it begins again at its desired time.</summary>
    public void ClearQueuedFrames()
    {
        if (_trackOutputMix == null) return;
        ResetDsp();
        ClearQueues();
        _system.ReturnOutputMix(_trackOutputMix);
        _trackOutputMix = null;
        // What was asked for may be on its way for another time.
        OutputStream.ClearData();
    }

    public void Dispose()
    {
        _trackOutputMix = null;
        OnFillFrameCallback = null;
    }

    private static int GetChunkFrame(long frame) => (int)(Math.Max(frame, 0) / TrackPlaybackSystem.ChunkSize);

    internal TrackOutputMix GetOrTakeMix() => _trackOutputMix ??= _system.TakeOutputMix();
}
