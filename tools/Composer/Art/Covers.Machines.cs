/*
 * Paints three covers, each as a function that gives the colour of one point. Each starts with a
 * background and lays shapes over it from back to front: a signed distance, negative inside, goes
 * through Fill to become the weight of a Mix, while light is added instead. GlassCarousel hands
 * the point and the colour so far to Roundabout, Horse and Flakes, and IronGarden does so with
 * Flower. Randomness comes from fixed seeds, so a point gets the same colour each time.
 */
using System.Numerics;
using static Composer.Art.Brush;

namespace Composer.Art;

public static partial class Covers
{
    /// <summary>A mirror ball before a velvet curtain.</summary>
    private static Vector3 VelvetStatic(Vector2 p)
    {
        const float Radius = 0.56f;
        var center = new Vector2(0, 0.06f);
        var fold = 0.5f + 0.5f * MathF.Sin(p.X * 17 + 1.6f * MathF.Sin(p.Y * 1.4f + p.X * 3));
        var color = Mix(Hex(0x1C0630), Hex(0x7A1B6B), fold * fold * (0.55f + 0.3f * p.Y));
        // The spots that the ball throws on the curtain.
        var spots = new Vector2(MathF.Atan2(p.Y - center.Y, p.X - center.X) * 7, Vector2.Distance(p, center) * 7.5f);
        // The place within a cell of a grid laid by angle and distance, from -0.5 to 0.5, so cells
        // widen outwards. Seven cells a radian make 43.98 around, so the seam at the left hardly
        // shows.
        var spot = spots - new Vector2(MathF.Floor(spots.X), MathF.Floor(spots.Y)) - new Vector2(0.5f);
        var tone = Random(MathF.Floor(spots.X), MathF.Floor(spots.Y));
        color += Mix(Hex(0xFF7AD0), Hex(0x6AE0FF), tone)
            * (tone > 0.45f ? 0.4f * Fill(Box(spot, Vector2.Zero, new Vector2(0.17f, 0.12f)), 0.09f) : 0);
        color = Mix(color, Hex(0x120A1C), Line(p.X, 0.012f) * (p.Y > center.Y ? 1 : 0));

        var q = (p - center) / Radius;
        var edge = q.Length() - 1;
        color += Hex(0xFF9BE0) * 0.3f * Glow(edge, 0.16f);
        // Fill at the end reaches 0 at 0.006 outside the rim, so points beyond 0.01 can't be
        // touched by the ball.
        if (edge > 0.01f)
            return color;
        // Height of the ball's surface towards the viewer. Just outside the rim the difference is
        // negative, and its root would not be a number.
        var depth = MathF.Sqrt(Max(0, 1 - q.LengthSquared()));
        var latitude = MathF.Asin(Math.Clamp(q.Y, -1, 1)) * 11 / 1.57f;
        var row = MathF.Floor(latitude);
        // Fewer tiles towards the poles keep them about square: row 0 gets 44, while row 10 would
        // get 3 and is held at 4.
        var around = Max(4, MathF.Round(44 * MathF.Cos((row + 0.5f) * 1.57f / 11)));
        var longitude = (MathF.Atan2(q.X, depth) + 0.2f) * around / 6.283f;
        var column = MathF.Floor(longitude);
        // Distance from the middle of the tile, at most 0.5, so the dark joints begin at 0.42.
        var (x, y) = (Abs(longitude - column - 0.5f), Abs(latitude - row - 0.5f));
        var facet = Random(column + row * 13, row);
        var light = Max(0, Vector3.Dot(Vector3.Normalize(new Vector3(q.X, q.Y, depth)),
            Vector3.Normalize(new Vector3(-0.5f, 0.65f, 0.6f))));
        var mirror = Mix(Mix(Hex(0x2A1740), Hex(0xC9B8F0), facet * 0.8f), Hex(0xFFFFFF),
            MathF.Pow(light, 5) * (0.4f + facet));
        mirror = Mix(mirror, facet > 0.86f ? Hex(0x62E4FF) : facet < 0.12f ? Hex(0xFF5FB8) : mirror, 0.85f);
        mirror *= 0.25f + 0.95f * light;
        return Mix(color, Mix(mirror, Hex(0x100818), Max(Step(0.42f, 0.47f, x), Step(0.42f, 0.47f, y))),
            Fill(edge, 0.006f));
    }

