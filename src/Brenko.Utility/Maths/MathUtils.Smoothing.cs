namespace Brenko.Utility;

/// <summary>Steps that a caller repeats every frame until a value has arrived where it should be.</summary>
public static partial class MathUtils
{
    /// <summary>
    /// Friction is tuned as what remains of a difference after a 60th of a second; this is what remains after a frame.
    /// </summary>
    public static float GetChangeAmountFromFriction(float friction, float deltaTime) =>
        (float)Math.Pow(friction, deltaTime * 60.0);

    /// <summary>
    /// Keeps a share of the difference (0 arrives at once, 1 stays) and lands exactly once it is small enough.
    /// </summary>
    public static float LerpUntilClose(float current, float desired, float changeAmount, float epsilon = DefaultEpsilon)
    {
        var next = desired + (current - desired) * changeAmount.Clamp01();
        return next.IsAbout(desired, epsilon) ? desired : next;
    }

    /// <inheritdoc cref="LerpUntilClose(float, float, float, float)"/>
    public static double LerpUntilClose(
        double current, double desired, double changeAmount, double epsilon = DefaultEpsilon)
    {
        var next = desired + (current - desired) * changeAmount.Clamp(0, 1);
        return next.IsAbout(desired, epsilon) ? desired : next;
    }

    /// <inheritdoc cref="LerpUntilClose(float, float, float, float)"/>
    public static Vector2 LerpUntilClose(
        Vector2 current, Vector2 desired, float changeAmount, float epsilon = DefaultEpsilon)
    {
        var next = desired + (current - desired) * changeAmount.Clamp01();
        return next.IsAbout(desired, epsilon) ? desired : next;
    }

    /// <inheritdoc cref="LerpUntilClose(float, float, float, float)"/>
    public static Vector3 LerpUntilClose(
        Vector3 current, Vector3 desired, float changeAmount, float epsilon = DefaultEpsilon)
    {
        var next = desired + (current - desired) * changeAmount.Clamp01();
        return next.IsAbout(desired, epsilon) ? desired : next;
    }

    /// <inheritdoc cref="LerpUntilClose(float, float, float, float)"/>
    public static Quaternion LerpUntilClose(
        Quaternion current, Quaternion desired, float changeAmount, float epsilon = DefaultEpsilon)
    {
        var next = Quaternion.Slerp(desired, current, changeAmount.Clamp01());
        return next.IsAbout(desired, epsilon) ? desired : next;
    }

    /// <summary>The step of this frame, whatever the time scale.</summary>
    public static float LerpUntilCloseWithFrictionUnscaledTime(float current, float desired, float friction) =>
        LerpUntilClose(current, desired, GetChangeAmountFromFriction(friction, Clock.UnscaledDelta));

    /// <inheritdoc cref="LerpUntilCloseWithFrictionUnscaledTime(float, float, float)"/>
    public static double LerpUntilCloseWithFrictionUnscaledTime(double current, double desired, double friction) =>
        LerpUntilClose(current, desired, Math.Pow(friction, Clock.UnscaledDelta * 60.0));

    /// <returns>Whether the value changed.</returns>
    public static bool UpdateUntilClose(
        ref float current, float desired, float changeAmount, float epsilon = DefaultEpsilon) =>
        Utils.UpdateValue(ref current, LerpUntilClose(current, desired, changeAmount, epsilon));

    /// <returns>Whether the value changed.</returns>
    public static bool UpdateUntilClose(
        ref double current, double desired, double changeAmount, double epsilon = DefaultEpsilon) =>
        Utils.UpdateValue(ref current, LerpUntilClose(current, desired, changeAmount, epsilon));

    /// <summary>A step that may be larger upward than downward.</summary>
    public static float MoveTowards(float current, float target, float maxDelta, float positiveScalar = 1)
    {
        var step = target > current ? maxDelta * positiveScalar : maxDelta;
        if (MathF.Abs(target - current) <= step)
            return target;
        return current + (target > current ? step : -step);
    }

    /// <summary>A step toward 1 or 0. A negative step down stands for one as large as the step up.</summary>
    public static float MoveUnilateralTowards(this float val, bool isOne, float maxUpDelta, float maxDownDelta = -1) =>
        MoveTowards(val, isOne.ToFloat(), isOne || maxDownDelta < 0 ? maxUpDelta : maxDownDelta);

    /// <returns>Whether the value changed.</returns>
    public static bool UpdateUnilateralTowards(ref float val, bool isOne, float maxDelta) =>
        Utils.UpdateValue(ref val, val.MoveUnilateralTowards(isOne, maxDelta));
}
