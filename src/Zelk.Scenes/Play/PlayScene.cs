namespace Zelk.Scenes;

/// <summary>What a play needs around it: the driver, the camera that follows the track, and the light.</summary>
internal static class PlayScene
{
    private const float Near = 0.02f, Far = 400f;

    public static SceneObject Build()
    {
        var root = new SceneObject("Play");
        var track = new SceneObject("Track", root.Transform).Add<Track>();
        track.gameplayToCompleteMenuCamera = MakeSwing();
        track.animateToEndCameraTime = 2.4f;
        track.mainWheelContainer = new SceneObject("Wheel container", root.Transform).Transform;
        track.cameraContainerTransform = new SceneObject("Camera container", root.Transform).Transform;

        var eye = new SceneObject("Main Camera", track.cameraContainerTransform);
        var camera = eye.Add<Camera>();
        (camera.NearClipPlane, camera.FarClipPlane) = (Near, Far);
        var main = eye.Add<MainCamera>();
        main.tutorialNoteVisualsContainer = new SceneObject("Tutorial prompts", eye.Transform).Transform;
        main.mainDirectionLight = new SceneObject("Light", root.Transform).Add<Light>();
        track.unpauseCountdownCircle = MakeCountdown(camera, root.Transform);
        SongPanel.AddTo(root.Transform);
        EditorScene.AddTo(track.Transform);
        return root;
    }

    /// <summary>Out to the ship with the last note still in the ear, and back before the results are read.</summary>
    private static Curve MakeSwing() => new(new CurveKey(0f, 1f), new CurveKey(0.45f, 0.25f), new CurveKey(0.6f, 0.25f), new CurveKey(1f, 1f));

    /// <summary>A ring in the middle that closes while a pause ends.</summary>
    private static SlantedRectangle MakeCountdown(Camera camera, Transform parent)
    {
        const float Size = 96f, Thickness = 6f;
        var ring = Compose.Canvas("Countdown", camera, parent).Box("Ring", Size, Size)
            .Shape(MenuColor.White, radius: Size / 2f, slant: 0f).Outline(Thickness);
        ring.Enabled = false;
        return ring;
    }
}