    /// <summary>A roundabout in a ball of glass, while it snows.</summary>
    private static Vector3 GlassCarousel(Vector2 p)
    {
        const float Radius = 0.72f;
        var center = new Vector2(0, 0.12f);
        var color = Mix(Hex(0x1B2550), Hex(0x0A0E26), p.Length() * 0.8f);
        var globe = Vector2.Distance(p, center) - Radius;
        color += Hex(0x9FC4FF) * 0.22f * Glow(globe, 0.2f);
        if (globe < 0.01f)
        {
            var inside = Mix(Hex(0x5A78C8), Hex(0x1A2660), Step(-0.5f, 0.8f, p.Y));
            inside += Hex(0xFFD9A0) * 0.5f * Glow(Vector2.Distance(p, new Vector2(0, -0.08f)), 0.3f);
            inside = Roundabout(p, inside);
            var snow = -0.4f + 0.05f * MathF.Sin(p.X * 4 + 1) + (Clouds(p.X * 6, 2, 3) - 0.5f) * 0.05f;
            inside = Mix(inside, Mix(Hex(0xF4F8FF), Hex(0x9DB2E8), Step(-0.4f, -0.7f, p.Y)), Fill(p.Y - snow));
            // Later layers have smaller cells, 7, 11 and 15 to a unit, and so smaller and dimmer
            // flakes. The shift keeps their grids apart.
            for (var layer = 0; layer < 3; layer++)
                inside += Flakes(p + new Vector2(layer * 0.37f, 0), 7 + layer * 4) * (0.9f - layer * 0.2f);
            color = Mix(color, inside, Fill(globe));
        }
        // The glass: a bright rim and the reflection of a window.
        color += Hex(0xCFE2FF) * (0.8f * Line(globe + 0.012f, 0.012f) + 0.28f * (globe < 0 ? Glow(-globe, 0.05f) : 0));
        // An arc of a smaller circle. In the second Step the edges run backwards, so it rises from
        // 0 at the middle to 1 at x = -0.35 and keeps the shine on the left.
        var shine = Vector2.Distance(p, center + new Vector2(0.04f, -0.05f)) - 0.6f;
        color += Vector3.One * 0.35f * Line(shine, 0.045f, 0.02f) * Step(0.25f, 0.5f, p.Y - center.Y)
            * Step(0, -0.35f, p.X);
        // Max keeps only what lies inside both shapes: sides that spread from 0.5 at y = -0.55 to
        // 0.58 at -0.84, and the band between top and bottom.
        var foot = Max(Abs(p.X) - 0.5f - (-0.55f - p.Y) * 0.28f, Max(p.Y + 0.54f, -0.84f - p.Y));
        var wood = Mix(Hex(0x8A3B2A), Hex(0x32131A), Abs(p.X) * 1.5f) * (0.85f + 0.3f * Clouds(p.X * 2, p.Y * 40, 3));
        color = Mix(color, wood, Fill(foot));
        return Mix(color, Hex(0xE8B450), Fill(Box(p, new Vector2(0, -0.555f), new Vector2(0.5f, 0.016f))));
    }

    private static Vector3 Roundabout(Vector2 p, Vector3 color)
    {
        for (var i = -3; i <= 3; i++)
        {
            // The sine crowds the poles towards the sides, at 0.18, 0.33 and 0.41, as if they
            // stood on a circle. Odd ones carry a horse.
            var x = 0.42f * MathF.Sin(i * 0.45f);
            color = Mix(color, Hex(0xF0C060), Fill(Max(Abs(p.X - x) - 0.007f, Max(p.Y - 0.2f, -0.36f - p.Y))));
            if (i % 2 != 0)
                color = Horse(p - new Vector2(x, -0.09f + 0.05f * MathF.Sin(i * 2)), color, i > 0 ? Red : Blue);
        }
        var roof = Max(Abs(p.X) - (0.6f - p.Y) * 1.25f, 0.2f - p.Y);
        // Dividing by the distance to the tip at y = 0.6 makes the stripes meet there; the floor
        // of 0.05 avoids a division by zero.
        var stripe = MathF.Floor(p.X / Max(0.05f, 0.6f - p.Y) * 5.5f + 100) % 2 == 0;
        color = Mix(color, (stripe ? Hex(0xF8F0E4) : Hex(0xD8345C)) * (1 - 0.5f * Step(0, 0.5f, p.X)), Fill(roof));
        var hem = 0.2f - 0.035f * Abs(MathF.Sin(p.X * 22));
        color = Mix(color, Hex(0xF0C060), Fill(Max(Abs(p.X) - 0.5f, Max(p.Y - 0.215f, hem - p.Y))));
        color = Mix(color, Hex(0x7A2440), Fill(Box(p, new Vector2(0, -0.36f), new Vector2(0.5f, 0.035f))));
        color = Mix(color, Hex(0xFFD870), Fill(Vector2.Distance(p, new Vector2(0, 0.62f)) - 0.025f));
        for (var i = -6; i <= 6; i++)
            color += Hex(0xFFE0A0) * 0.7f * Glow(Vector2.Distance(p, new Vector2(i * 0.08f, 0.185f)) - 0.006f, 0.012f);
        return color;
    }

