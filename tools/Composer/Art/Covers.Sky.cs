/*
 * Paints two skies, each from the far background to the figure in front. TwoMoons calls Moon
 * twice, then replaces what is below the sea line with water that carries a path of light for each
 * moon, and sets a boat on top. SkylarkEngine lays clouds and coloured trails, then turns and
 * scales the point into the frame in which Bird layers its folds, with Triangle giving the
 * distance to their edges.
 */
using System.Numerics;
using static Composer.Art.Brush;

namespace Composer.Art;

public static partial class Covers
{
    /// <summary>Two moons, one tide.</summary>
    private static Vector3 TwoMoons(Vector2 p)
    {
        const float Sea = -0.38f;
        var color = Mix(Hex(0x3A2058), Hex(0x07081C), Step(Sea, 0.8f, p.Y)) + Stars(p, 24)
            + Stars(p + new Vector2(9, 4), 40) * 0.6f;
        color += Hex(0x8A50C0) * 0.3f * MathF.Pow(Clouds(p.X * 1.3f - p.Y, p.Y * 2 + p.X, 5), 3);
        color = Moon(p, color, new Vector2(-0.34f, 0.3f), 0.42f, Blue, 3);
        color = Moon(p, color, new Vector2(0.5f, 0.52f), 0.2f, Red, 8);
        if (p.Y < Sea)
        {
            var depth = Sea - p.Y;
            // Dividing by a term that grows with depth makes waves larger towards the viewer: the
            // X factor falls from 10 at the horizon to about 2.4 at a depth of 0.6.
            var wave = Clouds(p.X * 3 / (0.3f + depth * 1.6f), depth * 60 / (0.5f + depth * 2.4f), 4);
            color = Mix(Hex(0x1A1442), Hex(0x04040F), depth * 1.7f);
            // The offsets 0.34 and -0.5 repeat the moons' X positions with the sign turned, so a
            // moon and its path must move together.
            color += Path(p.X + 0.34f, 0.2f + depth * 0.25f, wave) * Mix(Blue, Vector3.One, 0.35f);
            color += Path(p.X - 0.5f, 0.09f + depth * 0.2f, wave) * Mix(Red, Vector3.One, 0.25f);
        }
        // Somebody has rowed out to see it.
        var boat = Max(Vector2.Distance(p, new Vector2(0.1f, -0.42f)) - 0.16f, p.Y + 0.525f);
        // Max with a negated distance cuts a circle out of the hull. The rower is joined only
        // afterwards, since the figure lies inside that circle and would be cut away with it.
        boat = Max(boat, -(Vector2.Distance(p, new Vector2(0.1f, -0.3f)) - 0.235f));
        boat = Min(boat, Segment(p, new Vector2(0.1f, -0.53f), new Vector2(0.105f, -0.46f)) - 0.014f);
        boat = Min(boat, Vector2.Distance(p, new Vector2(0.107f, -0.43f)) - 0.017f);
        return Mix(color, Hex(0x05040E), Fill(boat));

        static float Path(float x, float width, float wave) =>
            MathF.Exp(-x * x / (width * width)) * Step(0.47f, 0.72f, wave) * 0.95f;
    }

    private static Vector3 Moon(Vector2 p, Vector3 color, Vector2 center, float radius, Vector3 tint, int seed)
    {
        var q = (p - center) / radius;
        var edge = q.Length() - 1;
        color += tint * (0.38f * Glow(edge, 0.25f) + 0.1f * Glow(edge, 1));
        // The glow goes on outside the disc, so it is added before this return; the margin of 0.02
        // leaves room for the soft edge below.
        if (edge > 0.02f)
            return color;
        // The height of a ball's surface over this point. Just past the rim the difference falls
        // below 0, and Max keeps the root from becoming NaN.
        var depth = MathF.Sqrt(Max(0.02f, 1 - q.LengthSquared()));
        // Dividing by the height packs the ground closer near the rim, which makes the disc look
        // round.
        var ground = Clouds(q.X / (depth + 0.4f) * 2 + seed * 5, q.Y / (depth + 0.4f) * 2, 6);
        var light = Math.Clamp(q.X * -0.45f + q.Y * 0.4f + depth * 0.75f, 0, 1);
        for (var i = 0; i < 12; i++)
        {
            var crater = Vector2.Distance(q, new Vector2(Random(i, seed) - 0.5f, Random(i, seed + 1) - 0.5f) * 1.5f)
                - 0.04f - 0.13f * Random(i, seed + 2);
            light *= 1 - 0.2f * Fill(crater, 0.02f);
            light += 0.14f * Line(crater, 0.03f, 0.015f);
        }
        return Mix(color, Mix(tint, Vector3.One, 0.35f + 0.4f * ground) * light * (0.6f + 0.55f * ground),
            Fill(edge, 0.008f));
    }

