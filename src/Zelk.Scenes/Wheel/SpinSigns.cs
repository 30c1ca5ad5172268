namespace Zelk.Scenes;

/// <summary>The flash that starts a spin, and the target that closes in on the tap that ends it.</summary>
internal static class SpinSigns
{
    private const int Order = 15;

    public static void AddTo(WheelVisuals wheel)
    {
        wheel.tapTargetsContainer = new SceneObject("Spin signs", wheel.Transform).Transform;
        wheel.spinSwipeTemplate = MakeSwipe(wheel.tapTargetsContainer);
        wheel.tapTargetsAnimatorTemplate = MakeTarget(wheel.tapTargetsContainer);
    }

    private static Animator MakeSwipe(Transform parent)
    {
        var swipe = WheelModel.AddPart(
            parent.SceneObject, "Spin swipe", ArcMesh.Make("Swipe", -50f, 50f, 0.86f, 1f), "Swipe", Order);
        swipe.SceneObject.SetActive(false);
        return Animate(swipe.SceneObject,
            new Clip("Swipe").Curve(Channels.Material("_Progress"), Curve.Linear(0f, 0f, 1f, 1f)));
    }

    /// <summary>Its middle lies at the note's place on the rim. The outer ring shrinks onto the inner one.</summary>
    private static Animator MakeTarget(Transform parent)
    {
        var target = new SceneObject("Tap target", parent);
        target.SetActive(false);
        WheelModel.AddPart(target, "Inner", MakeRing(0.052f, 0.057f), "Target", Order);
        WheelModel.AddPart(target, "Outer", MakeRing(0.057f, 0.0595f), "Target", Order);
        var animator = Animate(target, new Clip("Close")
            .Curve("Outer", Channels.Size, Curve.Linear(0f, 3.2f, 1f, 1f))
            .Curve("Outer", Channels.Material("_Opacity"), Curve.Linear(0f, 0.35f, 1f, 1f)));
        // It stays where the note was, and the wheel goes on.
        var gone = new Curve(new CurveKey(0f, 1f), new CurveKey(0.3f, 0f), new CurveKey(1f, 0f));
        animator.Controller!.Float("Fade").Layer("Fade").State("Fade", new Clip("Fade")
            .Curve("Outer", Channels.Material("_Left"), gone).Curve("Inner", Channels.Material("_Left"), gone)).Follow("Fade");
        return animator;
    }

    private static Mesh MakeRing(float inner, float outer) => ArcMesh.Make("Ring", 0f, 360f, inner, outer);

    private static Animator Animate(SceneObject sign, Clip clip)
    {
        var animator = sign.Add<Animator>();
        animator.Controller = new AnimatorController(sign.Name).Float("Progress");
        animator.Controller.Layer("Progress").State("Progress", clip).Follow("Progress");
        return animator;
    }
}
