namespace Zelk.Chart;

/// <summary>A named place in a clip.</summary>
public struct CuePoint(string name, double time)
{
    public string name = name;

    /// <summary>Seconds from the start of the clip.</summary>
    public double time = time;

    public static int Sort(CuePoint a, CuePoint b) => a.time.CompareTo(b.time);
}
