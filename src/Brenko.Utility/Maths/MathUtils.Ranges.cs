namespace Brenko.Utility;

public static partial class MathUtils
{
    public static float Clamp(this float val, FloatRange range) => val.Clamp(range.min, range.max);

    public static float LinearMapTo(float value, FloatRange range) => LerpClamped(range.min, range.max, value);

    /// <summary>Maps a value from one range onto another, clamped.</summary>
    public static float LinearMap(float value, FloatRange range, FloatRange toRange) =>
        LinearMap(value, range.min, range.max, toRange.min, toRange.max);

    /// <summary>The clamped place of a value in a range.</summary>
    public static float LinearMap(float value, FloatRange range) => UnlerpClamped(range.min, range.max, value);
}
