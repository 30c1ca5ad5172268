/*
 * Computes night scenes one point at a time: a scene gets a position and returns the colour there.
 * Scenes paint from back to front, since a later Mix covers what came before while an addition
 * only brightens it. PaperLanterns and NeonHarbour first fold points below the shore up to their
 * mirror point, then paint the land once for both halves and tint the lower one at the end. Stars
 * serves TwoMoons as well.
 */
using System.Numerics;
using static Composer.Art.Brush;

namespace Composer.Art;

public static partial class Covers
{
    /// <summary>Lanterns that drift on a river at night, and their light in the water.</summary>
    private static Vector3 PaperLanterns(Vector2 p)
    {
        const float Shore = 0.18f;
        var isWater = p.Y < Shore;
        // Mirrors a point below the shore: 0.08 becomes 2 * 0.18 - 0.08 = 0.28, so at.Y is never
        // under Shore. The sideways ripple starts at a factor of 0.2 by the bank and grows with
        // depth.
        var at = isWater ? new Vector2(p.X + 0.018f * MathF.Sin(p.Y * 90 + Clouds(p.X * 5, p.Y * 20) * 9)
            * (Shore - p.Y + 0.2f), 2 * Shore - p.Y) : p;
        var color = Mix(Hex(0x35305E), Hex(0x0B0D26), Step(Shore, 1, at.Y)) + Stars(at, 26) * Step(0.35f, 0.8f, at.Y);
        for (var i = 0; i < 3; i++)
        {
            var hill = Shore + 0.24f - i * 0.07f + (Clouds(at.X * (1.2f + i * 0.9f) + i * 11, i + 3, 4) - 0.5f) * 0.28f;
            color = Mix(color, Mix(Hex(0x2B2750), Hex(0x0C0B22), i / 2f), Fill(at.Y - hill));
        }
        for (var i = 0; i < 15; i++)
        {
            var far = Random(i, 1);
            var size = 0.035f + 0.085f * (1 - far) * (1 - far);
            // The lowest centre is size + 0.06 above the shore, and the body reaches only 0.89 *
            // size down, so no lantern touches the water.
            var center = new Vector2(Random(i, 2) * 2.2f - 1.1f,
                Shore + 0.06f + size + (0.7f - size) * Random(i, 3) * (1 - far * 0.4f));
            color += Lantern(at, center, size, Random(i, 4));
        }
        return isWater ? color * new Vector3(0.42f, 0.45f, 0.62f) * (0.75f + 0.25f * Step(-1, Shore, p.Y)) : color;
    }

    private static Vector3 Lantern(Vector2 p, Vector2 center, float size, float tone)
    {
        var q = (p - center) / size;
        var paper = Mix(Hex(0xFF8A3C), Hex(0xFFC070), tone);
        // The half-width follows q.Y, from 0.46 at the bottom to 0.64 at the top, and taking off
        // 0.14 swells the box and rounds its corners.
        var body = Box(q, Vector2.Zero, new Vector2(0.55f + 0.12f * q.Y, 0.75f)) - 0.14f;
        var ribs = 0.86f + 0.14f * MathF.Cos(q.Y * 14);
        var flame = MathF.Exp(-(q + new Vector2(0, 0.35f)).LengthSquared() * 1.6f);
        // This is light to add, not a covering colour, so lanterns that overlap grow brighter and
        // their order doesn't matter.
        return paper * (Fill(body, 0.04f) * (0.55f + 0.7f * flame) * ribs + 0.2f * Glow(body, 0.9f));
    }

