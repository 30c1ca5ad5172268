/*
 * Registers the wheel with its gradients, wedge and tracker ship, and builds the wheel's template.
 * Build makes the plate, rotor and beat pad through AddPart, gives plate and pad an animator each,
 * adds clip planes and grips, and then lets WheelEffects and SpinSigns fill in their share of the
 * same WheelVisuals. That order matters, since the effects need the spinning part to exist.
 * Animation is made in code: Glow holds a material property at a value, Fall lets it drop to 0,
 * and the controllers switch between such clips. Grip meshes are put together stroke by stroke in
 * AddStroke.
 */
using static Zelk.Gameplay.Wheel.Hashes;

namespace Zelk.Scenes;

/// <summary>
/// The wheel without its wedges: a dark disc with a bright rim, the pad for beats, and a handle on each side.
/// </summary>
internal static class WheelModel
{
    public const string Guid = "7a3c5c1b000000000000000000000001";
    /// <summary>
    /// Orders rise from the plate at 10 to the grips at 14, with the wedges between rotor and pad;
    /// a new part needs a place in this row. WheelWedge reads this one.
    /// </summary>
    public const int WedgeOrder = 12;
    private const int PlateOrder = 10, RotorOrder = 11, PadOrder = 13, GripOrder = 14;

    /// <summary>
    /// The wedges are seen up to this far from the top, where the next ones are taken from the other end.
    /// </summary>
    private const float VisibleHalf = 37.5f;
    /// <summary>
    /// With 6 degrees to each side the jaws span 39 to 51 degrees, just outside the part where
    /// wedges are seen.
    /// </summary>
    private const float GripAngle = 45f;

    public static void Register()
    {
        ParticleGradients.Register();
        WheelWedge.Register();
        TrackerShip.Register();
        ContentStore.AddTemplate("play", "Wheel", Guid, Build);
    }

    private static SceneObject Build()
    {
        var root = new SceneObject("Wheel") { Layer = Layers.Wheel };
        var visuals = root.Add<WheelVisuals>();
        var plate = AddPart(root, "Plate", MakeSquare(), "Plate", PlateOrder);
        // Has to be set before WheelEffects.AddTo, which hangs the wedge flash under it.
        visuals.wheelSpinning = new SceneObject("Wheel Spinning", root.Transform).Transform;
        var rotor = AddPart(visuals.wheelSpinning.SceneObject, "Rotor", MakeSquare(), "Rotor", RotorOrder);
        var pad = AddPart(root, "Beat pad", ArcMesh.Make("Beat pad", -15f, 15f, 0.8f, 0.84f), "BeatPad", PadOrder);
        // Only BeatTap exists in both controllers. TapFlash and Held belong to the plate,
        // BeatUnnecessaryTap and BeatState to the pad.
        visuals.wheelAnimators = [AddAnimator(plate, MakePlateController()), AddAnimator(pad, MakePadController())];
        (visuals.minClipTransform, visuals.maxClipTransform) = (AddClip(root, 1f), AddClip(root, -1f));

        var grips = new SceneObject("Grips", root.Transform);
        visuals.leftGripObject = AddGrip(grips, isMinSide: true);
        visuals.rightGripObject = AddGrip(grips, isMinSide: false);
        visuals.disableWithPreview = [grips];
        visuals.disableWithNeighbours = [plate.SceneObject, rotor.SceneObject];
        visuals.scratchParticleRate = 1.5f;
        WheelEffects.AddTo(visuals);
        SpinSigns.AddTo(visuals);

        root.Add<ReplaceableObjectsRoot>().replaceableAssets =
            [Replaceable("PlateMaterial", plate), Replaceable("RotorMaterial", rotor)];
        return root;
    }

    internal static MeshRenderer AddPart(SceneObject parent, string name, Mesh mesh, string material, int order)
    {
        var part = new SceneObject(name, parent.Transform);
        part.Add<MeshFilter>().SharedMesh = mesh;
        var renderer = part.Add<MeshRenderer>();
        renderer.SharedMaterial = ContentStore.Load<Material>("materials", "wheel/" + material);
        renderer.SortingOrder = order;
        return renderer;
    }

