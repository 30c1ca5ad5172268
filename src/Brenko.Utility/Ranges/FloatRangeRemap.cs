namespace Brenko.Utility;

/// <summary>Maps a value from one range onto another; what lies outside lands on the ends.</summary>
public struct FloatRangeRemap(FloatRange fromRange, FloatRange toRange)
{
    public FloatRange fromRange = fromRange;
    public FloatRange toRange = toRange;

    public readonly float Remap(float value) =>
        MathUtils.LinearMap(value, fromRange.min, fromRange.max, toRange.min, toRange.max);
}
