namespace Composer;

/// <summary>A value that moves over time in straight lines; rests at its first and last point outside them.</summary>
public sealed class Lane(double value)
{
    private readonly List<(double Time, double Value)> _points = [];
    private int _last;

    public bool Moves => _points.Count > 0;

    public void Add(double time, double target)
    {
        // What comes after a rest begins there at once, not in a slope from the rest.
        if (_points.Count > 0 && _points[^1].Time < time - 0.01 && _points[^1].Value == value)
            _points.Add((time - 0.004, value));
        _points.Add((time, target));
    }

    public void Rest(double time)
    {
        _points.Add((time - 0.001, _points[^1].Value));
        _points.Add((time, value));
    }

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
