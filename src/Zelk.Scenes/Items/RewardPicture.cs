using Unlocks;

namespace Zelk.Scenes;

/// <summary>How the picture of a reward moves in its place: small while it is locked; won, it jumps forth when it comes or is looked at.</summary>
internal static class RewardPicture
{
    private const string Locked = "Locked", Won = "Won";

    public static void JumpsWhenWon(this SlantedRectangle picture)
    {
        picture.SceneObject.Add<ScaleMeshEffect>();
        var animator = picture.SceneObject.Add<Animator>();
        (animator.Controller, animator.UnscaledTime) = (MakeJump(), true);
        var state = picture.SceneObject.Add<UnlockableAnimatorHandler>();
        (state.animStateForLocked, state.animStateForUnlocked) = (Locked, Won);
    }

    private static AnimatorController MakeJump()
    {
        var controller = new AnimatorController("Reward");
        var layer = controller.Layer("Base");
        layer.State(Won, new Clip(Won).Curve<ScaleMeshEffect>(Scale, new Curve(new(0f, 0.86f), new(0.1f, 1.12f), new(0.28f, 1f))));
        layer.State(Locked, new Clip(Locked).Curve<ScaleMeshEffect>(Scale, Curve.Constant(0.86f)));
        return controller;

        static void Scale(ScaleMeshEffect picture, float size) => picture.scale = new Vector3(size, size, 1f);
    }
}
