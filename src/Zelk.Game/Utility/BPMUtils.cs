namespace ZelkUtility;

public static class BPMUtils
{
    /// <summary>Seconds a beat; 0 when there is no tempo.</summary>
    public static double BPMToBeatLength(double bpm) => bpm > 0 ? 60 / bpm : 0;

    /// <summary>Beats a minute; 0 when beats have no length.</summary>
    public static double BeatLengthToBPM(double beatLength) => beatLength > 0 ? 60 / beatLength : 0;
}
