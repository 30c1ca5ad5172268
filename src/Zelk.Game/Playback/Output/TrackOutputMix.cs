namespace GameSystems.TrackPlayback;

/// <summary>
/// Connects a playing handle to what is heard. It holds the two blocks of values that the main thread and the audio
/// thread share: what is wanted, and what has been played.
/// </summary>
public sealed partial class TrackOutputMix : IDisposable
{
    private static long _nextSubHash = 1;

    private DspInValues _inValues;
    private DspOutValues _outValues;
    private IAudioAttachment? _handle;

    /// <summary>Unique to this mix.</summary>
    public readonly long subHash = _nextSubHash++;

    public TrackPlaybackHandle? playbackHandle;

    public ref DspInValues InValues => ref _inValues;

    public ref DspOutValues OutValues => ref _outValues;

    /// <summary>Starts to play a handle from its desired time, and ends what it played before. Null only ends.</summary>
    public void SetupForHandle(TrackPlaybackHandle? handle)
    {
        if (playbackHandle == handle) return;
        _handle?.End();
        _handle = null;
        playbackHandle = handle;
        if (handle == null) return;

        var start = new DspTime((long)Math.Ceiling(handle.desiredTime * TrackPlaybackSystem.OutputFrequency), 0.0);
        handle.ResetDsp();
        _outValues.DspFrame = start;
        _inValues.Pitch = handle.Pitch;
        _handle = AudioOutput.Attach(new TrackOutput(this, handle.OutputStream, start, handle.HitEffectResample));
    }

    public void Dispose()
    {
        _handle?.End();
        _handle = null;
    }
}
