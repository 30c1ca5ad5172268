/*
 * Builds the template of a small ship: an empty parent, and below it a hull with mesh, material
 * and a looping sway. The animation moves only the hull, so the parent can be placed freely
 * without the two getting in each other's way.
 */
using static Zelk.Scenes.ShapeBuilder;

namespace Zelk.Scenes;

/// <summary>A small craft that flies ahead where the track comes into sight, as if it laid it.</summary>
internal static class TrackerShip
{
    public const string Guid = "7a3c5c1b000000000000000000000003";
    /// <summary>
    /// Shared by the hull's starting position and the sway, whose keys are absolute heights;
    /// changing only one of them would make the hull jump when the animation starts.
    /// </summary>
    private const float Height = 0.2f;

    public static void Register() => ContentStore.AddTemplate("play", "Tracker ship", Guid, Build);

    private static SceneObject Build()
    {
        var ship = new SceneObject("Tracker ship") { Layer = Layers.Wheel };
        var hull = new SceneObject("Hull", ship.Transform) { Layer = Layers.Wheel };
        hull.Transform.LocalPosition = new Vector3(0f, Height, 0f);
        hull.Add<MeshFilter>().SharedMesh = MakeHull();
        hull.Add<MeshRenderer>().SharedMaterial = ContentStore.Load<Material>("materials", "wheel/Ship");
        hull.Add<Animator>().Controller = MakeSway();
        return ship;
    }

    private static Mesh MakeHull()
    {
        Vector3 nose = new(0f, 0f, 0.34f), back = new(0f, 0.055f, -0.06f), keel = new(0f, -0.035f, -0.05f);
        var b = new ShapeBuilder();
        // Runs for -1 and 1 and builds the two halves. Nose, back and keel lie at x = 0 and belong
        // to both, so the halves meet without a gap.
        for (var side = -1f; side <= 1f; side += 2f)
        {
            Vector3 tip = new(side * 0.26f, -0.01f, -0.16f), root = new(side * 0.05f, 0.01f, -0.08f);
            b.Face(Shade(1f), nose, back, tip).Face(Shade(0.6f), nose, keel, tip)
                .Face(Shade(0.8f), back, root, tip).Face(Shade(0.5f), keel, root, tip);
            // The rear edge of the wing, and an engine beside the hull.
            b.Face(Shade(1f, 0.9f), root, tip, tip + new Vector3(0f, 0.007f, 0f), root + new Vector3(0f, 0.012f, 0f));
            Vector3 engine = new(side * 0.055f, 0.012f, -0.085f);
            Vector3 aside = new(0.026f, 0f, 0f), above = new(0f, 0.02f, 0f);
            // A flat upright diamond, 0.052 wide and 0.04 high.
            b.Face(Shade(1f, 1f), engine - aside, engine + above, engine + aside, engine - above);
        }
        return b.Build("Hull");
    }

    /// <summary>It never stands quite still.</summary>
    private static AnimatorController MakeSway()
    {
        // The first and last keys are equal, so the loop closes without a jump. The keys lie
        // between 0.185 and 0.225.
        var sway = new Clip("Sway", loop: true).Curve(Channels.Y, new Curve(
            new CurveKey(0f, Height), new CurveKey(1.3f, Height + 0.025f), new CurveKey(2.9f, Height - 0.015f),
            new CurveKey(4f, Height)));
        var controller = new AnimatorController("Sway");
        controller.Layer("Sway").State("Sway", sway);
        return controller;
    }
}