    /// <summary>
    /// Reads the renderer's material at the time of the call, so AddPart must have set it before.
    /// </summary>
    private static ReplaceableObjectsRoot.ReplaceableAsset Replaceable(string key, MeshRenderer renderer) =>
        new() { key = key, originalAsset = renderer.SharedMaterial, componentsToDrive = [renderer] };

    /// <summary>A little larger than the wheel, for the light around the rim.</summary>
    private static Mesh MakeSquare()
    {
        const float Half = 1.1f;
        return new Mesh { Name = "Disc" }
            .SetVertices([new(-Half, -Half, 0f), new(-Half, Half, 0f), new(Half, Half, 0f), new(Half, -Half, 0f)])
            .SetIndices([0, 1, 2, 0, 2, 3]).RecalculateBounds();
    }

    private static Transform AddClip(SceneObject root, float side)
    {
        // The clip faces square to the ray that lies VisibleHalf from the top, and away from the
        // top. For 37.5 degrees and side 1 it looks along (0.79, -0.61), which is perpendicular to
        // the ray (0.61, 0.79); side -1 mirrors this.
        var (sin, cos) = MathF.SinCos(VisibleHalf * MathUtils.DegreesToRadians);
        var clip = new SceneObject("Clip", root.Transform).Transform;
        clip.LocalRotation = Rotation.Look(new Vector3(side * cos, -sin, 0f));
        return clip;
    }

    private static Animator AddAnimator(MeshRenderer renderer, AnimatorController controller)
    {
        var animator = renderer.SceneObject.Add<Animator>();
        animator.Controller = controller;
        return animator;
    }

    private static AnimatorController MakePlateController()
    {
        var controller = new AnimatorController("Plate").Trigger(nameof(TapFlash)).Trigger(nameof(BeatTap)).Bool(nameof(Held));
        var layer = controller.Layer("Flash");
        var still = layer.State("Still", Glow("_Flash", 0f));
        var held = layer.State("Held", Glow("_Flash", 0.12f));
        var tapped = layer.State("Tapped", Fall("_Flash", 0.55f, 0.2f));
        var beat = layer.State("Beat", Fall("_Flash", 1f, 0.3f));
        layer.Any.To(beat).When(nameof(BeatTap));
        layer.Any.To(tapped).When(nameof(TapFlash));
        // Tapped and Beat go back to Still even while Held is set. From there the bool leads on to
        // Held, so a hold shows again by way of Still.
        still.To(held, 0.05f).When(nameof(Held));
        held.To(still, 0.1f).WhenNot(nameof(Held));
        tapped.To(still).After();
        beat.To(still).After();
        return controller;
    }

    private static AnimatorController MakePadController()
    {
        var controller = new AnimatorController("Beat pad")
            .Trigger(nameof(BeatTap)).Trigger(nameof(BeatUnnecessaryTap)).Int(nameof(BeatState));
        var glow = controller.Layer("Glow");
        // The position in this array is the BeatState value that selects the state: 0 None, 1
        // Idle, 2 Held, 3 ActiveBeat. Another order would change what each value shows. A value
        // outside 0 to 3 matches no transition and leaves the state as it is.
        AnimatorState[] states =
        [
            glow.State("None", Glow("_Glow", 0f)), glow.State("Idle", Glow("_Glow", 0.4f)),
            glow.State("Held", Glow("_Glow", 0.8f)), glow.State("ActiveBeat", Glow("_Glow", 1.7f)),
        ];
        // Links each state with the three others, 12 transitions in all. Rising is quick and
        // falling slow: 1 to 3 takes 0.03, 3 to 1 takes 0.2.
        for (var from = 0; from < states.Length; from++)
            for (var to = 0; to < states.Length; to++)
                if (to != from) states[from].To(states[to], to > from ? 0.03f : 0.2f).WhenEqual(nameof(BeatState), to);

        var flash = controller.Layer("Flash");
        var still = flash.State("Still", Glow("_Flash", 0f));
        var hit = flash.State("Hit", Fall("_Flash", 1.4f, 0.28f));
        var empty = flash.State("Unnecessary", Fall("_Flash", 0.3f, 0.12f));
        flash.Any.To(hit).When(nameof(BeatTap));
        flash.Any.To(empty).When(nameof(BeatUnnecessaryTap));
        hit.To(still).After();
        empty.To(still).After();
        return controller;
    }

    private static Clip Glow(string property, float value) =>
        new Clip().Curve(Channels.Material(property), Curve.Constant(value));

