/*
 * Builds the pictures for mouse, sticks, pad and keys as shapes, which are functions from a point
 * to a distance that is negative inside. The methods combine a few shared shapes by joining,
 * cutting, turning and moving them, and yield each result with a name and, for some, a caption.
 * All joins the groups into one sequence, which Program draws cell by cell onto the controls
 * sheet. The glyphs are not kept, so reading All again builds them anew.
 */
using static Glyphs.Shapes;

namespace Glyphs;

/// <summary>What is written on a button, how tall it stands in the cell, and whether it is cut out of the shape.</summary>
internal sealed record Caption(string Text, float Height, float X = 0f, float Y = 0f, bool IsCut = false);

/// <summary>
/// The name goes into the JSON table as it stands, without escaping, so it must hold no quote or
/// backslash.
/// </summary>
internal sealed record Glyph(string Name, Shape Shape, Caption? Caption = null);

/// <summary>Every picture of the sheet. One line weight for all, so that they stand together as one set.</summary>
internal static class Catalogue
{
    private const float Pen = 0.15f;

    private static readonly Shape Ring = Disc(Vector2.Zero, 0.83f).Edge(Pen);
    private static readonly Shape MouseBody = Box(Vector2.Zero, new Vector2(0.56f, 0.84f), 0.54f);
    private static readonly Shape StickTop = Disc(Vector2.Zero, 0.5f);

    /// <summary>Points to the right.</summary>
    private static readonly Shape Arrow =
        Line(new(-0.1f, 0.2f), new(0.1f, 0f), Pen).And(Line(new(-0.1f, -0.2f), new(0.1f, 0f), Pen));

    /// <summary>
    /// The order here decides the cell and the glyphIndex of each picture: the twelve of Mouse take
    /// 0 to 11, so lstick gets 12. A glyph put in between shifts those that follow.
    /// </summary>
    public static IEnumerable<Glyph> All =>
        [.. Mouse(), .. Sticks(), .. Cross(), .. Faces(), .. Shoulders(), .. Middle(), .. Keys()];

    private static IEnumerable<Glyph> Mouse()
    {
        var upper = Box(new(0f, 0.5f), new(1f, 0.44f), 0f);
        // The body is shrunk by 0.16 first, so that the button stays clear of the outline. The
        // last box reaches from x = -1.07 to -0.07, which leaves a gap of 0.14 between left and
        // right in mouse_both.
        var left = MouseBody.Rounded(-0.16f).Within(upper).Within(Box(new(-0.57f, 0f), new(0.5f, 1f), 0f));
        var right = Mirror(left);
        var wheel = Box(new(0f, 0.4f), new(0.13f, 0.26f), 0.13f);
        var body = MouseBody.Edge(Pen);
        var small = Box(Vector2.Zero, new Vector2(0.4f, 0.62f), 0.4f).Edge(Pen).And(Line(new(0f, 0.36f), new(0f, 0.16f), Pen));
        yield return new("mouse_0", body.And(left));
        yield return new("mouse_1", body.And(right));
        yield return new("mouse_2", body.And(wheel));
        yield return new("mouse_3", body.And(Arrow.Turned(180f).Moved(-0.03f, 0f)));
        yield return new("mouse_4", body.And(Arrow.Moved(0.03f, 0f)));
        yield return new("mouse_both", body.And(left).And(right));
        // Both arrows lie below the wheel, which ends at y = 0.14. Turning comes before moving,
        // because Turned goes round the middle of the cell and would swing a moved arrow away from
        // its place.
        var (up, down) = (Arrow.Turned(90f).Moved(0f, -0.1f), Arrow.Turned(-90f).Moved(0f, -0.42f));
        yield return new("mouse_wheel", body.And(wheel).And(up).And(down));
        yield return new("mouse_wheel_tilt", body.And(wheel).And(Arrow.Moved(0.26f, -0.3f)).And(Arrow.Turned(180f).Moved(-0.26f, -0.3f)));
        yield return new("mouse_left", small.Moved(0.25f, 0f).And(Arrow.Turned(180f).Moved(-0.72f, 0f)));
        yield return new("mouse_right", small.Moved(-0.25f, 0f).And(Arrow.Moved(0.72f, 0f)));
        yield return new("mouse_horizontal", small.And(Arrow.Moved(0.76f, 0f)).And(Arrow.Turned(180f).Moved(-0.76f, 0f)));
        var low = Box(Vector2.Zero, new Vector2(0.36f, 0.46f), 0.36f).Edge(Pen);
        yield return new("mouse_vertical", low.And(Arrow.Turned(90f).Moved(0f, 0.8f)).And(Arrow.Turned(-90f).Moved(0f, -0.8f)));
    }

