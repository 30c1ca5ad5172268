/*
 * Builds one hand of the player under the room: a tracked controller with a drumstick in its
 * model, a ray for pointing and a ring for holding a button. AddTo is the entry, called with a
 * side, and the two helpers hang their parts on the hand it makes. Ray and ring start switched
 * off.
 */
using Zelk.XR;

namespace Zelk.Scenes;

/// <summary>A hand of the player: what it holds, and the ray with which it points.</summary>
internal static class HeadsetHand
{
    // In metres of the room.
    private const float RayLength = 2.5f, RayWidth = 0.008f, RingSize = 0.07f;

    public static void AddTo(Transform room, HandSide side)
    {
        var hand = new SceneObject($"{side} hand", room);
        var controller = hand.Add<TrackedController>();
        controller.side = side;
        controller.modelParent = new SceneObject("Model", hand.Transform).Transform;
        // Under the model rather than the hand, so the stick shares whatever happens to the
        // model's transform.
        Drumstick.AddTo(controller.modelParent);
        AddRay(hand);
        AddRing(hand);
    }

    /// <summary>Fills while a button is held to find a new middle of the room.</summary>
    private static void AddRing(SceneObject hand)
    {
        var canvas = Compose.Canvas("Hold", parent: hand.Transform);
        canvas.Mode = CanvasMode.World;
        canvas.SceneObject.Layer = Layers.Hands;
        canvas.Transform.LocalPosition = new Vector3(0f, 0.06f, 0f);
        // The ring is drawn 100 units wide and scaled by 0.0007, which makes 0.07 metres.
        canvas.Transform.LocalScale = new Vector3(RingSize / 100f);
        canvas.Box("Ring", 100f, 100f).Shape(MenuColor.White, radius: 50f, slant: 0f).Outline(12f);
        canvas.SceneObject.SetActive(false);
    }

    private static void AddRay(SceneObject hand)
    {
        var ray = new SceneObject("Ray", hand.Transform) { Layer = Layers.Hands };
        ray.Add<TrackedRay>().Enabled = false;
        var still = ray.Add<XRTransformStabilizer>();
        still.targetTransform = hand.Transform;
        still.useLocalSpace = true;
        var line = ray.Add<LineRenderer>();
        line.SharedMaterial = ContentStore.Load<Material>("materials", "headset/Ray");
        // Points count from the ray's own transform, so the line turns and moves with it without
        // being set again.
        line.InWorldSpace = false;
        line.WidthMultiplier = RayWidth;
        line.Enabled = false;
        // Sets the far end only, 2.5 metres straight ahead.
        line.SetPosition(1, new Vector3(0f, 0f, RayLength));
    }
}
