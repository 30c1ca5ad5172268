namespace GameSystems.TrackPlayback;

/// <summary>
/// The song clock of one handle. The audio thread reports its position in steps of a block, and not at even times; the
/// clock runs with real time and is drawn gently towards where the song must be by now.
/// </summary>
public struct DspState
{
    private const double Keep = 0.975;
    private const double CorrectionsPerSecond = 60.0;
    private const double FurthestOff = 0.03;

    /// <summary>The frame of the last update.</summary>
    public int currentUpdateFrame;

    /// <summary>Seconds: what was reported last.</summary>
    public double currentDSP;

    /// <summary>Seconds: the clock that everybody reads.</summary>
    public double smoothDSP;

    /// <summary>Real time at the last update.</summary>
    public double currentRealTime;

    /// <summary>Not set until the first report, which is taken as it is.</summary>
    public bool isValid;

    public readonly int CurrentChunkFrame => GetChunkFrameForDspTime(currentDSP);

    public static long GlobalDspSample(double seconds) =>
        new DspTime(seconds * TrackPlaybackSystem.OutputFrequency).Frame;

    public static int GetChunkFrameForDspTime(double seconds) =>
        (int)(GlobalDspSample(seconds) / TrackPlaybackSystem.ChunkSize);

    /// <summary>Moves the clock, at most once a frame.</summary>
    public static void UpdateDsp(
        ref DspState dspState, int updateFrame, double realTime, in TrackOutputMix.DspOutValues dspSharedValue)
    {
        if (dspState.currentUpdateFrame == updateFrame) return;
        var dsp = dspSharedValue.DspFrame.AsDouble / TrackPlaybackSystem.OutputFrequency;
        var now = dsp + dspSharedValue.Pitch * (realTime - dspSharedValue.ReachedAt);
        var smooth = now;
        if (dspState.isValid)
        {
            smooth = dspState.smoothDSP + dspSharedValue.Pitch * (realTime - dspState.currentRealTime);
            if (!dsp.Equals(dspState.currentDSP)) smooth = DrawTowards(now, smooth, Math.Abs(dsp - dspState.currentDSP));
        }
        dspState = new DspState
        {
            currentUpdateFrame = updateFrame,
            currentDSP = dsp,
            smoothDSP = smooth,
            currentRealTime = realTime,
            isValid = dspSharedValue.ReachedAt > 0.0,
        };
    }

    private static double DrawTowards(double now, double smooth, double played)
    {
        smooth = now + (smooth - now) * Math.Pow(Keep, played * CorrectionsPerSecond);
        return Math.Abs(now - smooth) > FurthestOff ? now : smooth;
    }
}
