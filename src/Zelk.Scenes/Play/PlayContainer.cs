/*
 * Builds the template of one player's container and stores its parts in the fields of
 * PlayStateContainer. The order matters where a part hangs below another: the camera container
 * comes before camera and display, and the wheel center before its hold effect and countdown.
 */
namespace Zelk.Scenes;

/// <summary>
/// One player's part of the scene, empty: wheel, track and display are hung into it when a play begins.
/// </summary>
internal static class PlayContainer
{
    public const string Guid = "7a3c5c1a000000000000000000000002";

    public static void Register() => ContentStore.AddTemplate("play", "Container", Guid, Build);

    private static SceneObject Build()
    {
        var root = new SceneObject("Play container");
        var container = root.Add<PlayStateContainer>();
        container.cameraContainer = Below(root, "Camera container");
        container.playerCamera = Below(
            container.cameraContainer.SceneObject, "Player camera").SceneObject.Add<Camera>();
        // The camera starts switched off and draws nothing until other code enables it.
        container.playerCamera.Enabled = false;
        container.wheelContainer = Below(root, "Wheel container");
        container.wheelCenter = Below(container.wheelContainer.SceneObject, "Wheel center");
        // The wheel's top touches the path, under the angle at which the camera looks down.
        var tilt = Rotation.AngleAxis(ContentStore.Load<GameplayVariables>("tuning", "Gameplay")!.wheelCamAngle, Vector3.UnitX);
        // One tilt serves both place and rotation, so the point one unit above the center, in its
        // own axes, falls on the wheel container's origin at any angle. At 30 degrees the center
        // lies at (0, -0.866, -0.5). The angle is read once, while building.
        container.wheelCenter.SetLocalPose(Vector3.Transform(-Vector3.UnitY, tilt), tilt);
        container.holdNoteEdgeStrips = container.wheelCenter.SceneObject.Add<HoldNoteEdgeStrips>();
        container.holdNoteEdgeStrips.system = WheelEffects.AddHoldEdge(container.wheelCenter);
        container.trackSkinContainer = Below(root, "Track skin container");
        container.trackerShipContainer = Below(root, "Tracker ship container");
        container.hudContainer = Below(container.cameraContainer.SceneObject, "Hud container");
        container.trackCanvasContainer = Below(root, "Track canvas container");
        container.tutorialNoteVisualsContainer = Below(root, "Tutorial prompts");
        container.countdownAnimation = AddCountdown(container.wheelCenter.SceneObject);
        TouchPanels.AddTo(container);
        return root;

        static TrackAnimation AddCountdown(SceneObject wheelCenter)
        {
            const float Beats = 4.5f;
            var strokes = WheelModel.AddPart(
                wheelCenter, "Countdown", ArcMesh.Make("Countdown", -13f, 13f, 0.725f, 0.76f), "Countdown",
                WheelModel.WedgeOrder);
            strokes.SceneObject.Layer = Layers.Wheel;
            var countdown = strokes.SceneObject.Add<TrackAnimation>();
            countdown.timeScaleType = TrackAnimationTimeScale.Beat;
            // Time and value rise together from 0 to 4.5, so with the beat time scale _Progress is
            // the number of beats gone by: 2 after two beats.
            countdown.clip = new Clip("Countdown").Curve(
                Channels.Material("_Progress"), Curve.Linear(0f, 0f, Beats, Beats));
            return countdown;
        }

        static Transform Below(SceneObject parent, string name) => new SceneObject(name, parent.Transform).Transform;
    }
}
