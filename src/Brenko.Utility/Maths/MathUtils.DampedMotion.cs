namespace Brenko.Utility;

/// <summary>
/// Where something driven by an acceleration and slowed by friction is after any time, without stepping there:
/// the solution of dv/dt = acceleration + ln(friction) * v. Friction is what remains of a velocity after one unit of
/// time.
/// </summary>
public static partial class MathUtils
{
    public static float GetPositionOffsetForTime(float t, float friction, float acceleration, float currentVelocity) =>
        GetPositionOffsetForTime(t, friction, acceleration, currentVelocity, out _);

    public static float GetPositionOffsetForTime(
        float t, float friction, float acceleration, float currentVelocity, out float newVelocity)
    {
        var log = MathF.Log(friction);
        var kept = (float)Math.Pow(e, log * t);
        var b = -1 / log;
        newVelocity = kept * currentVelocity + b * acceleration * (1 - kept);
        return b * (b * acceleration) * (kept - 1) + b * acceleration * t + b * currentVelocity * (1 - kept);
    }

    /// <summary>Coasting without acceleration; <paramref name="frictionLog"/> is the positive rate of decay.</summary>
    public static float GetDampedDistanceTraveled(float t, float currentVelocity, float frictionLog) =>
        1 / frictionLog * currentVelocity * (1 - (float)Math.Pow(e, -t * frictionLog));

    public static float GetTerminalVelocity(float friction, float acceleration) =>
        -1 / MathF.Log(friction) * acceleration;

    public static float GetFriction(float terminalVelocity, float acceleration) =>
        MathF.Exp(-1 / (terminalVelocity / acceleration));

    public static float GetAcceleration(float terminalVelocity, float friction) =>
        terminalVelocity / (-1 / MathF.Log(friction));
}
