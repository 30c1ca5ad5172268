/*
 * Registers the templates and the mesh for what is seen when a hand meets the wheel. Register ties
 * each builder to a guid, and that guid is how others ask the content store for the result.
 * BuildVisuals makes the points, cursors and drum surfaces, BuildLine the line of a stick and
 * BuildFlash the beam of a hit. The beams and the gem are meshes made in code, and the parts are
 * put together with GrabbableWheel.AddPart.
 */
using Zelk.Rendering;
using Zelk.XR;

namespace Zelk.Scenes;

/// <summary>What is seen where a hand reaches the wheel: its place on the rim, the drum below it, and the flash of a hit.</summary>
internal static class HandTouch
{
    /// <summary>
    /// The guids are made from these names, so a changed name gives another guid.
    /// </summary>
    public static readonly string VisualsGuid = ContentGuid.Of("Headset touch");
    public static readonly string LineGuid = ContentGuid.Of("Headset stick line");
    public static readonly string FlashGuid = ContentGuid.Of("Headset flash");
    public static readonly string CursorGuid = ContentGuid.Of("Headset cursor");

    // In the wheel's units, whose radius is 1.
    private const float LineWidth = 0.012f, QuadWidth = 0.006f, FlashWidth = 0.02f;

    /// <summary>
    /// Has to run before anything is loaded by one of the guids above.
    /// </summary>
    public static void Register()
    {
        ContentStore.AddTemplate("t_headset", "Touch", VisualsGuid, BuildVisuals);
        ContentStore.AddTemplate("t_headset", "Stick line", LineGuid, BuildLine);
        ContentStore.AddTemplate("t_headset", "Flash", FlashGuid, BuildFlash);
        ContentStore.AddAsset("t_headset", "Cursor", CursorGuid, MakeGem);
    }

    private static SceneObject BuildVisuals()
    {
        var root = new SceneObject("Touch");
        var visuals = root.Add<XRHandExternalVisuals>();
        // Drum and edge get no mesh here, only their material and layer.
        visuals.planeRenderer = GrabbableWheel.AddPart(root.Transform, "Drum", "Drum");
        visuals.topLineRenderer = GrabbableWheel.AddPart(root.Transform, "Drum edge", "Drum");
        visuals.touchPointVisual = new SceneObject("Touch point", root.Transform).Transform;
        visuals.touchPointEndVisual = new SceneObject("Touch end", root.Transform).Transform;
        visuals.wheelTouchPointVisual = new SceneObject("Rim point", root.Transform).Transform;
        (visuals.topCursorMeshRenderer, visuals.topCursorMeshFilter) = AddCursor(visuals.wheelTouchPointVisual);
        (visuals.bottomCursorMeshRenderer, visuals.bottomCursorMeshFilter) = AddCursor(visuals.touchPointVisual);
        // The beam is 1 long, so scaling this transform along z sets the length of the connection
        // directly.
        visuals.touchPointConnectionQuad = GrabbableWheel.AddPart(root.Transform, "Connection", "Point", MakeBeam("Connection", QuadWidth)).Transform;
        return root;

        static (MeshRenderer, MeshFilter) AddCursor(Transform parent)
        {
            // The cursor starts without a mesh. AddPart has just added the filter, so the lookup
            // below finds it.
            var cursor = GrabbableWheel.AddPart(parent, "Cursor", "Point");
            return (cursor, cursor.SceneObject.Get<MeshFilter>()!);
        }
    }

    private static SceneObject BuildLine()
    {
        var root = new SceneObject("Stick line") { Layer = Layers.Hands };
        var line = root.Add<LineRenderer>();
        line.SharedMaterial = ContentStore.Load<Material>("materials", "headset/Line");
        // The width is in the wheel's units, so the line is as wide as the wheel's scale makes it.
        line.WidthMultiplier = LineWidth;
        return root;
    }

    /// <summary>Reaches from 0 to 1 along its forward direction, and is stretched from the hand to what it has hit.</summary>
    private static SceneObject BuildFlash()
    {
        var root = new SceneObject("Flash");
        // Inactive from the start, so that the animation doesn't run before the flash is wanted.
        root.SetActive(false);
        GrabbableWheel.AddPart(root.Transform, "Beam", "Flash", MakeBeam("Flash", FlashWidth));
        var controller = new AnimatorController("Flash");
        var layer = controller.Layer("Flash");
        // The path must match the name of the child made above. The alpha falls from 1 to 0 within
        // 0.18 seconds.
        var shine = layer.State("Shine", new Clip().Curve("Beam", Channels.Material("_Alpha"), Curve.EaseInOut(0f, 1f, 0.18f, 0f)));
        // An empty state that is entered once the shine has ended, so being in it means that the
        // flash is over.
        shine.To(layer.State("EffectDoneState", new Clip())).After();
        root.Add<Animator>().Controller = controller;
        return root;
    }

    /// <summary>
    /// Two quads cross at right angles, so that the beam shows a face from more sides than one. The
    /// width counts from the middle: 0.006 makes a beam 0.012 across.
    /// </summary>
    private static Mesh MakeBeam(string name, float width) => new ShapeBuilder()
        .Face(Color.White, new(-width, 0f, 0f), new(-width, 0f, 1f), new(width, 0f, 1f), new(width, 0f, 0f))
        .Face(Color.White, new(0f, -width, 0f), new(0f, -width, 1f), new(0f, width, 1f), new(0f, width, 0f))
        .Build(name);

    /// <summary>Eight faces around a middle that is 1 wide.</summary>
    private static Mesh MakeGem()
    {
        var shape = new ShapeBuilder();
        ReadOnlySpan<Vector3> around = [new(0.5f, 0f, 0f), new(0f, 0f, 0.5f), new(-0.5f, 0f, 0f), new(0f, 0f, -0.5f)];
        for (var i = 0; i < around.Length; i++)
        {
            // The remainder closes the ring: after the last corner, 3, comes corner 0.
            var (a, b) = (around[i], around[(i + 1) % around.Length]);
            // The lower face takes a and b the other way round, so that both faces wind outwards.
            // Four turns with two faces each make eight.
            shape.Face(Color.White, a, new Vector3(0f, 0.5f, 0f), b).Face(Color.White, b, new Vector3(0f, -0.5f, 0f), a);
        }
        return shape.Build("Gem");
    }
}
