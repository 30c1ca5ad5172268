/*
 * Registers and builds the template of a single wedge: a face mesh, an animator on the parent and
 * a colour applier that the animation drives. The controller has separate layers for the lighting
 * state, the press and the jump, and all of them write the size of the face. Clips of the lighting
 * states come from Weights and MakeLight, which both go through Show for what they share. The
 * applier's values are blend weights that the clips set through small setter functions.
 */
using static Zelk.Gameplay.Wheel.Hashes;

namespace Zelk.Scenes;

/// <summary>
/// One coloured slot of the wheel. It gives way when it is tapped, and jumps when it catches a note. Its light comes less often.
/// </summary>
internal static class WheelWedge
{
    public const string Guid = "7a3c5c1b000000000000000000000002";
    private const float Inner = 0.86f, Outer = 0.992f;
    /// <summary>
    /// Names the child object and also serves as the path in the clips, so both must use it for the
    /// size curves to find their target.
    /// </summary>
    private const string Face = "Face";

    public static void Register() => ContentStore.AddTemplate("play", "Wheel wedge", Guid, Build);

    private static SceneObject Build()
    {
        var wedge = new SceneObject("Wedge");
        var face = new SceneObject(Face, wedge.Transform);
        var filter = face.Add<MeshFilter>();
        // The mesh runs from the wedge's border at 0 to the width of a slot, so the wedge's own
        // origin angle is its edge and not its middle.
        filter.SharedMesh = ArcMesh.Make("Wedge", 0f, Wheel.ColorAngle, Inner, Outer);
        var renderer = face.Add<MeshRenderer>();
        renderer.SharedMaterial = ContentStore.Load<Material>("materials", "wheel/Wedge");
        renderer.SortingOrder = WheelModel.WedgeOrder;

        wedge.Add<Animator>().Controller = MakeController();
        var applier = wedge.Add<WheelWedgeColorApplier>();
        applier.ColoredRenderers = [renderer];
        applier.Idle = 1f;

        var parts = wedge.Add<ReplaceableObjectsRoot>();
        parts.replaceableAssets =
        [
            new() { key = "WedgeMesh", originalAsset = filter.SharedMesh, componentsToDrive = [filter] },
            new() { key = "WedgeMaterial", originalAsset = renderer.SharedMaterial, componentsToDrive = [renderer] },
        ];
        return wedge;
    }

    private static AnimatorController MakeController()
    {
        // Keeps small movements from counting as a spin: 0.5 leads to SpinLeft and -0.5 to
        // SpinRight, while a value between -0.3 and 0.3 brings either back to Idle.
        const float Threshold = 0.3f;
        var controller = new AnimatorController("Wedge")
            .Trigger(nameof(Tapped)).Trigger(nameof(TapFlash)).Bool(nameof(Held)).Float(nameof(Spin));
        var states = controller.Layer("State");
        var idle = states.State("Idle", Weights(idle: 1f));
        var held = states.State("Held", Weights(hold: 1f, brightness: 0.35f));
        var lit = states.State("Lit", MakeLight());
        var left = states.State("SpinLeft", Weights(spinLeft: 1f, brightness: 0.3f));
        var right = states.State("SpinRight", Weights(spinRight: 1f, brightness: 0.3f));
        states.Any.To(lit).When(nameof(TapFlash));
        // Lit is left out, so a spin does not cut the light short; it shows once Lit has passed on
        // to Held or Idle.
        foreach (var from in (ReadOnlySpan<AnimatorState>)[idle, held, left, right])
        {
            if (from != left) from.To(left, 0.08f).WhenAbove(nameof(Spin), Threshold);
            if (from != right) from.To(right, 0.08f).WhenBelow(nameof(Spin), -Threshold);
        }
        idle.To(held, 0.03f).When(nameof(Held));
        held.To(idle, 0.15f).WhenNot(nameof(Held));
        left.To(idle, 0.2f).WhenBelow(nameof(Spin), Threshold);
        right.To(idle, 0.2f).WhenAbove(nameof(Spin), -Threshold);
        lit.To(held, 0.12f).When(nameof(Held)).After(0.4f);
        lit.To(idle, 0.1f).After();

        // A press is felt before anybody knows whether it hits.
        var press = controller.Layer("Press");
        var untouched = press.State("Untouched");
        var pressed = press.State("Pressed", new Clip("Press").Curve(Face, Channels.Size, new Curve(
            new CurveKey(0f, 0.968f), new CurveKey(0.04f, 0.968f), new CurveKey(0.16f, 1f))));
        press.Any.To(pressed).When(nameof(Tapped));
        pressed.To(untouched).After();

        // No transition here leads into the jump, so it has to be started by its state name, which
        // nameof ties to the member. The face leaps to 1.075, dips to 0.985 at 0.09 s and settles
        // at 1 by 0.17 s.
        var pulse = controller.Layer("PulseMove", 0f);
        var still = pulse.State("Still");
        pulse.State(nameof(WheelPulseMove), new Clip("Jump").Curve(Face, Channels.Size, new Curve(
            new CurveKey(0f, 1.075f), new CurveKey(0.09f, 0.985f), new CurveKey(0.17f, 1f)))).To(still).After();
        return controller;
    }

    private static Clip MakeLight()
    {
        // Idle rises by the same ease by which the light falls, so Tap and Idle add up to 1:
        // halfway, at 0.11 s, both are 0.5.
        var fall = Curve.EaseInOut(0f, 1f, 0.22f, 0f);
        return Show(new Clip("Light"), Curve.EaseInOut(0f, 0f, 0.22f, 1f), brightness: fall)
            .Curve<WheelWedgeColorApplier>(static (w, x) => w.Tap = x, fall, static w => w.Tap);
    }

    /// <summary>
    /// A weight that the caller leaves out is written as 0 and not skipped, so going from Held to
    /// SpinLeft brings Hold down while SpinLeft comes up.
    /// </summary>
    private static Clip Weights(
        float idle = 0f, float hold = 0f, float spinLeft = 0f, float spinRight = 0f, float brightness = 0f) =>
        Show(new Clip(), Curve.Constant(idle), Curve.Constant(brightness))
            .Curve<WheelWedgeColorApplier>(static (w, x) => w.Hold = x, Curve.Constant(hold), static w => w.Hold)
            .Curve<WheelWedgeColorApplier>(
                static (w, x) => w.SpinLeft = x, Curve.Constant(spinLeft), static w => w.SpinLeft)
            .Curve<WheelWedgeColorApplier>(
                static (w, x) => w.SpinRight = x, Curve.Constant(spinRight), static w => w.SpinRight);

    private static Clip Show(Clip clip, Curve idle, Curve brightness) => clip
        .Curve(Face, Channels.Size, Curve.Constant(1f))
        .Curve<WheelWedgeColorApplier>(static (w, x) => w.Idle = x, idle, static w => w.Idle)
        .Curve<WheelWedgeColorApplier>(
            static (w, x) => w.ScreenBrightness = x, brightness, static w => w.ScreenBrightness);
}
