namespace Zelk.Gameplay;

/// <summary>A wheel that is pushed by a motor and slowed by friction. Exact for any length of frame.</summary>
internal static class WheelMomentum
{
    private const float LooksAhead = 0.1f;

    /// <summary>Answers the movement of a frame and changes the velocity.</summary>
    /// <param name="friction">The part of the velocity that is left after a second.</param>
    /// <param name="push">Where the velocity goes to is this times the time in which friction works.</param>
    public static float Move(ref float velocity, float push, float friction, float dt)
    {
        var decay = MathF.Log(friction);
        var left = MathF.Exp(decay * dt);
        var target = -push / decay;
        var movement = dt * target + (target - velocity) * (1f - left) / decay;
        velocity = velocity * left + target * (1f - left);
        return movement;
    }

    /// <summary>How far the wheel goes by itself in the next moment.</summary>
    public static float GetCoast(float velocity, float friction)
    {
        var decay = MathF.Log(friction);
        return velocity * (MathF.Exp(decay * LooksAhead) - 1f) / decay;
    }

    /// <summary>
    /// The push with which the wheel just makes a turn in the time between two notes, if the usual one does not.
    /// </summary>
    public static float ReachInTime(
        float push, TrackTick landingTick, TrackTick previousTick, float friction, float angle)
    {
        var seconds = (landingTick - previousTick).ToSecondsFloat();
        if (seconds <= 0f) return push;
        var needed = 2f * MathF.Abs(angle) / seconds;
        var fastest = MathF.Abs(push) / -MathF.Log(friction);
        return needed > fastest && fastest > 0f ? push * needed / fastest : push;
    }
}
