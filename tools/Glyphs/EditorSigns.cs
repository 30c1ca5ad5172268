/*
 * Builds the signs from shapes, without captions, each time All is read. Program draws them in
 * this order onto the editor sheet, where the position becomes the index of the glyph. Lens and
 * Bar are shared by the two zoom signs.
 */
using static Glyphs.Shapes;

namespace Glyphs;

/// <summary>What stands on buttons of the chart editor.</summary>
internal static class EditorSigns
{
    private const float Pen = 0.17f;

    public static IEnumerable<Glyph> All
    {
        get
        {
            yield return new("play", Polygon(new(-0.42f, 0.62f), new(0.66f, 0f), new(-0.42f, -0.62f)).Rounded(0.08f));
            yield return new("pause", Box(new(-0.32f, 0f), new(0.18f, 0.64f), 0.06f).And(Box(new(0.32f, 0f), new(0.18f, 0.64f), 0.06f)));
            yield return new("metronome", Polygon(new(-0.24f, 0.74f), new(0.24f, 0.74f), new(0.56f, -0.7f), new(-0.56f, -0.7f)).Rounded(0.04f).Edge(Pen)
                .And(Line(new(-0.46f, -0.36f), new(0.46f, -0.36f), Pen)).And(Line(new(0f, -0.36f), new(0.6f, 0.5f), Pen)));
            // The bars lie around zero, so the plus is put together there and then moved to
            // (-0.14, 0.14), the middle of the lens.
            yield return new("zoom_in", Lens.And(Bar.And(Bar.Turned(90f)).Moved(-0.14f, 0.14f)));
            yield return new("zoom_out", Lens.And(Bar.Moved(-0.14f, 0.14f)));
        }
    }

    private static Shape Lens => Disc(new(-0.14f, 0.14f), 0.56f).Edge(Pen).And(Line(new(0.3f, -0.3f), new(0.7f, -0.7f), 0.24f));

    private static Shape Bar => Line(new(-0.26f, 0f), new(0.26f, 0f), Pen);
}
