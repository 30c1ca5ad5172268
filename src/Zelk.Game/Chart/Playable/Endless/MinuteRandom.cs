namespace Zelk.Chart;

/// <summary>Random numbers that are the same for everybody who starts in the same minute, on every machine.</summary>
internal struct MinuteRandom
{
    private const int SecondsPerMinute = 60;
    private const uint Offset = 62;

    private uint _state;

    public MinuteRandom(ulong unixTime) => _state = Step(Hash((uint)(unixTime / SecondsPerMinute) + Offset));

    /// <summary>A number from 0 up to but not the total.</summary>
    public uint NextBelow(uint total)
    {
        var drawn = (uint)((ulong)_state * total >> 32);
        _state = Step(_state);
        return drawn;
    }

    private static uint Hash(uint x)
    {
        x = x ^ 61 ^ (x >> 16);
        x *= 9;
        x ^= x >> 4;
        x *= 0x27D4EB2D;
        return x ^ (x >> 15);
    }

    private static uint Step(uint x)
    {
        x ^= x << 13;
        x ^= x >> 17;
        return x ^ (x << 5);
    }
}
