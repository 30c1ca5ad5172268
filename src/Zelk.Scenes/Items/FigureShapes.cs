using static Zelk.Scenes.ShapeBuilder;

namespace Zelk.Scenes;

/// <summary>
/// The bodies of the figures in the menus, and what they wear. They stand on their feet, one high, and look at the viewer.
/// </summary>
internal static class FigureShapes
{
    /// <summary>Where things that are worn on the head stand, on all figures.</summary>
    public const float Crown = 0.9f;

    private static readonly Color Shell = Shade(1f), Rim = Shade(1.25f, 0.1f), Dark = Shade(0.1f), Eye = Shade(1f, 1f);

    /// <summary>Round, with a wide face.</summary>
    public static Mesh Pip()
    {
        var b = new ShapeBuilder();
        Turn(b, 18, Shell, (0f, 0.05f), (0.03f, 0.15f), (0.12f, 0.23f), (0.25f, 0.24f), (0.36f, 0.17f), (0.42f, 0.1f));
        Turn(b, 18, Rim, (0.16f, 0.245f), (0.2f, 0.25f));
        Turn(b, 18, Shell, (0.4f, 0.12f), (0.46f, 0.24f), (0.55f, 0.31f), (0.66f, 0.33f), (0.77f, 0.28f), (0.86f, 0.16f), (0.9f, 0f));
        Patch(b, Dark, 0f, 52f, (0.5f, 0.295f), (0.56f, 0.33f), (0.66f, 0.345f), (0.76f, 0.305f));
        foreach (var side in new[] { -1f, 1f }) Patch(b, Eye, side * 20f, 8f, (0.57f, 0.35f), (0.6f, 0.36f), (0.68f, 0.36f), (0.71f, 0.345f));
        return b.Build("Pip");
    }

    /// <summary>All edges, on one point.</summary>
    public static Mesh Volt()
    {
        var b = new ShapeBuilder();
        Turn(b, 4, Shell, (0f, 0.01f), (0.3f, 0.27f), (0.42f, 0.09f));
        Turn(b, 6, Shell, (0.42f, 0.07f), (0.56f, 0.3f), (0.76f, 0.26f), (0.9f, 0.05f), (0.9f, 0f));
        Patch(b, Dark, 0f, 58f, (0.57f, 0.325f), (0.73f, 0.29f));
        // Half shut.
        b.Face(Eye, At(-34f, 0.61f, 0.34f), At(-34f, 0.71f, 0.325f), At(-8f, 0.62f, 0.345f), At(-16f, 0.59f, 0.345f));
        b.Face(Eye, At(16f, 0.59f, 0.345f), At(8f, 0.62f, 0.345f), At(34f, 0.71f, 0.325f), At(34f, 0.61f, 0.34f));
        return b.Build("Volt");
    }

    /// <summary>Nearly all head, with one eye.</summary>
    public static Mesh Dot()
    {
        var b = new ShapeBuilder();
        foreach (var side in new[] { -1f, 1f }) Patch(b, Dark, side * 40f, 16f, (0f, 0.26f), (0.1f, 0.24f));
        Turn(b, 20, Shell, (0.06f, 0.14f), (0.14f, 0.28f), (0.3f, 0.39f), (0.5f, 0.42f), (0.68f, 0.36f), (0.82f, 0.21f), (0.9f, 0f));
        Turn(b, 20, Rim, (0.24f, 0.375f), (0.28f, 0.395f));
        Patch(b, Dark, 0f, 30f, (0.4f, 0.425f), (0.5f, 0.44f), (0.62f, 0.415f), (0.68f, 0.385f));
        Patch(b, Eye, 0f, 12f, (0.46f, 0.455f), (0.52f, 0.46f), (0.6f, 0.445f));
        return b.Build("Dot");
    }