    /// <summary>A harbour at night, every lamp twice: once above and once in the water.</summary>
    private static Vector3 NeonHarbour(Vector2 p)
    {
        const float Shore = -0.12f;
        var isWater = p.Y < Shore;
        var at = isWater ? new Vector2(p.X + 0.02f * MathF.Sin(p.Y * 70 + 6 * Clouds(p.X * 3, p.Y * 14)),
            2 * Shore - p.Y) : p;
        var color = Mix(Hex(0xFF4FA0), Hex(0x2A1466), Step(Shore, 0.5f, at.Y));
        color = Mix(color, Hex(0x0A0724), Step(0.35f, 1.1f, at.Y)) + Stars(at, 22) * Step(0.4f, 0.9f, at.Y);
        var sun = Vector2.Distance(at, new Vector2(-0.25f, 0.25f)) - 0.4f;
        // Each stripe is 1/13 high. The first term is 0 in its middle and 0.5 at its edges; the
        // second grows with height, lifts the sum past 0.36 and so closes the gaps towards the top
        // of the sun.
        var slit = Step(0.3f, 0.36f,
            Abs((at.Y * 13 - MathF.Floor(at.Y * 13)) - 0.5f) + Step(-0.1f, 0.75f, at.Y) * 0.5f);
        color = Mix(color, Mix(Hex(0xFF2E88), Hex(0xFFD860), Step(-0.1f, 0.6f, at.Y)), Fill(sun) * slit)
            + Hex(0xFF4FA0) * 0.35f * Glow(sun, 0.2f);
        for (var row = 0; row < 2; row++)
            color = Houses(at, color, Shore, row);
        color = Crane(at, color, Shore);
        if (!isWater)
            return color;
        var depth = Step(Shore, -1, p.Y);
        color = Mix(color * new Vector3(0.55f, 0.6f, 0.85f), Hex(0x060418), depth * 0.75f);
        return color + Blue * 0.25f * MathF.Pow(Clouds(p.X * 4, p.Y * 46, 3), 5) * 6 * (1 - depth);
    }

    /// <summary>
    /// Cuts the X axis into houses of equal width and draws the height from the house number, so
    /// that points of one house agree on their roof. Above the roof it hands back the colour it was
    /// given, which lets rows be laid over each other.
    /// </summary>
    private static Vector3 Houses(Vector2 at, Vector3 color, float shore, int row)
    {
        var width = row == 0 ? 0.085f : 0.13f;
        var house = MathF.Floor((at.X + row * 0.05f) / width);
        var height = shore + (row == 0 ? 0.16f + 0.42f * Random(house, 9) * Step(-0.9f, 0.5f, at.X) : 0.05f + 0.24f
            * Random(house, 5));
        if (at.Y > height)
            return color;
        var wall = Mix(Hex(0x2B1560), Hex(0x100A30), row);
        var cell = new Vector2((at.X + row * 0.05f) / width * 5, (at.Y - shore) * 46);
        var isLit = Random(MathF.Floor(cell.X) + house * 7, MathF.Floor(cell.Y) + row * 31) > 0.66f;
        var (x, y) = (Abs(cell.X - MathF.Floor(cell.X) - 0.5f), Abs(cell.Y - MathF.Floor(cell.Y) - 0.5f));
        if (isLit && x < 0.3f && y < 0.28f)
            return Mix(Hex(0x3FE0FF), Hex(0xFFC46B), Random(house, cell.Y > 9 ? 1 : 2)) * (0.5f + 0.4f * row);
        return wall + Hex(0xFF4FA0) * 0.25f * Line(at.Y - height, 0.008f);
    }

    private static Vector3 Crane(Vector2 p, Vector3 color, float shore)
    {
        var foot = new Vector2(0.56f, shore);
        var top = foot + new Vector2(0, 0.62f);
        // Min joins shapes given as distances, and the number taken off a Segment is half its
        // thickness.
        var steel = Min(Segment(p, foot, top),
            Segment(p, foot + new Vector2(0.13f, 0), top + new Vector2(0.13f, -0.1f))) - 0.011f;
        steel = Min(steel, Segment(p, top + new Vector2(0.3f, -0.1f), top + new Vector2(-0.52f, -0.1f)) - 0.013f);
        steel = Min(steel, Segment(p, top, top + new Vector2(-0.5f, -0.1f)) - 0.004f);
        steel = Min(steel, Segment(p, top, top + new Vector2(0.28f, -0.1f)) - 0.004f);
        steel = Min(steel, Segment(p, top + new Vector2(-0.36f, -0.1f), top + new Vector2(-0.36f, -0.32f)) - 0.003f);
        steel = Min(steel, Box(p, top + new Vector2(-0.36f, -0.36f), new Vector2(0.06f, 0.035f)));
        color = Mix(color, Hex(0x0A0622), Fill(steel));
        return color + Red * Glow(Vector2.Distance(p, top) - 0.006f, 0.018f);
    }

