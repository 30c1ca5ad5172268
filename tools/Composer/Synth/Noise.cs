namespace Composer;

/// <summary>Repeatable chance: the same seed gives the same song.</summary>
public struct Noise(uint seed)
{
    private uint _state = seed * 2654435769u + 0x9E3779B9u | 1;

    /// <summary>-1 to 1.</summary>
    public double Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return _state * (2.0 / 4294967296.0) - 1;
    }

    public static uint Seed(string text)
    {
        var hash = 2166136261u;
        foreach (var c in text)
            hash = (hash ^ c) * 16777619u;
        return hash;
    }
}
