namespace GameSystems.TrackPlayback;

/// <summary>
/// The song clock of one handle. The audio thread reports its position in steps of a block and not at even times; the
/// clock runs with real time and is drawn gently towards what was reported.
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

    /// <summary>Not set after a reset: the next report is then taken as it is.</summary>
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
        var smooth = dspState.isValid
            ? Smooth(dspState, dsp, dspState.smoothDSP + dspSharedValue.Pitch * (realTime - dspState.currentRealTime))
            : dsp;
        dspState = new DspState
        {
            currentUpdateFrame = updateFrame,
            currentDSP = dsp,
            smoothDSP = smooth,
            currentRealTime = realTime,
            isValid = true,
        };
    }

    private static double Smooth(in DspState last, double dsp, double smooth)
    {
        if (dsp.Equals(last.currentDSP)) return smooth;
        smooth = dsp + (smooth - dsp) * Math.Pow(Keep, (dsp - last.currentDSP) * CorrectionsPerSecond);
        return Math.Abs(dsp - smooth) > FurthestOff ? dsp : smooth;
    }
}
