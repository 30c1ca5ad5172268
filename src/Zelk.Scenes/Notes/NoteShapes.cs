/*
 * Builds the collection of note meshes, in which a plain mesh is directly followed by its faded
 * twin. Register hands Make to the content store, and Make sends the shape methods through Pair. A
 * shape method only adds faces to the builder it is given and returns it, so Pair can run it twice
 * and calls can be chained.
 */
using static Zelk.Scenes.ShapeBuilder;

namespace Zelk.Scenes;

/// <summary>
/// The shapes of notes, flat on the track: x is the angle round the wheel in radians. A match note is a small cut gem, a
/// tap a wide plate with a white frame, a beat a bar across the track, a spin an arrow.
/// </summary>
internal static class NoteShapes
{
    public const string Guid = "5e1ec7ed5ba9e5000000000000000001";
    /// <summary>
    /// Half widths are derived from this, so a change here resizes the match, tap and hold release
    /// notes together. HalfBar is four of these, about 0.262 radians to either side.
    /// </summary>
    private const float Column = 3.75f * MathUtils.DegreesToRadians;
    private const float HalfBar = 15f * MathUtils.DegreesToRadians;

    public static void Register() => ContentStore.AddAsset("notes", "Shapes", Guid, Make);

    private static MeshCollection Make()
    {
        var shapes = DataAsset.Create<MeshCollection>("Shapes");
        // Eight pairs make sixteen meshes, with a plain one at an even index and its wire at the
        // next odd one. Inserting a pair moves all that follow.
        shapes.meshes =
        [
            .. Pair("Note", Match), .. Pair("Note_Tap", Tap), .. Pair("Note_Beat", Beat),
            .. Pair("Note_Beat_Hold_Segment", BeatHoldSegment), .. Pair("Note_Beat_Release", BeatRelease),
            .. Pair("Note_Hold_Release", HoldRelease), .. Pair("Note_Spin_Left", static b => Spin(b, -1f)),
            .. Pair("Note_Spin_Right", static b => Spin(b, 1f)),
        ];
        return shapes;
    }

    /// <summary>The shape, and its outline for a note that was taken out of play.</summary>
    internal static Mesh[] Pair(string name, Func<ShapeBuilder, ShapeBuilder> shape)
    {
        var mesh = shape(new ShapeBuilder()).Build(name);
        // The shape is built a second time with a fresh builder, so that recolouring the wire
        // leaves the plain mesh as it is.
        var wire = shape(new ShapeBuilder()).Build(name + " (wire)");
        var faded = new Color[wire.VertexCount];
        // Multiplying keeps the shading of the shape: a vertex of brightness 0.8 and full opacity
        // becomes (0.32, 0.16, 0.8, 0.35).
        for (var i = 0; i < faded.Length; i++) faded[i] = wire.Colors[i] * new Color(0.4f, 0.2f, 1f, 0.35f);
        wire.SetColors(faded);
        return [mesh, wire];
    }

    private static ShapeBuilder Match(ShapeBuilder b)
    {
        const float W = Column * 0.72f, L = 0.085f;
        // The corners run clockwise with x to the right and y up, as they do in Tap and
        // HoldRelease.
        ReadOnlySpan<Vector2> gem = [new(0f, L), new(W, L * 0.25f), new(W, -L * 0.25f), new(0f, -L), new(-W, -L * 0.25f), new(-W, L * 0.25f)];
        return b.Gem(gem, 0.034f, 0.5f, Shade(0.8f), Shade(1.1f, 0.12f));
    }

    private static ShapeBuilder Tap(ShapeBuilder b)
    {
        const float W = Column * 1.15f, L = 0.062f, C = 0.02f;
        ReadOnlySpan<Vector2> plate =
            [new(-W + C, L), new(W - C, L), new(W, L - C), new(W, -L + C), new(W - C, -L), new(-W + C, -L), new(-W, -L + C), new(-W, L - C)];
        // The frame gets 0.037 where the plate gets 0.035; HoldRelease keeps the same step of
        // 0.002 between its two.
        return b.Gem(plate, 0.035f, 0.88f, Shade(0.8f), Shade(0.5f)).Ring(plate, 0.84f, 0.037f, Shade(1f, 0.9f));
    }

    private static ShapeBuilder Beat(ShapeBuilder b) =>
        b.Bar(HalfBar, 0.024f, 0.022f, 16, Shade(0.75f), Shade(1.1f, 0.3f));

    private static ShapeBuilder BeatRelease(ShapeBuilder b) =>
        b.Bar(HalfBar, 0.012f, 0.018f, 16, Shade(0.8f), Shade(1f, 0.7f));

    /// <summary>Two rails; z runs from 0 to 1 and is drawn out along the track.</summary>
    private static ShapeBuilder BeatHoldSegment(ShapeBuilder b)
    {
        const int Pieces = 24;
        const float Rail = 0.012f, Height = 0.012f;
        for (var side = -1f; side <= 1f; side += 2f)
            for (var i = 0; i < Pieces; i++)
            {
                // The cast comes before the division, since whole numbers would give 0 for all
                // pieces. Piece 6 runs from 0.25 to about 0.292, and its end is computed just like
                // the start of piece 7, so no gap opens.
                float x = side * HalfBar, from = (float)i / Pieces, to = (float)(i + 1) / Pieces;
                b.Face(Shade(1f, 0.25f), new(x - Rail, Height, from), new(x - Rail, Height, to), new(x + Rail, Height, to), new(x + Rail, Height, from));
            }
        return b;
    }

    private static ShapeBuilder HoldRelease(ShapeBuilder b)
    {
        const float W = Column * 1.15f, L = 0.035f;
        ReadOnlySpan<Vector2> plate = [new(-W, L), new(W, L), new(W, -L), new(-W, -L)];
        return b.Gem(plate, 0.02f, 0.9f, Shade(0.7f), Shade(0.5f)).Ring(plate, 0.72f, 0.022f, Shade(1f, 0.9f));
    }

    private static ShapeBuilder Spin(ShapeBuilder b, float side)
    {
        const float L = 0.07f, Tip = 0.09f;
        for (var i = -1; i <= 1; i++)
        {
            // Three arrowheads stand at -9.3, 0 and 9.3 degrees, as 0.62 * 15 = 9.3. The side
            // mirrors the offsets of the points below, which turns the tips round; the middle
            // arrowhead gets 0.35 instead of 0.1.
            var x = side * i * HalfBar * 0.62f;
            Vector3 back = new(x - side * Tip * 0.4f, 0.02f, 0f), tip = new(x + side * Tip * 0.5f, 0.02f, 0f);
            Vector3 up = new(x - side * Tip, 0.02f, L), down = new(x - side * Tip, 0.02f, -L);
            b.Face(Shade(1f, i == 0 ? 0.35f : 0.1f), up, tip, back).Face(Shade(1f, i == 0 ? 0.35f : 0.1f), back, tip, down);
        }
        return b;
    }
}
