using Zelk.XR;

namespace Zelk.Scenes;

/// <summary>In a headset the track that is shown stands in the room, behind the menu: words need something dark behind them there.</summary>
internal sealed class HeadsetGround : Behaviour
{
    public SceneObject? ground;

    /// <param name="beyond">How far it reaches over the edges of the place.</param>
    public static void AddTo(RectTransform place, float beyond)
    {
        var shape = place.Fill("Headset ground", -beyond, 0f, -beyond).Shape(MenuColor.Deep, 6f);
        (shape.RaycastTarget, shape.Color) = (false, shape.Color.WithAlpha(0.93f));
        place.SceneObject.Add<HeadsetGround>().ground = shape.SceneObject;
    }

    protected override void OnEnable() => OnUpdate();

    protected override void OnUpdate() => ground.SetActiveIfNeeded(XRSystem.Connected);
}