    /// <summary>A lighthouse and the way its beam goes over the sea.</summary>
    private static Vector3 HoldTheLight(Vector2 p)
    {
        const float Sea = -0.42f;
        var lamp = new Vector2(0.3f, 0.3f);
        var color = Mix(Hex(0x274A7A), Hex(0x0A1030), Step(Sea, 0.9f, p.Y)) + Stars(p, 24) * Step(-0.1f, 0.6f, p.Y);
        color += Hex(0x5A8FC0) * 0.25f * MathF.Pow(Clouds(p.X * 1.5f + 3, p.Y * 4, 5), 3);
        var to = p - lamp;
        foreach (var (angle, width) in new[] { (2.95f, 0.16f), (-0.2f, 0.2f) })
        {
            // Turns the beam onto the positive X axis, so the angle of the turned point is its
            // distance from the beam's middle. The two angles lie 3.15 apart, which is nearly
            // opposite.
            var along = Turn(to, -angle);
            var off = Abs(MathF.Atan2(along.Y, along.X));
            color += Hex(0xFFE7A8) * (along.X > 0 ? Step(width, width * 0.2f, off) : 0) * 0.75f
                * MathF.Exp(-to.Length() * 0.75f);
        }
        // The sea replaces the colour instead of blending, which wipes out sky, stars and beams
        // below the horizon; rock and tower must therefore come after it.
        if (p.Y < Sea)
        {
            var wave = Clouds(p.X * 3.5f, (p.Y - Sea) * 26, 4);
            color = Mix(Hex(0x0C2142), Hex(0x050A1E), Step(Sea, -1, p.Y));
            color += Hex(0xFFDF9A) * Step(0.52f, 0.85f, wave) * 0.85f * MathF.Exp(-Abs(p.X + 0.1f) * 1.5f)
                * Step(-1.05f, Sea, p.Y);
        }
        var rock = Sea + 0.13f - MathF.Pow(Abs(p.X - 0.33f) * 1.5f, 2) + (Clouds(p.X * 7, 3, 4) - 0.5f) * 0.16f;
        color = Mix(color, Hex(0x080B1C), Fill(Max(p.Y - rock, Sea - 0.07f - p.Y)));
        var halfWidth = 0.062f + (0.2f - p.Y) * 0.05f;
        var tower = Max(Abs(p.X - lamp.X) - halfWidth, Max(p.Y - 0.22f, Sea + 0.05f - p.Y));
        // Bands are 1/7 high: a Y of -0.1 gives 6, which is pale, and 0 gives 7, which is red.
        var stripe = MathF.Floor((p.Y + 1) * 7) % 2 == 0 ? Hex(0xF2E8E0) : Hex(0xE0344F);
        color = Mix(color, stripe * (0.28f + 0.5f * Step(0.08f, -0.08f, p.X - lamp.X)), Fill(tower));
        color = Mix(color, Hex(0x0B0E22), Fill(Box(p, new Vector2(lamp.X, 0.228f), new Vector2(0.095f, 0.012f))));
        color = Mix(color, Hex(0x0B0E22), Fill(Max(Abs(p.X - lamp.X) - (0.47f - p.Y) * 0.8f, 0.38f - p.Y)));
        var glass = Box(p, lamp, new Vector2(0.05f, 0.075f));
        return Mix(color, Hex(0xFFF3C8), Fill(glass)) + Hex(0xFFD98A)
            * (0.9f * Glow(to.Length() - 0.04f, 0.09f) + 0.25f * Glow(to.Length(), 0.4f));
    }

    private static Vector3 Stars(Vector2 p, float count)
    {
        var cell = p * count;
        var (x, y) = (MathF.Floor(cell.X), MathF.Floor(cell.Y));
        // A cell holds one star at most, at least 0.2 from the cell's sides, because a point looks
        // only at its own cell and a glow across the border would be cut off.
        var center = new Vector2(x + 0.2f + 0.6f * Random(x, y), y + 0.2f + 0.6f * Random(x + 57, y));
        var light = Random(x, y + 91);
        return Vector3.One * (light > 0.72f ? (light - 0.6f) * 2.2f
            * Glow(Vector2.Distance(cell, center) - 0.03f, 0.06f) : 0);
    }
}
