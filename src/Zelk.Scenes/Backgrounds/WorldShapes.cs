/*
 * Adds coloured faces to a ShapeBuilder to form houses, crystals, columns, balls, discs and rings.
 * The extension methods return the builder they were given, so shapes can be chained into one
 * mesh; Square stands apart and makes a finished mesh itself. Curved shapes get their corners from
 * two helpers with different units: Round lies level and takes radians, while Upright stands
 * facing along z and takes shares of a whole turn. No state is kept between calls, and chance
 * enters only through the Random given to Tower.
 */
using static Zelk.Scenes.ShapeBuilder;

namespace Zelk.Scenes;

/// <summary>
/// What stands beside the track. Red of a corner is how much one sees of its body, green how brightly it glows.
/// </summary>
internal static class WorldShapes
{
    /// <summary>Of the sphere that most worlds are bent round.</summary>
    private const float Radius = 80f;
    /// <summary>
    /// The step from one row of windows to the next. A window is 0.13 high, so 0.11 of dark wall
    /// stays between rows.
    /// </summary>
    private const float FloorHeight = 0.24f;

    public static readonly Color Body = Shade(1f), Glow = Shade(0f, 1f), Dim = Shade(0.6f, 0.25f),
        Pale = Shade(1f, 0.45f);

    /// <summary>The ground falls away to the side.</summary>
    public static float GroundAt(float x) => -x * x / (2f * Radius);

    public static ShapeBuilder Box(this ShapeBuilder b, Vector3 center, Vector3 size, Color side, Color top)
    {
        Span<Vector3> c = stackalloc Vector3[8];
        // The bits of the index choose the corner: bit 0 is x, bit 1 is y, bit 2 is z. Corner 6 is
        // 110 in binary, so it lies at low x, high y and high z.
        for (var i = 0; i < 8; i++)
            c[i] = center + size * 0.5f * new Vector3((i & 1) * 2 - 1, (i >> 1 & 1) * 2 - 1, (i >> 2) * 2 - 1);
        // Each face lists its corners clockwise as seen from outside, with x right, y up and z
        // away. Keep that when changing one, or it faces inwards.
        return b.Face(side, c[0], c[2], c[3], c[1]).Face(side, c[5], c[7], c[6], c[4])
            .Face(side, c[4], c[6], c[2], c[0])
            .Face(side, c[1], c[3], c[7], c[5]).Face(top, c[2], c[6], c[7], c[3]).Face(side, c[0], c[1], c[5], c[4]);
    }

    /// <summary>A dark house with lit floors.</summary>
    public static ShapeBuilder Tower(this ShapeBuilder b, Random random, float x, float z, float width, float height)
    {
        // The foot is sunk by 1 so that no gap shows on sloping ground, and the box is made 1
        // taller to match. At x = 40 the ground is at -10, the foot at -11, and a height of 6 puts
        // the roof at -4.
        var foot = GroundAt(x) - 1f;
        b.Box(new Vector3(x, foot + (height + 1f) / 2f, z), new Vector3(width, height + 1f, width), Body, Body);
        // The sign turns the lit wall towards the track, so x must not be 0. The extra 0.005 holds
        // windows just off the wall, where they do not flicker against it.
        var (side, half) = (-MathF.Sign(x), width / 2f + 0.005f);
        // Rows begin 0.25 above the ground and stop so that the top of a window stays at least
        // 0.07 below the roof.
        for (var at = foot + 1.25f; at < foot + height + 0.8f; at += FloorHeight)
            for (var along = 0.14f - half; along < half - 0.1f; along += 0.19f)
            {
                // The second number, for brightness, is drawn only when a window is lit. Another
                // draw or a changed chance therefore alters everything later made from the same
                // Random.
                if (random.NextSingle() < 0.28f)
                    b.Window(new Vector3(x + side * half, at, z + along), new Vector3(0f, 0f, 0.1f * side),
                        Glow * random.NextSingle());
                // The same again for the wall at low z, whose windows run along x.
                if (random.NextSingle() < 0.28f)
                    b.Window(new Vector3(x + along, at, z - half), new Vector3(0.1f, 0f, 0f),
                        Glow * random.NextSingle());
            }
        return b;
    }