    /// <summary>A bird of folded paper that climbs out of the clouds, and the lines that it draws.</summary>
    private static Vector3 SkylarkEngine(Vector2 p)
    {
        var color = Mix(Hex(0xFFC27A), Hex(0x2D6FC4), Step(-0.75f, 0.35f, p.Y));
        color = Mix(color, Hex(0x123A8C), Step(0.2f, 1.2f, p.Y));
        var sun = Vector2.Distance(p, new Vector2(-0.55f, -0.5f));
        color += Hex(0xFFE0A0) * (0.75f * Glow(sun - 0.16f, 0.16f) + 0.25f * Glow(sun, 0.6f));
        // Rings, as of an engine that hums.
        for (var i = 1; i < 9; i++)
            color += Vector3.One * 0.12f
                * Line(Vector2.Distance(p, new Vector2(0.24f, 0.24f)) - i * i * 0.022f - 0.2f, 0.007f);
        for (var i = 0; i < 4; i++)
        {
            var top = -0.42f - i * 0.16f + (Clouds(p.X * (1.6f + i * 0.4f) + i * 9, i, 5) - 0.5f) * 0.55f;
            var cloud = Mix(Hex(0xFFFFFF), Hex(0xF08A8A), Step(top, top - 0.5f, p.Y));
            color = Mix(color, Mix(cloud, Hex(0x7A5AB0), i * 0.16f), Fill(p.Y - top, 0.012f + 0.01f * i) * 0.94f);
        }
        for (var i = 0; i < 7; i++)
        {
            var off = (i - 3) * 0.035f;
            var along = Turn(p - new Vector2(0.2f, 0.2f), -0.72f);
            // The middle trail, i = 3, is straight; the others spread with the square of the way
            // back, so at X = -1 the outermost lies 0.105 + 0.18 = 0.285 off.
            var bend = along.Y - off - 0.1f * along.X * along.X * (i - 3) * 0.6f;
            color += (i % 2 == 0 ? Blue : Red) * 0.85f * Line(bend, 0.009f) * Step(0.02f, -0.2f, along.X)
                * Step(-1.7f, -0.3f, along.X);
        }
        // Dividing the point by 0.62 draws the bird at 0.62 of its size, and the same turn as
        // above keeps it in line with its trails.
        return Bird(Turn(p - new Vector2(0.24f, 0.24f), -0.72f) / 0.62f, color);
    }

    private static Vector3 Bird(Vector2 p, Vector3 color)
    {
        ReadOnlySpan<(Vector2 A, Vector2 B, Vector2 C, uint Tone)> folds =
        [
            (new(0.05f, 0.02f), new(-0.42f, 0.95f), new(-0.28f, 0.06f), 0x9CC8FF),
            (new(0.3f, 0.03f), new(-0.42f, 0.95f), new(0.05f, 0.02f), 0xEAF4FF),
            (new(0.05f, -0.02f), new(-0.5f, -0.8f), new(-0.28f, -0.06f), 0x2B5FB0),
            (new(0.3f, -0.03f), new(-0.5f, -0.8f), new(0.05f, -0.02f), 0x5C96E8),
            (new(-0.2f, 0.05f), new(-0.78f, 0.2f), new(-0.5f, 0), 0xFF8FA8),
            (new(-0.2f, -0.05f), new(-0.78f, -0.2f), new(-0.5f, 0), 0xD03A62),
            (new(0.56f, 0), new(-0.5f, 0), new(0.12f, 0.1f), 0xFFFFFF),
            (new(0.56f, 0), new(-0.5f, 0), new(0.12f, -0.1f), 0xA8C4E8),
            (new(0.7f, -0.01f), new(0.5f, 0.035f), new(0.5f, -0.035f), 0xFFB040),
        ];
        foreach (var (a, b, c, tone) in folds)
            color = Mix(color, Hex(tone), Fill(Triangle(p, a, b, c), 0.005f));
        return color;
    }

    private static float Triangle(Vector2 p, Vector2 a, Vector2 b, Vector2 c)
    {
        // Side is positive for corners that run counterclockwise, so this sign makes the inside
        // negative whichever way they run. With (0, 0), (1, 0) and (0, 1) the point (0.25, 0.25)
        // gives -0.25. Corners must differ, as each side's length is a divisor.
        var turn = Side(a, b, c) > 0 ? -1 : 1;
        return Max(turn * Side(a, b, p) / Vector2.Distance(a, b),
            Max(turn * Side(b, c, p) / Vector2.Distance(b, c), turn * Side(c, a, p) / Vector2.Distance(c, a)));

        static float Side(Vector2 from, Vector2 to, Vector2 p) =>
            (to.X - from.X) * (p.Y - from.Y) - (to.Y - from.Y) * (p.X - from.X);
    }
}
