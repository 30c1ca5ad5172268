namespace Zelk.Scenes;

/// <summary>A hand of the player: what it holds, and the ray with which it points.</summary>
internal static class HeadsetHand
{
    // In metres of the room.
    private const float RayLength = 2.5f, RayWidth = 0.008f;

    public static void AddTo(Transform room, HandSide side)
    {
        var hand = new SceneObject($"{side} hand", room);
        var controller = hand.Add<TrackedController>();
        controller.side = side;
        controller.modelParent = new SceneObject("Model", hand.Transform).Transform;
        Drumstick.AddTo(controller.modelParent);
        AddRay(hand);
    }

    private static void AddRay(SceneObject hand)
    {
        var ray = new SceneObject("Ray", hand.Transform) { Layer = Layers.Hands };
        ray.Add<TrackedRay>().Enabled = false;
        var line = ray.Add<LineRenderer>();
        line.SharedMaterial = ContentStore.Load<Material>("materials", "headset/Ray");
        (line.InWorldSpace, line.WidthMultiplier, line.Enabled) = (false, RayWidth, false);
        line.SetPosition(1, new Vector3(0f, 0f, RayLength));
    }
}
