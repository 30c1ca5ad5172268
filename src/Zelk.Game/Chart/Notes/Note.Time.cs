namespace Zelk.Chart;

public partial struct Note
{
    public const int TicksPerSecond = 100000;
    public const int TicksPerTenths = 10000;
    public const int TicksPerHundredths = 1000;
    public const int TicksPerMillisecond = 100;

    /// <summary>How many of the 100 ns units of a date make one tick.</summary>
    public const int TicksPerDateTick = 100;

    public static float TicksToSeconds(long ticks) => (float)TicksToSecondsDouble(ticks);

    public static double TicksToSecondsDouble(long ticks) => ticks / (double)TicksPerSecond;

    public static long SecondsToTicks(float seconds) => SecondsToTicksFromDouble(seconds);

    /// <summary>To the nearest tick, halves to the even one.</summary>
    public static long SecondsToTicksFromDouble(double seconds) => (seconds * TicksPerSecond).RoundToLong();
}