    private static Vector3 Horse(Vector2 p, Vector3 color, Vector3 coat)
    {
        // Min joins shapes into one outline. The squashed circle is the trunk, and the segments
        // add neck, head, two legs and tail, so a single Fill paints them without seams.
        var body = (p * new Vector2(1, 1.7f)).Length() - 0.075f;
        body = Min(body, Segment(p, new Vector2(0.055f, 0.01f), new Vector2(0.095f, 0.085f)) - 0.02f);
        body = Min(body, Segment(p, new Vector2(0.09f, 0.09f), new Vector2(0.135f, 0.065f)) - 0.015f);
        body = Min(body, Segment(p, new Vector2(0.05f, -0.02f), new Vector2(0.1f, -0.085f)) - 0.009f);
        body = Min(body, Segment(p, new Vector2(-0.05f, -0.02f), new Vector2(-0.085f, -0.095f)) - 0.009f);
        body = Min(body, Segment(p, new Vector2(-0.07f, 0.02f), new Vector2(-0.12f, -0.03f)) - 0.01f);
        return Mix(color, Mix(coat, Vector3.One, 0.55f), Fill(body));
    }

    private static Vector3 Flakes(Vector2 p, float count)
    {
        var cell = p * count;
        var (x, y) = (MathF.Floor(cell.X), MathF.Floor(cell.Y));
        // The middle stays between 0.25 and 0.75 of its cell and a flake reaches 0.15 at most, so
        // it never crosses into the next cell and one lookup is enough.
        var center = new Vector2(x + 0.25f + 0.5f * Random(x, y + 5), y + 0.25f + 0.5f * Random(x + 31, y));
        return Vector3.One * (Random(x, y + 77) > 0.45f ? Fill(Vector2.Distance(cell, center) - 0.09f, 0.06f) : 0);
    }

    /// <summary>Flowers of iron: cogwheels on stems of copper pipe.</summary>
    private static Vector3 IronGarden(Vector2 p)
    {
        var color = Mix(Hex(0x0E3A3C), Hex(0x05090F), Step(-0.6f, 1, p.Length()));
        color += Hex(0x2F8F80) * 0.5f * MathF.Pow(Clouds(p.X * 1.6f + 5, p.Y * 1.6f, 5), 3);
        var rays = MathF.Pow(0.5f + 0.5f * MathF.Sin(MathF.Atan2(p.Y - 1.3f, p.X + 0.3f) * 30), 3);
        color += Hex(0x7FE0C0) * 0.09f * rays * Step(-1, 1, p.Y);
        for (var i = 0; i < 13; i++)
        {
            // 0 for the farthest flower and 1 for the nearest, which is painted last. Heads sink
            // from about 0.72 to -0.43 while their size grows from 0.1 to 0.23.
            var near = i / 12f;
            var root = new Vector2((Random(i, 2) - 0.5f) * 2.3f, -1.1f);
            var head = new Vector2(root.X * 0.86f + (Random(i, 4) - 0.5f) * 0.3f,
                0.72f - 1.15f * near + (Random(i, 6) - 0.5f) * 0.25f);
            color = Flower(p, color, root, head, 0.1f + 0.13f * near, i, near);
        }
        return color;
    }

    private static Vector3 Flower(Vector2 p, Vector3 color, Vector2 root, Vector2 head, float size, int seed,
        float near)
    {
        var along = Math.Clamp((p.Y - root.Y) / (head.Y - root.Y), 0, 1);
        // The sway is at most 0.05, less than the smallest wheel, so the stem still ends behind
        // its head.
        var stem = root.X + (head.X - root.X) * along + 0.05f * MathF.Sin(along * 7 + seed);
        var copper = Mix(Hex(0x3A2A2C), Hex(0xC86A3A), near);
        var pipe = p.Y < head.Y ? Abs(p.X - stem) - 0.012f - 0.008f * near : 1;
        color = Mix(color, copper * (0.5f + 0.7f * Step(0.02f, -0.02f, p.X - stem)), Fill(pipe));
        var q = Turn(p - head, seed * 1.7f);
        var (distance, angle) = (q.Length() / size, MathF.Atan2(q.Y, q.X));
        var teeth = 8 + seed % 3 * 2;
        // In units of the wheel's size the rim lies at 0.86 between teeth and at 1 on them. A
        // whole number of teeth closes the pattern where the angle jumps.
        var wheel = distance - 0.86f - 0.14f * Step(-0.25f, 0.25f, MathF.Cos(angle * teeth));
        var holes = Min(1, Vector2.Distance(new Vector2(distance, 0), new Vector2(0.56f, 0)) - 0.17f);
        // Five openings between 0.39 and 0.73 from the middle; where the cosine falls below -0.55
        // a spoke is left.
        var isHole = MathF.Cos(angle * 5) > -0.55f && holes < 0;
        var petal = seed % 4 == 0 ? Red : seed % 4 == 2 ? Blue : Hex(0xE8A050);
        var metal = Mix(copper, petal, 0.25f + 0.4f * near) * (0.55f + 0.5f * MathF.Cos(angle - 2.2f + seed * 1.7f));
        metal = Mix(metal, Hex(0x0A1418), isHole ? 0.85f : 0);
        metal = Mix(metal, Hex(0xFFE0A0), Fill(distance - 0.2f, 0.02f));
        color = Mix(color, metal, Fill(wheel, 0.02f));
        return color + petal * 0.16f * near * Glow(Max(wheel, 0), 0.5f) * (wheel > 0 ? 1 : 0);
    }
}
