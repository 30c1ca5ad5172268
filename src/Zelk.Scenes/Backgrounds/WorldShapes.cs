using static Zelk.Scenes.ShapeBuilder;

namespace Zelk.Scenes;

/// <summary>
/// What stands beside the track. Red of a corner is how much one sees of its body, green how brightly it glows.
/// </summary>
internal static class WorldShapes
{
    /// <summary>Of the sphere that most worlds are bent round.</summary>
    private const float Radius = 80f;
    private const float FloorHeight = 0.24f;

    public static readonly Color Body = Shade(1f), Glow = Shade(0f, 1f), Dim = Shade(0.6f, 0.25f);

    /// <summary>The ground falls away to the side.</summary>
    public static float GroundAt(float x) => -x * x / (2f * Radius);

    public static ShapeBuilder Box(this ShapeBuilder b, Vector3 center, Vector3 size, Color side, Color top)
    {
        Span<Vector3> c = stackalloc Vector3[8];
        for (var i = 0; i < 8; i++)
            c[i] = center + size * 0.5f * new Vector3((i & 1) * 2 - 1, (i >> 1 & 1) * 2 - 1, (i >> 2) * 2 - 1);
        return b.Face(side, c[0], c[2], c[3], c[1]).Face(side, c[5], c[7], c[6], c[4])
            .Face(side, c[4], c[6], c[2], c[0])
            .Face(side, c[1], c[3], c[7], c[5]).Face(top, c[2], c[6], c[7], c[3]).Face(side, c[0], c[1], c[5], c[4]);
    }

    /// <summary>A dark house with lit floors.</summary>
    public static ShapeBuilder Tower(this ShapeBuilder b, Random random, float x, float z, float width, float height)
    {
        var foot = GroundAt(x) - 1f;
        b.Box(new Vector3(x, foot + (height + 1f) / 2f, z), new Vector3(width, height + 1f, width), Body, Body);
        var (side, half) = (-MathF.Sign(x), width / 2f + 0.005f);
        for (var at = foot + 1.25f; at < foot + height + 0.8f; at += FloorHeight)
            for (var along = 0.14f - half; along < half - 0.1f; along += 0.19f)
            {
                if (random.NextSingle() < 0.28f)
                    b.Window(new Vector3(x + side * half, at, z + along), new Vector3(0f, 0f, 0.1f * side),
                        Glow * random.NextSingle());
                if (random.NextSingle() < 0.28f)
                    b.Window(new Vector3(x + along, at, z - half), new Vector3(0.1f, 0f, 0f),
                        Glow * random.NextSingle());
            }
        return b;
    }

    private static void Window(this ShapeBuilder b, Vector3 corner, Vector3 across, Color light)
    {
        var up = new Vector3(0f, 0.13f, 0f);
        b.Face(light with { a = 1f }, corner, corner + up, corner + up + across, corner + across);
    }

    /// <summary>A stone with a point above and below.</summary>
    public static ShapeBuilder Crystal(this ShapeBuilder b, Vector3 center, float width, float height, float turn,
        Color color, Color tip)
    {
        const int Sides = 5;
        Span<Vector3> rim = stackalloc Vector3[Sides];
        for (var i = 0; i < Sides; i++)
        {
            var (sin, cos) = MathF.SinCos(turn + i * MathF.Tau / Sides);
            rim[i] = center + new Vector3(cos * width, height * 0.12f * sin, sin * width);
        }
        for (var i = 0; i < Sides; i++)
        {
            var next = rim[(i + 1) % Sides];
            b.Face(i % 2 == 0 ? color : tip, rim[i], center + new Vector3(0f, height, 0f), next);
            b.Face(color, next, center - new Vector3(0f, height * 0.8f, 0f), rim[i]);
        }
        return b;
    }

    /// <summary>An upright ring that one flies through.</summary>
    public static ShapeBuilder Gate(this ShapeBuilder b, float radius, float thickness, int sides, float from = 0f,
        float to = 1f)
    {
        for (var i = 0; i < sides; i++)
        {
            var (a, c) = (from + (to - from) * i / sides, from + (to - from) * (i + 1) / sides);
            Vector3 inA = At(a, radius), inB = At(c, radius), outA = At(a, radius + thickness),
                outB = At(c, radius + thickness);
            var depth = new Vector3(0f, 0f, thickness);
            b.Face(Body, inA, outA, outB, inB);
            b.Face(Glow, inA + depth, inA, inB, inB + depth);
            b.Face(Body, outA, outA + depth, outB + depth, outB);
        }
        return b;

        static Vector3 At(float turn, float away)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            return new Vector3(sin * away, cos * away, 0f);
        }
    }
}
