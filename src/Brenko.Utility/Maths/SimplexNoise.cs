using System.Runtime.CompilerServices;

namespace Brenko.Utility;

/// <summary>
/// Smooth noise over the plane that repeats after a period: the tiling simplex noise that Gustavson and McEwan published
/// as psrdnoise.
/// </summary>
public static class SimplexNoise
{
    private const float Scale = 10.9f;
    private const float HashRange = 289f;
    private const float HashToAngle = 0.07482f;

    /// <summary>
    /// The noise at a place, about -1 to 1, and how it changes there. Many threads ask for it at once: while the runtime still counts
    /// how often a method is called, they would wait for each other.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static float Sample(Vector2 place, Vector2 period, out Vector2 gradient)
    {
        // The corners of the triangle around the place, on a grid that is skewed into squares.
        var skewed = new Vector2(place.X + place.Y * 0.5f, place.Y);
        var cell = new Vector2(skewed.X.Floor(), skewed.Y.Floor());
        var inCell = skewed - cell;
        var second = inCell.X >= inCell.Y ? Vector2.UnitX : Vector2.UnitY;

        gradient = Vector2.Zero;
        var noise = AddCorner(place, cell, period, ref gradient) +
            AddCorner(place, cell + second, period, ref gradient) +
            AddCorner(place, cell + Vector2.One, period, ref gradient);
        gradient *= Scale;
        return noise * Scale;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static float AddCorner(Vector2 place, Vector2 corner, Vector2 period, ref Vector2 gradient)
    {
        var position = new Vector2(corner.X - corner.Y * 0.5f, corner.Y);
        var direction = GetDirection(position, period);
        var offset = place - position;
        var weight = MathF.Max(0.8f - offset.LengthSquared(), 0f);
        var slope = Vector2.Dot(direction, offset);
        var weight3 = weight * weight * weight;
        gradient += weight3 * weight * direction - 8f * weight3 * slope * offset;
        return weight3 * weight * slope;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector2 GetDirection(Vector2 position, Vector2 period)
    {
        var x = period.X > 0f ? Wrap(position.X, period.X) : position.X;
        var y = period.Y > 0f ? Wrap(position.Y, period.Y) : position.Y;
        var hash = Wrap((x + 0.5f * y + 0.5f).Floor(), HashRange);
        hash = Wrap((hash * 51f + 2f) * hash + (y + 0.5f).Floor(), HashRange);
        hash = Wrap((hash * 34f + 10f) * hash, HashRange);
        var (sin, cos) = MathF.SinCos(hash * HashToAngle);
        return new Vector2(cos, sin);
    }

    private static float Wrap(float value, float length) => value - length * (value / length).Floor();
}