    public static Mesh Peaks()
    {
        const int peaks = 7;
        var b = new ShapeBuilder();
        Turn(b, peaks * 2, Shade(0.7f), (-0.02f, 0.17f), (0.05f, 0.18f));
        for (var i = 0; i < peaks; i++)
        {
            var (from, step) = (360f * (i - 0.5f) / peaks, 360f / peaks);
            b.Face(Shade(1.2f, 0.25f), At(from, 0.05f, 0.18f), At(from + step / 2f, 0.17f, 0.2f), At(from + step, 0.05f, 0.18f));
        }
        return b.Build("Crown");
    }

    public static Mesh Halo()
    {
        var b = new ShapeBuilder();
        // The far half first: nothing else hides it.
        Turn(b, 24, Shade(0.9f, 0.4f), (0.12f, 0.15f), (0.1f, 0.2f));
        Turn(b, 24, Shade(1.2f, 0.5f), (0.08f, 0.2f), (0.1f, 0.23f), (0.13f, 0.2f));
        return b.Build("Halo");
    }

    public static Mesh Antenna()
    {
        var b = new ShapeBuilder();
        Turn(b, 6, Shell, (-0.03f, 0.05f), (0f, 0.018f), (0.17f, 0.014f));
        Turn(b, 8, Shade(1.2f, 0.7f), (0.15f, 0.01f), (0.17f, 0.045f), (0.2f, 0.06f), (0.24f, 0.04f), (0.26f, 0f));
        return b.Build("Antenna");
    }

    /// <summary>A stem with two leaves, one a little higher than the other.</summary>
    public static Mesh Sprout()
    {
        var b = new ShapeBuilder();
        Turn(b, 6, Shade(0.7f), (-0.03f, 0.03f), (0.02f, 0.016f), (0.15f, 0.012f));
        foreach (var (side, lift) in new[] { (-1f, 0f), (1f, 0.03f) })
        {
            Vector3 foot = new(0f, 0.14f, 0f), tip = new(side * 0.23f, 0.27f + lift, -0.01f), middle = new(side * 0.12f, 0.22f + lift, -0.03f);
            Vector3 upper = new(side * 0.07f, 0.29f + lift, 0f), lower = new(side * 0.15f, 0.15f + lift, 0f);
            // Both leaves face the viewer.
            if (side < 0f) (foot, tip) = (tip, foot);
            b.Face(Shade(1f, 0.15f), foot, upper, tip, middle).Face(Shade(1.25f, 0.3f), foot, middle, tip, lower);
        }
        return b.Build("Sprout");
    }

    /// <summary>Turns a line of heights and distances round the middle.</summary>
    private static void Turn(ShapeBuilder b, int sides, Color shade, params ReadOnlySpan<(float Height, float Radius)> line)
    {
        for (var i = 0; i < sides; i++) Strip(b, shade, 360f * (i - 0.5f) / sides, 360f * (i + 0.5f) / sides, line);
    }

    /// <summary>A part of such a body, in degrees to both sides of a place on it.</summary>
    private static void Patch(ShapeBuilder b, Color shade, float middle, float half, params ReadOnlySpan<(float Height, float Radius)> line)
    {
        const int pieces = 4;
        for (var i = 0; i < pieces; i++)
            Strip(b, shade, middle + half * (2f * i / pieces - 1f), middle + half * (2f * (i + 1) / pieces - 1f), line);
    }

    private static void Strip(ShapeBuilder b, Color shade, float from, float to, ReadOnlySpan<(float Height, float Radius)> line)
    {
        for (var i = 1; i < line.Length; i++)
        {
            var (low, high) = (line[i - 1], line[i]);
            b.Face(shade, At(from, low.Height, low.Radius), At(from, high.Height, high.Radius),
                At(to, high.Height, high.Radius), At(to, low.Height, low.Radius));
        }
    }

    private static Vector3 At(float degrees, float height, float radius)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathUtils.DegreesToRadians);
        return new Vector3(sin * radius, height, -cos * radius);
    }
}