    private static IEnumerable<Glyph> Sticks()
    {
        var top = StickTop.Edge(Pen);
        var toLeft = Arrow.Turned(180f).Moved(-0.8f, 0f);
        var toRight = Arrow.Moved(0.8f, 0f);
        var down = Arrow.Turned(-90f).Moved(0f, 0.78f);
        foreach (var (side, name) in new[] { ("L", "lstick"), ("R", "rstick") })
        {
            yield return new(name, Disc(Vector2.Zero, 0.62f).And(Disc(Vector2.Zero, 0.86f).Edge(0.11f)), new(side, 0.74f, IsCut: true));
            // The caption is not part of the shape, so Moved does not reach it and its own place
            // has to repeat the -0.3.
            yield return new(name + "_press", top.And(down).Moved(0f, -0.3f), new(side, 0.48f, 0f, -0.3f));
        }
        yield return new("lstick_horizontal", top.And(toLeft).And(toRight), new("L", 0.48f));
        // The stick makes room on one side and the arrow comes nearer: toLeft ends up at -0.8 +
        // 0.15 = -0.65.
        yield return new("lstick_left", top.Moved(0.25f, 0f).And(toLeft.Moved(0.15f, 0f)), new("L", 0.48f, 0.25f));
        yield return new("lstick_right", top.Moved(-0.25f, 0f).And(toRight.Moved(-0.15f, 0f)), new("L", 0.48f, -0.25f));
    }

    private static IEnumerable<Glyph> Cross()
    {
        var cross = Box(Vector2.Zero, new(0.84f, 0.3f), 0.1f).And(Box(Vector2.Zero, new(0.3f, 0.84f), 0.1f));
        var outline = cross.Edge(Pen);
        // Lies on the right arm. The other directions come from turning it against the clock, so
        // 90 is up and -90 is down.
        var arm = Box(new(0.47f, 0f), new(0.33f, 0.25f), 0.05f);
        yield return new("dpad", outline);
        yield return new("dpad_right", outline.And(arm));
        yield return new("dpad_up", outline.And(arm.Turned(90f)));
        yield return new("dpad_left", outline.And(arm.Turned(180f)));
        yield return new("dpad_down", outline.And(arm.Turned(-90f)));
    }

    private static IEnumerable<Glyph> Faces()
    {
        // Runs in the same order as names: index 1 is the place (0.58, 0) and pad_east. Change
        // both together.
        var places = new Vector2[] { new(0f, -0.58f), new(0.58f, 0f), new(-0.58f, 0f), new(0f, 0.58f) };
        string[] names = ["pad_south", "pad_east", "pad_west", "pad_north"];
        for (var i = 0; i < 4; i++)
        {
            // The button that is meant is filled and larger; the other three are only outlined.
            var shape = Disc(places[i], 0.36f);
            for (var j = 0; j < 4; j++)
                if (j != i) shape = shape.And(Disc(places[j], 0.24f).Edge(0.11f));
            yield return new(names[i], shape);
        }
        foreach (var letter in "ABXY") yield return new("pad_" + char.ToLowerInvariant(letter), Ring, new(letter.ToString(), 0.82f));
        yield return new("pad_cross", Ring.And(Line(new(-0.3f, -0.3f), new(0.3f, 0.3f), Pen)).And(Line(new(-0.3f, 0.3f), new(0.3f, -0.3f), Pen)));
        yield return new("pad_circle", Ring.And(Disc(Vector2.Zero, 0.38f).Edge(Pen)));
        yield return new("pad_square", Ring.And(Box(Vector2.Zero, new(0.32f), 0f).Edge(Pen)));
        yield return new("pad_triangle", Ring.And(Polygon(new(0f, 0.42f), new(0.38f, -0.24f), new(-0.38f, -0.24f)).Edge(Pen)));
    }

