namespace ZelkUtility;

/// <summary>Scores that grow the faster the longer something goes on.</summary>
public static class ScoreUtils
{
    public static float GetExponentialScoreForTimeUnclamped(float t, float acceleration) => t * t * acceleration * 0.5f;

    /// <summary>The growth speeds up until it reaches <paramref name="maxVel"/> and then keeps it.</summary>
    public static float GetExponentialScoreForTimeClamped(float t, float acceleration, float maxVel)
    {
        var speedingUp = maxVel / acceleration;
        return (t - speedingUp).Max(0) * maxVel
            + GetExponentialScoreForTimeUnclamped(t.Min(speedingUp), acceleration);
    }
}
