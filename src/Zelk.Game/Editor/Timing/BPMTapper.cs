namespace Zelk.Editor;

/// <summary>
/// Finds the tempo of a song from the player's taps. All taps count until the player begins anew: the longer they tap along,
/// the less a late one matters.
/// </summary>
public sealed class BPMTapper
{
    private readonly List<double> taps = [];
    private bool requiresRecalculation;
    private double averageBeatLength;

    /// <summary>In seconds; 0 until there are two taps.</summary>
    public double AverageBeatLength
    {
        get
        {
            AnalyzeData();
            return averageBeatLength;
        }
    }

    public double AverageBPM => BPMUtils.BeatLengthToBPM(AverageBeatLength);

    public double LastBeatLength => taps.Count < 2 ? 0 : taps[^1] - taps[^2];

    public double LastTapBPM => BPMUtils.BeatLengthToBPM(LastBeatLength);

    /// <param name="time">In seconds, by any clock that only runs forward.</param>
    public void Tap(double time)
    {
        taps.Add(time);
        requiresRecalculation = true;
    }

    public void Clear()
    {
        taps.Clear();
        requiresRecalculation = true;
    }

    public void AnalyzeData()
    {
        if (!Utils.UpdateValue(ref requiresRecalculation, false)) return;
        averageBeatLength = taps.Count < 2 ? 0 : (taps[^1] - taps[0]) / (taps.Count - 1);
    }
}
