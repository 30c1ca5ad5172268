/*
 * Builds the template of the player's rig, which Register hands to the content store. Build makes
 * one tree: the tracked head and both hands hang under the room's floor offset, while the resting
 * head, which carries the menus and the screen camera, stands directly in the room. Order matters
 * within Build, since later lines use as parents the transforms that earlier lines stored in the
 * rig.
 */
using Zelk.XR;

namespace Zelk.Scenes;

/// <summary>The player in the world: a head that sees, two hands, and the place where menus stand.</summary>
internal static class HeadsetRig
{
    public static readonly string Guid = ContentGuid.Of("Headset rig");

    // In metres of the room.
    private const float Near = 0.05f, Far = 250f, CursorSize = 0.03f;

    /// <summary>How much of the view a menu fills from top to bottom, in degrees.</summary>
    private const float MenuAngle = 44f;

    public static void Register() => ContentStore.AddTemplate("t_headset", "Rig", Guid, Build);

    private static SceneObject Build()
    {
        var root = new SceneObject("Headset rig");
        // Switched off before the first component is added, and returned that way: whoever takes
        // the rig has to activate it.
        root.SetActive(false);
        var rig = root.Add<XRPlayerRig>();
        var room = new SceneObject("Room", root.Transform).Add<TrackingSpace>();
        room.floorOffset = Below(room.Transform, "Floor");
        rig.camera = room.camera = AddEye(room.floorOffset, "Head", isHeadset: true);
        rig.camera.SceneObject.Add<TrackedHead>();
        HeadsetHand.AddTo(room.floorOffset, HandSide.Left);
        HeadsetHand.AddTo(room.floorOffset, HandSide.Right);

        // A sibling of the head, not its child, so it does not inherit the head's turning. The
        // spectator camera hangs from it for that reason.
        rig.cameraTransformWithoutRoll = Below(room.floorOffset, "Head without roll");
        rig.spectatorCamera = AddEye(rig.cameraTransformWithoutRoll, "Spectator", isHeadset: false);
        rig.spectatorCamera.SceneObject.SetActive(false);

        rig.currentHeadTransform = Below(room.Transform, "Head at rest");
        rig.titleMenuTransform = Below(rig.currentHeadTransform, "Menus");
        rig.screenCamera = AddEye(rig.titleMenuTransform, "Screen", isHeadset: false);
        // Here the camera component is off, whereas the spectator's whole object is inactive, so
        // the two are switched on in different ways.
        rig.screenCamera.Enabled = false;
        rig.screenCamera.FieldOfView = MenuAngle;
        rig.VRCursor = AddCursor(room.Transform);
        Below(rig.currentHeadTransform, "Preview").SceneObject.Add<NamedTransformLookup>().lookupName = XRPlayerSettingsData.PreviewPlace;
        rig.expectedWheelTransform = Below(root.Transform, "Wheel in reach");
        rig.grabbableWheelConfig = GrabbableWheel.AddTo(rig.expectedWheelTransform);
        rig.tutorialVisuals = HandLesson.AddTo(rig.expectedWheelTransform);
        return root;
    }

    private static Camera AddEye(Transform parent, string name, bool isHeadset)
    {
        var eye = Below(parent, name).SceneObject.Add<Camera>();
        (eye.NearClipPlane, eye.FarClipPlane) = (Near, Far);
        eye.DrawsHeadset = isHeadset;
        return eye;
    }

    private static Transform AddCursor(Transform parent)
    {
        var canvas = Compose.Canvas("Cursor", parent: parent);
        canvas.Mode = CanvasMode.World;
        canvas.SceneObject.Layer = Layers.Hands;
        var cursor = canvas.Box("Ring", 1f, 1f);
        // The ring is 1 by 1 before scaling, so a radius of 0.5 makes it round and CursorSize sets
        // its width.
        cursor.LocalScale = new Vector3(CursorSize);
        cursor.Shape(MenuColor.White, radius: 0.5f, slant: 0f).Outline(0.2f);
        cursor.SceneObject.SetActive(false);
        return cursor;
    }

    private static Transform Below(Transform parent, string name) => new SceneObject(name, parent).Transform;
}