    private static Clip Fall(string property, float from, float seconds)
    {
        // Twice the mean slope, so the fall is steepest at its start: 1.4 over 0.28 s gives -10.
        // The time is a divisor and must be above 0.
        var slope = -2f * from / seconds;
        var curve = new Curve(new CurveKey(0f, from, slope, slope), new CurveKey(seconds, 0f));
        return new Clip().Curve(Channels.Material(property), curve);
    }

    /// <summary>
    /// Two jaws that close on the rim. Between them run two rows of notches, one with the wheel and one with the hand,
    /// which mesh while the hand holds the wheel.
    /// </summary>
    private static WheelGripObject AddGrip(SceneObject parent, bool isMinSide)
    {
        var holder = new SceneObject(isMinSide ? "Left grip" : "Right grip", parent.Transform);
        var grip = holder.Add<WheelGripObject>();
        grip.isMinSide = isMinSide;
        (grip.engagedAlpha, grip.disengagedAlpha) = (0.9f, 0.4f);
        grip.topTransform = new SceneObject("Top", holder.Transform).Transform;
        grip.bottomTransform = new SceneObject("Bottom", holder.Transform).Transform;
        var side = isMinSide ? -1f : 1f;
        var top = AddPart(grip.topTransform.SceneObject, "Jaw", MakeJaw(side, 1.046f, 1.055f), "Grip", GripOrder);
        var bottom = AddPart(grip.bottomTransform.SceneObject, "Jaw", MakeJaw(side, 0.833f, 0.842f), "Grip", GripOrder);
        // The hand's notches hang under the top transform and move with it, while the wheel's row
        // hangs under the holder. Their bands, 1.030 to 1.041 and 1.013 to 1.024, leave a gap of
        // 0.006.
        var hand = AddPart(grip.topTransform.SceneObject, "Notches", MakeNotches(1.030f, 1.041f), "GripNotches",
            GripOrder);
        var wheel = AddPart(holder, "Notches", MakeNotches(1.013f, 1.024f), "GripNotches", GripOrder);
        grip.cursorRenderers = [hand];
        grip.wheelRenderers = [wheel];
        grip.renderersToAffectAlpha = [top, bottom, hand, wheel];
        return grip;
    }

    private static Mesh MakeJaw(float side, float inner, float outer)
    {
        const float Half = 6f, Step = 1f, Slant = 0.7f;
        var b = new ShapeBuilder();
        // Makes twelve strokes of 1 degree, the last from 5 to 6. Taking off 0.01 keeps a rounding
        // error from adding a thirteenth. The side mirrors both angle and slant.
        for (var a = -Half; a < Half - 0.01f; a += Step)
            AddStroke(b, side * (GripAngle + a), side * (GripAngle + a + Step), inner, outer, side * Slant, 0.9f);
        return b.Build("Jaw");
    }

    /// <summary>More than are seen at a time, so that they can run by without an end.</summary>
    private static Mesh MakeNotches(float inner, float outer)
    {
        // Grips are placed by the border of a slot, from which their middle lies a slot away.
        const float Middle = 15f, Half = 15f, Step = 2.5f, Width = 0.28f;
        var b = new ShapeBuilder();
        // Both ends are included, which makes 13 notches from 0 to 30 degrees, each 0.56 wide. A
        // step of 2.5 is exact in binary, so rounding does not lose the last one.
        for (var a = -Half; a <= Half; a += Step)
            AddStroke(b, Middle + a - Width, Middle + a + Width, inner, outer, 0f, 0.8f);
        return b.Build("Notches");
    }

    private static void AddStroke(
        ShapeBuilder b, float from, float to, float inner, float outer, float slant, float bright)
    {
        // Corners are pairs of angle and radius, not of x and y: 39 degrees becomes a first
        // coordinate of about 0.681. The slant shifts only the outer corners.
        var (left, right, lean) = (ToRadians(from), ToRadians(to), ToRadians(slant));
        b.Face(ShapeBuilder.Shade(bright), new Vector3(left, inner, 0f), new Vector3(left + lean, outer, 0f),
            new Vector3(right + lean, outer, 0f), new Vector3(right, inner, 0f));

        static float ToRadians(float degrees) => degrees * MathUtils.DegreesToRadians;
    }
}
