namespace Composer;

/// <summary>
/// The "name=value" words of a score line. Values that nobody read were misspelt: <see cref="Check"/> tells.
/// </summary>
public sealed class Settings
{
    private readonly Dictionary<string, string> _values = [];
    private readonly HashSet<string> _read = [];

    public void Set(string name, string value) => _values[name] = value;

    public void SetAll(Settings other)
    {
        foreach (var (name, value) in other._values)
            _values[name] = value;
    }

    public double this[string name, double fallback]
    {
        get
        {
            _read.Add(name);
            return _values.TryGetValue(name, out var text) ? double.Parse(text, CultureInfo.InvariantCulture)
                : fallback;
        }
    }

    public string this[string name, string fallback]
    {
        get
        {
            _read.Add(name);
            return _values.GetValueOrDefault(name, fallback);
        }
    }

    /// <summary>A level given in decibels, as a factor.</summary>
    public float Gain(string name, double fallback) => (float)Pow(10, this[name, fallback] / 20);

    public void Check(string owner)
    {
        var unknown = _values.Keys.Where(name => !_read.Contains(name)).ToList();
        if (unknown.Count > 0)
            throw new FormatException($"{owner} doesn't know: {string.Join(", ", unknown)}");
    }
}