    private static IEnumerable<Glyph> Shoulders()
    {
        // Slanted to the side on which they lie; triggers are taller.
        var shoulder = Polygon(new(-0.72f, -0.4f), new(0.8f, -0.4f), new(0.8f, 0.4f), new(-0.5f, 0.4f)).Rounded(0.08f).Edge(Pen);
        var trigger = Polygon(new(-0.78f, -0.74f), new(0.78f, -0.74f), new(0.78f, 0.74f), new(-0.3f, 0.74f), new(-0.7f, 0.3f)).Rounded(0.08f).Edge(Pen);
        foreach (var text in new[] { "LB", "L1", "L" }) yield return Labelled(shoulder, text);
        foreach (var text in new[] { "RB", "R1", "R" }) yield return Labelled(Mirror(shoulder), text);
        foreach (var text in new[] { "LT", "L2", "ZL" }) yield return Labelled(trigger, text, -0.22f);
        foreach (var text in new[] { "RT", "R2", "ZR" }) yield return Labelled(Mirror(trigger), text, -0.22f);

        // The text is passed apart from the shape, so the letters on a mirrored shoulder still
        // read the right way. The name comes from the text: ZL gives pad_zl.
        static Glyph Labelled(Shape shape, string text, float y = 0f) =>
            new("pad_" + text.ToLowerInvariant(), shape, new(text, 0.54f, 0f, y));
    }

    private static IEnumerable<Glyph> Middle()
    {
        var bar = Line(new(-0.34f, 0f), new(0.34f, 0f), Pen);
        var sheet = Box(Vector2.Zero, new(0.26f, 0.2f), 0.02f);
        yield return new("pad_menu", Ring.And(bar).And(bar.Moved(0f, 0.28f)).And(bar.Moved(0f, -0.28f)));
        // The front sheet, grown by 0.1, is cut from the outline of the back one, so that a gap
        // shows where they overlap. Cutting after Edge leaves that outline open instead of closing
        // it along the cut.
        yield return new("pad_view", Ring.And(sheet.Moved(0.13f, -0.13f).Edge(0.12f))
            .And(sheet.Moved(-0.13f, 0.15f).Edge(0.12f).Without(sheet.Moved(0.13f, -0.13f).Rounded(0.1f))));
        yield return new("pad_plus", Ring.And(bar).And(bar.Turned(90f)));
        yield return new("pad_minus", Ring.And(bar));
    }

    /// <summary>Caps on which the name of a key stands. Their middle may be stretched.</summary>
    private static IEnumerable<Glyph> Keys()
    {
        yield return new("key", Box(Vector2.Zero, new(0.84f), 0.2f).Edge(Pen));
        yield return new("key_arrows", Cap(0f, 0.47f).And(Cap(0f, -0.47f)).And(Cap(-0.62f, -0.47f)).And(Cap(0.62f, -0.47f)));

        static Shape Cap(float x, float y) => Box(new(x, y), new(0.21f, 0.34f), 0.08f).Edge(0.12f);
    }

    /// <summary>
    /// Asks the shape at the reflected point: x = 0.5 gets the answer for -0.5. Distances stay as
    /// they are, so lines keep their width.
    /// </summary>
    private static Shape Mirror(Shape shape) => p => shape(p with { X = -p.X });
}
