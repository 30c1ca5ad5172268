namespace GameSystems.TrackPlayback;

/// <summary>
/// Connects a playing handle to what is heard. It holds the two blocks of values that the main thread and the audio
/// thread share: what is wanted, and what has been played.
/// </summary>
public sealed partial class TrackOutputMix : IDisposable
{
    private DspInValues _inValues;
    private DspOutValues _outValues;
    private IAudioAttachment? _handle;

    public TrackPlaybackHandle? playbackHandle;

    public ref DspInValues InValues => ref _inValues;

    public ref DspOutValues OutValues => ref _outValues;

    /// <summary>Runs all code of the audio thread once, so that nothing is compiled while the device waits.</summary>
    internal static void WarmUp()
    {
        var stream = new TrackOutputStream();
        var jobs = default(JobHandle);
        stream.ClaimOutputFloatsForGlobalFrame(0);
        stream.FinaliseSampling(0, ref jobs);
        stream.QueuePreloadedSample([new(1f, 0, new AudioClip("warm-up", new PcmAudio([0f], 1, AudioOutput.SampleRate)))], 0);
        jobs.Complete();
        var mix = new TrackOutputMix { _inValues = new DspInValues { Pitch = 1.0 } };
        var output = new TrackOutput(mix, stream, default, new HitEffectResampleFrame[AudioOutput.BlockFrames]);
        output.Setup(AudioOutput.Channels, AudioOutput.SampleRate);
        mix._inValues.Hits++;
        output.Mix(new float[AudioOutput.BlockFrames * AudioOutput.Channels], AudioOutput.BlockFrames);
    }

    /// <summary>
    /// Starts to play a handle from its desired time, and ends what it played before. Null only ends. What is wanted is
    /// to be known before: the audio thread may ask at once.
    /// </summary>
    public void SetupForHandle(TrackPlaybackHandle? handle)
    {
        if (playbackHandle == handle) return;
        _handle?.End();
        _handle = null;
        playbackHandle = handle;
        if (handle == null) return;

        var start = new DspTime((long)Math.Ceiling(handle.desiredTime * TrackPlaybackSystem.OutputFrequency), 0.0);
        handle.ResetDsp();
        _outValues = new DspOutValues { DspFrame = start };
        _handle = AudioOutput.Attach(new TrackOutput(this, handle.OutputStream, start, handle.HitEffectResample));
    }

    public void Dispose()
    {
        _handle?.End();
        _handle = null;
    }
}
