namespace Composer;

/// <summary>A value that moves over time in straight lines; rests at its first and last point outside them.</summary>
public sealed class Lane(double value)
{
    private readonly List<(double Time, double Value)> _points = [];
    private int _last;

    public bool Moves => _points.Count > 0;

    public void Add(double time, double target) => _points.Add((time, target));

    public double At(double time)
    {
        if (_points.Count == 0)
            return value;
        if (_last > 0 && _points[_last].Time > time)
            _last = 0;
        while (_last + 1 < _points.Count && _points[_last + 1].Time <= time)
            _last++;
        var a = _points[_last];
        if (time <= a.Time || _last + 1 == _points.Count)
            return time < a.Time ? value : a.Value;
        var b = _points[_last + 1];
        return a.Value + (b.Value - a.Value) * (time - a.Time) / (b.Time - a.Time);
    }
}
