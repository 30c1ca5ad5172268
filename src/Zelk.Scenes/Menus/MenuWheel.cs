/*
 * Builds the metal wheel from three meshes, a grooved hub and two halves of the rim, and sets it
 * in motion. Add makes a leaning parent with the turning wheel in it, and Part hangs each mesh
 * there in its colour. The meshes have a radius of 1, so half the wanted size is their scale.
 * TurnAround turns the wheel, while the controller from MakePulse changes its size.
 */
using static Zelk.Scenes.ShapeBuilder;

namespace Zelk.Scenes;

/// <summary>The wheel that the whole game is about, in metal: it turns slowly beside the game's name, and lights up with the beat.</summary>
internal static class MenuWheel
{
    /// <summary>
    /// The number of wedges has to be even: Half takes every second one, and with an odd number two
    /// blue ones would meet.
    /// </summary>
    private const int Wedges = 16, PiecesPerWedge = 5;
    private const float Gap = 0.012f;

    private static readonly Color Blue = new(0.16f, 0.5f, 1f), Red = new(1f, 0.2f, 0.36f), Steel = new(0.5f, 0.44f, 0.82f);

    /// <param name="size">From side to side.</param>
    public static void Add(RectTransform place, float size)
    {
        // Leaned back, so that its thickness is seen.
        var leaning = place.Fill("Leaning");
        // The lean needs a parent of its own, because TurnAround overwrites all three angles of
        // the wheel at each update.
        leaning.LocalEuler = new Vector3(-18f, 34f, 0f);
        var wheel = leaning.Box("Wheel", 0f, 0f);
        // One turn takes 50 seconds.
        wheel.SceneObject.Add<TurnAround>().turnsPerSecond = 0.02f;
        Part(wheel, "Hub", Hub(), Steel, size / 2f, -2);
        Part(wheel, "Blue", Half(0), Blue, size / 2f, -1);
        Part(wheel, "Red", Half(1), Red, size / 2f, -1);
        wheel.SceneObject.Add<Animator>().Controller = MakePulse();
        wheel.SceneObject.Add<TrackAnimator>().timeScaleType = TrackAnimationTimeScale.Beat;
    }

    private static void Part(RectTransform wheel, string name, Mesh mesh, Color color, float scale, int order)
    {
        var part = wheel.Box(name, 0f, 0f);
        part.SceneObject.Add<MeshFilter>().SharedMesh = mesh;
        Medals.ShowAsMetal(part, color, new Vector3(scale), order);
        // Has to follow ShowAsMetal, since the renderer and its material are expected to be there
        // by now.
        part.SceneObject.Get<MeshRenderer>()!.SharedMaterial!.SetFloat(ShaderIds.Of("_Gleam"), 0f);
    }

    /// <summary>Every other wedge of the rim.</summary>
    private static Mesh Half(int first)
    {
        var b = new ShapeBuilder();
        for (var i = first; i < Wedges; i += 2)
            for (var piece = 0; piece < PiecesPerWedge; piece++)
            {
                // With 16 wedges this is (0.393 - 0.024) / 5, about 0.074 for a piece. More pieces
                // make the rim rounder, as each has straight edges.
                var step = (2f * MathF.PI / Wedges - Gap * 2f) / PiecesPerWedge;
                var from = i * 2f * MathF.PI / Wedges + Gap + piece * step;
                // The profile from outside to inside: up from the edge to 0.05, level across the
                // wedge, and down again at 0.73, just clear of the hub, which ends at 0.72.
                AddSlope(b, from, from + step, 1f, 0f, 0.97f, 0.05f, Shade(1.3f));
                AddSlope(b, from, from + step, 0.97f, 0.05f, 0.76f, 0.05f, Shade(1f));
                AddSlope(b, from, from + step, 0.76f, 0.05f, 0.73f, 0f, Shade(1.3f));
            }
        return b.Build(first == 0 ? "Blue wedges" : "Red wedges");
    }

    /// <summary>A plate with grooves like a record, and a ring around its middle.</summary>
    private static Mesh Hub()
    {
        const int sides = 48;
        var b = new ShapeBuilder();
        for (var i = 0; i < sides; i++)
        {
            var (from, to) = (i * 2f * MathF.PI / sides, (i + 1) * 2f * MathF.PI / sides);
            for (var groove = 0; groove < 8; groove++)
            {
                // Each groove starts where the one before it ends: the first runs from 0.72 to
                // 0.665, and the eighth ends at 0.28, where the ring begins. Changing the count or
                // the width opens a seam there.
                var outer = 0.72f - groove * 0.055f;
                AddSlope(b, from, to, outer, 0f, outer - 0.045f, -0.012f, Shade(0.22f, 0f, 0.9f));
                AddSlope(b, from, to, outer - 0.045f, -0.012f, outer - 0.055f, 0f, Shade(0.5f, 0f, 0.9f));
            }
            AddSlope(b, from, to, 0.28f, 0f, 0.26f, 0.03f, Shade(1.2f));
            AddSlope(b, from, to, 0.26f, 0.03f, 0.23f, 0.03f, Shade(1f, 0.2f));
            // At radius 0 two corners fall together, so each of these faces is a triangle, and
            // together they make a shallow dish.
            AddSlope(b, from, to, 0.23f, 0.03f, 0f, 0f, Shade(0.3f));
        }
        return b.Build("Hub");
    }

    private static void AddSlope(ShapeBuilder b, float from, float to, float outer, float outerHeight, float inner, float innerHeight, Color shade) =>
        b.Face(shade, At(from, outer, outerHeight), At(to, outer, outerHeight), At(to, inner, innerHeight), At(from, inner, innerHeight));

    /// <summary>
    /// Height goes to negative Z, so raised parts have a lower Z than the plane of the wheel.
    /// </summary>
    private static Vector3 At(float angle, float radius, float height) => new(MathF.Sin(angle) * radius, MathF.Cos(angle) * radius, -height);

    private static AnimatorController MakePulse()
    {
        var controller = new AnimatorController("Wheel").Float("beat");
        // The wheel is 2.5 percent larger at the start of the curve and back to its own size at
        // the end. Follow has to name the parameter that Float made.
        controller.Layer("Light").State("Beat", new Clip("Beat").Curve(Channels.Size, new Curve(new(0f, 1.025f), new(1f, 1f)))).Follow("beat");
        return controller;
    }
}