    private static void Window(this ShapeBuilder b, Vector3 corner, Vector3 across, Color light)
    {
        var up = new Vector3(0f, 0.13f, 0f);
        // Scaling a colour may scale its alpha too, so it is put back to 1 and only the glow
        // varies.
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
            // The rim's height follows the same sine as its z, so the ring is tilted as a whole
            // rather than jagged.
            var (sin, cos) = MathF.SinCos(turn + i * MathF.Tau / Sides);
            rim[i] = center + new Vector3(cos * width, height * 0.12f * sin, sin * width);
        }
        // The lower point reaches 0.8 of the height: a height of 2 goes 2 up and 1.6 down. Upper
        // sides take turns in colour, but with five of them the last and the first are both in the
        // main one.
        for (var i = 0; i < Sides; i++)
        {
            var next = rim[(i + 1) % Sides];
            b.Face(i % 2 == 0 ? color : tip, rim[i], center + new Vector3(0f, height, 0f), next);
            b.Face(color, next, center - new Vector3(0f, height * 0.8f, 0f), rim[i]);
        }
        return b;
    }

    /// <summary>An upright column with two widths; its sides may take turns in two colours.</summary>
    public static ShapeBuilder Prism(this ShapeBuilder b, int sides, float topWidth, float footWidth,
        float top, float foot, Color color, Color? other = null)
    {
        // Only the sides are made; top and foot stay open. Widths are measured from the middle,
        // and colours alternate all the way round only with an even number of sides.
        for (var i = 0; i < sides; i++)
        {
            var (from, to) = (i * MathF.Tau / sides, (i + 1) * MathF.Tau / sides);
            b.Face(i % 2 == 0 ? color : other ?? color, Round(from, footWidth, foot), Round(from, topWidth, top),
                Round(to, topWidth, top), Round(to, footWidth, foot));
        }
        return b;
    }

    public static ShapeBuilder Cone(this ShapeBuilder b, Vector3 foot, float width, float topWidth, float height,
        Color color)
    {
        const int Sides = 7;
        // Open at both ends like a prism. A top width of 0 brings the upper corners together in a
        // point.
        for (var i = 0; i < Sides; i++)
        {
            var (from, to) = (i * MathF.Tau / Sides, (i + 1) * MathF.Tau / Sides);
            b.Face(color, foot + Round(from, width, 0f), foot + Round(from, topWidth, height),
                foot + Round(to, topWidth, height), foot + Round(to, width, 0f));
        }
        return b;
    }

    /// <summary>Of flat pieces.</summary>
    /// <param name="gap">Between them, as a share of their size.</param>
    /// <param name="shade">By where a piece faces.</param>
    public static ShapeBuilder Ball(this ShapeBuilder b, float radius, int rings, int sides, float gap,
        Func<Vector3, Color> shade)
    {
        for (var ring = 0; ring < rings; ring++)
            for (var side = 0; side < sides; side++)
            {
                // The middle divided by the radius is the direction the piece faces, of length 1,
                // so the radius must not be 0.
                var middle = At(ring + 0.5f, side + 0.5f);
                // The gap is cut from every edge: 0.1 leaves a piece 0.8 of its cell, with 0.2
                // between neighbours. It must stay below 0.5.
                b.Face(shade(middle / radius), At(ring + 1f - gap, side + gap), At(ring + gap, side + gap),
                    At(ring + gap, side + 1f - gap), At(ring + 1f - gap, side + 1f - gap));
            }
        return b;

        Vector3 At(float ring, float side)
        {
            // Ring 0 is the top and the last ring the bottom. With 6 rings, 3 is a quarter turn
            // down, at full width and height 0.
            var (sin, cos) = MathF.SinCos(ring / rings * MathF.PI);
            return Round(side / sides * MathF.Tau, sin * radius, cos * radius);
        }
    }

    /// <summary>Upright and flat. Stripes are missing from its lower half, wider and wider.</summary>
    public static ShapeBuilder Disc(this ShapeBuilder b, float radius, int stripes, Color color)
    {
        const int Slices = 48;
        for (var i = 0; i < Slices; i++)
        {
            var (low, high) = (i * 2f / Slices - 1f, (i + 1) * 2f / Slices - 1f);
            if (stripes > 0 && low < 0.1f)
            {
                // Counts stripes downwards, from 0 at height 0.1 to the full number at the bottom.
                // The missing share of each grows from 0.15 by 0.07 per stripe, so it is 0.5 at
                // stripe 5. A slice is dropped whole, judged by its lower edge.
                var stripe = (0.1f - low) * stripes / 1.1f;
                if (stripe - MathF.Floor(stripe) < 0.15f + stripe * 0.07f) continue;
            }
            // Half the circle's width at each edge; at height 0.6 it is 0.8. The floor of 0 keeps
            // rounding at the top from giving the root of a negative number.
            var (lower, upper) = (MathF.Sqrt(1f - low * low), MathF.Sqrt(MathF.Max(1f - high * high, 0f)));
            b.Face(color, new Vector3(-lower, low, 0f) * radius, new Vector3(-upper, high, 0f) * radius,
                new Vector3(upper, high, 0f) * radius, new Vector3(lower, low, 0f) * radius);
        }
        return b;
    }

    /// <summary>An upright flat piece of a ring.</summary>
    public static ShapeBuilder Arc(this ShapeBuilder b, float inner, float outer, float from, float to, Color color)
    {
        const int Pieces = 4;
        for (var i = 0; i < Pieces; i++)
        {
            // From and to are shares of a turn, starting at the top: 0 to 0.25 makes four pieces
            // of 22.5 degrees.
            var (a, c) = (from + (to - from) * i / Pieces, from + (to - from) * (i + 1) / Pieces);
            b.Face(color, Upright(a, inner), Upright(a, outer), Upright(c, outer), Upright(c, inner));
        }
        return b;
    }

    /// <summary>A flat square of light, with its whole texture on it.</summary>
    public static Mesh Square(float size, Color color) => new Mesh()
        .SetVertices([new(-size, -size, 0f), new(-size, size, 0f), new(size, size, 0f), new(size, -size, 0f)])
        .SetColors([color, color, color, color])
        .SetUvs(0, [new Vector2(0f, 0f), new(0f, 1f), new(1f, 1f), new(1f, 0f)]).SetIndices([0, 1, 2, 0, 2, 3])
        .RecalculateBounds();

    /// <summary>
    /// A turn of 0 points along z and a quarter turn along x.
    /// </summary>
    private static Vector3 Round(float turn, float away, float height)
    {
        var (sin, cos) = MathF.SinCos(turn);
        return new Vector3(sin * away, height, cos * away);
    }

    private static Vector3 Upright(float turn, float away)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        return new Vector3(sin * away, cos * away, 0f);
    }

    /// <summary>An upright ring that one flies through.</summary>
    public static ShapeBuilder Gate(this ShapeBuilder b, float radius, float thickness, int sides, float from = 0f,
        float to = 1f)
    {
        for (var i = 0; i < sides; i++)
        {
            // The sides are spread over the part asked for, not the whole ring: 6 sides from 0 to
            // 0.5 are 30 degrees each.
            var (a, c) = (from + (to - from) * i / sides, from + (to - from) * (i + 1) / sides);
            Vector3 inA = Upright(a, radius), inB = Upright(c, radius), outA = Upright(a, radius + thickness),
                outB = Upright(c, radius + thickness);
            // Thickness serves as both width and depth. Only the front, the glowing inside and the
            // outside get faces; the back and the ends of a partial ring stay open.
            var depth = new Vector3(0f, 0f, thickness);
            b.Face(Body, inA, outA, outB, inB);
            b.Face(Glow, inA + depth, inA, inB, inB + depth);
            b.Face(Body, outA, outA + depth, outB + depth, outB);
        }
        return b;
    }
}
