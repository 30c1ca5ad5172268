namespace Brenko.Engine;

/// <summary>A number that is drawn anew each time, between two others.</summary>
public struct MinMax(float min, float max)
{
    public float min = min;
    public float max = max;

    public static implicit operator MinMax(float value) => new(value, value);
}
