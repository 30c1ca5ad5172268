namespace Zelk.Chart;

/// <summary>When each beat falls, in seconds. Between two beats time runs evenly, and so it does outside of them.</summary>
public sealed class BeatTimeCache
{
    private const int FewestBeats = 3;
    private const double ShortestTime = 3.0;

    /// <summary>In seconds. Light that flashes more than three times a second can bring on a seizure.</summary>
    private const double ShortestPulse = 0.33;

    private static readonly Func<double, double, int> CompareTimes = static (time, beat) => time.CompareTo(beat);

    public readonly List<double> beatTimes = [];

    public bool IsValid => beatTimes.Count >= 2;

    public double EndTime => beatTimes.GetLastElementOrDefault();

    public double LastBeatLength => IsValid ? beatTimes[^1] - beatTimes[^2] : 1.0;

    public void Clear() => beatTimes.Clear();

    public void Reset(double firstBeatTime)
    {
        beatTimes.Clear();
        beatTimes.Add(firstBeatTime);
    }

    /// <summary>Adds evenly spaced beats, the last of them exactly at the final time.</summary>
    public void AddBeats(int count, double finalTime)
    {
        if (count < 1) return;
        var start = EndTime;
        for (var i = 1; i < count; i++) beatTimes.Add(start + (finalTime - start) * i / count);
        beatTimes.Add(finalTime);
    }

    public void AddBeatOfLength(double length) => AddBeats(1, EndTime + length);

    /// <summary>Goes on at the last tempo until there are enough beats to convert with.</summary>
    public void Finalise()
    {
        var length = LastBeatLength;
        if (!(length > 0)) length = 1.0;
        while (beatTimes.Count < FewestBeats || EndTime < ShortestTime) beatTimes.Add(EndTime + length);
    }

    public IndexedPosition GetBeatAtTime(double seconds)
    {
        if (!IsValid) return default;
        var index = ClampToInterval(beatTimes.BinarySearchIterative(seconds, CompareTimes));
        return index + (seconds - beatTimes[index]) / (beatTimes[index + 1] - beatTimes[index]);
    }

    public double GetTimeAtBeat(IndexedPosition beat)
    {
        if (!IsValid) return 0;
        var index = ClampToInterval(beat.FloorToInt());
        return beatTimes[index] + (beatTimes[index + 1] - beatTimes[index]) * IndexedPosition.Delta(beat, index);
    }

    /// <summary>Light beats with the music; with every second beat, or every fourth, where the music is too fast for that.</summary>
    public double GetBeatsPerPulse(IndexedPosition beat)
    {
        var pulse = 1.0;
        if (!IsValid) return pulse;
        var index = ClampToInterval(beat.FloorToInt());
        for (var length = beatTimes[index + 1] - beatTimes[index]; length is > 0.0 and < ShortestPulse; length *= 2.0) pulse *= 2.0;
        return pulse;
    }

    private int ClampToInterval(int index) => index.Clamp(0, beatTimes.Count - 2);
}
