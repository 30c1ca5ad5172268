namespace Zelk.Gameplay;

public static partial class TrackGameplayLogic
{
    /// <summary>The points for holding on so long; any time at all is worth one.</summary>
    public static int GetPointsForElapsedTicks(int ticks)
    {
        var points = MathUtils.DivideOrZero(ticks, GameplayVariables.Instance.ticksPerSustainPoint);
        return ticks >= 1 ? Math.Max(points, 1) : points;
    }

    public static int GetPointsForSustainedRange(TrackTickRange tickRange) =>
        GetPointsForElapsedTicks((int)(long)tickRange.Length);
}
