using System.Numerics;

namespace Composer.Art;

/// <summary>
/// What covers are painted with. A cover gives a colour for each point; x and y run from -1 to 1, up and right.
/// </summary>
public static class Brush
{
    public static Vector3 Hex(uint rgb)
    {
        var c = new Vector3(rgb >> 16 & 255, rgb >> 8 & 255, rgb & 255) / 255;
        return c * c;
    }

    public static Vector3 Mix(Vector3 a, Vector3 b, float t) => Vector3.Lerp(a, b, Math.Clamp(t, 0, 1));

    /// <summary>0 below the first edge, 1 above the second, soft between them.</summary>
    public static float Step(float from, float to, float x)
    {
        var t = Math.Clamp((x - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>1 inside a shape, by the distance from its edge, which is negative inside.</summary>
    public static float Fill(float distance, float soft = 0.003f) => 1 - Step(-soft, soft, distance);

    /// <summary>A line of a width along the edge of a shape.</summary>
    public static float Line(float distance, float width, float soft = 0.003f) => Fill(Abs(distance) - width / 2, soft);

    public static float Glow(float distance, float size) => MathF.Exp(-Max(distance, 0) / size);

    public static float Segment(Vector2 p, Vector2 a, Vector2 b)
    {
        var t = Math.Clamp(Vector2.Dot(p - a, b - a) / (b - a).LengthSquared(), 0, 1);
        return Vector2.Distance(p, a + (b - a) * t);
    }

    public static float Box(Vector2 p, Vector2 center, Vector2 half)
    {
        var d = Vector2.Abs(p - center) - half;
        return Vector2.Max(d, Vector2.Zero).Length() + Min(Max(d.X, d.Y), 0);
    }

    public static Vector2 Turn(Vector2 p, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new Vector2(p.X * cos - p.Y * sin, p.X * sin + p.Y * cos);
    }

    public static float Random(float x, float y = 0)
    {
        var h = (uint)(int)MathF.Floor(x) * 374761393u + (uint)(int)MathF.Floor(y) * 668265263u;
        h = (h ^ h >> 13) * 1274126177u;
        return ((h ^ h >> 16) & 0xFFFFFF) / (float)0x1000000;
    }

    /// <summary>Smooth hills between 0 and 1.</summary>
    public static float Clouds(float x, float y, int octaves = 4)
    {
        float sum = 0, size = 0.5f;
        for (var i = 0; i < octaves; i++, x *= 2.03f, y *= 2.03f, size /= 2)
        {
            float fx = x - MathF.Floor(x), fy = y - MathF.Floor(y);
            (fx, fy) = (fx * fx * (3 - 2 * fx), fy * fy * (3 - 2 * fy));
            var low = Random(x, y) + (Random(x + 1, y) - Random(x, y)) * fx;
            var high = Random(x, y + 1) + (Random(x + 1, y + 1) - Random(x, y + 1)) * fx;
            sum += (low + (high - low) * fy) * size;
        }
        return sum / (1 - MathF.Pow(0.5f, octaves));
    }
}
