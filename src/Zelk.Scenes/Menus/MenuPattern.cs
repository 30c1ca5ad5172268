/*
 * Draws one square tile of small wheels as a scene object of its own, and lays a faint shape on
 * panels that has its scroll backing switched on. Build gives its root a viewport of one tile and
 * hangs the mesh from MakeWheels below it. MakeWheels places the wheels through AddWheel, which
 * puts each together from flat arcs. Patterned returns the panel it was given, so that calls can
 * be chained.
 */
using Zelk.Rendering;
using static Zelk.Scenes.ShapeBuilder;

namespace Zelk.Scenes;

/// <summary>Small wheels side by side, drawn once: large panels show them faintly on their ground.</summary>
internal static class MenuPattern
{
    /// <summary>Of one tile, in units of the canvas.</summary>
    private const float Tile = 44f;

    /// <summary>Before anything else is put on the panel.</summary>
    public static RectTransform Patterned(this RectTransform panel, float radius = 6f, float slant = 12f)
    {
        var pattern = panel.Fill("Pattern").Shape(MenuColor.Accent, radius, slant);
        pattern.enableScrollBacking = true;
        pattern.RaycastTarget = false;
        pattern.Color = Color.White.WithAlpha(0.07f);
        return panel;
    }

    public static SceneObject Build()
    {
        var root = new SceneObject("Menu pattern");
        root.Add<RenderToScrollingBack>().viewportSize = new Vector2(Tile);
        var wheels = new SceneObject("Wheels", root.Transform);
        wheels.Add<MeshFilter>().SharedMesh = MakeWheels();
        wheels.Add<MeshRenderer>().SharedMaterial = ContentStore.Load<Material>("materials", "menus/Pattern");
        return root;
    }

    /// <summary>One in the middle, and a quarter of another in each corner, so that rows are shifted.</summary>
    private static Mesh MakeWheels()
    {
        var b = new ShapeBuilder();
        AddWheel(b, Vector2.Zero);
        // The two bits of corner choose the signs: corner 1 gives (22, -22), corner 2 gives (-22,
        // 22). A wheel reaches 13 from its middle, and a corner is about 31 from the centre, so
        // wheels do not touch.
        for (var corner = 0; corner < 4; corner++)
            AddWheel(b, new Vector2((corner & 1) - 0.5f, (corner >> 1) - 0.5f) * Tile);
        return b.Build("Wheels");
    }

    private static void AddWheel(ShapeBuilder b, Vector2 middle)
    {
        const int Wedges = 16, Pieces = 3;
        const float Outer = 13f, Inner = 10f, Hub = 4f, HubWidth = 0.7f, Gap = 0.04f;
        const float Step = 2f * MathF.PI / Wedges;
        for (var wedge = 0; wedge < Wedges; wedge++)
            for (var piece = 0; piece < Pieces; piece++)
            {
                // The gap is taken from both ends of a wedge: (0.393 - 0.08) / 3 is about 0.104
                // for a piece, and neighbouring wedges stand 0.08 apart.
                var width = (Step - 2f * Gap) / Pieces;
                var from = wedge * Step + Gap + piece * width;
                AddArc(b, middle, from, from + width, Inner, Outer, wedge % 2 == 0 ? 1f : 0.45f);
                // The hub leaves out the gap, so that its pieces join into a closed ring.
                AddArc(b, middle, wedge * Step + piece * Step / Pieces, wedge * Step + (piece + 1) * Step / Pieces, Hub, Hub + HubWidth, 0.7f);
            }
    }

    private static void AddArc(ShapeBuilder b, Vector2 middle, float from, float to, float inner, float outer, float bright)
    {
        // Angles start at the top and grow towards the right, as sine goes to X and cosine to Y.
        b.Face(Shade(bright), At(from, inner), At(from, outer), At(to, outer), At(to, inner));

        Vector3 At(float angle, float radius) => new(middle.X + MathF.Sin(angle) * radius, middle.Y + MathF.Cos(angle) * radius, 0f);
    }
}
