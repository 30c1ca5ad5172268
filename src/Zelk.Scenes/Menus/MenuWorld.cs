/*
 * Builds the scene behind the menus: music, a rig with one empty transform for each entry of
 * Places, and a camera. The rig stands where the tuning puts the camera of the track, so that the
 * places are offsets from there. The camera is no child of the rig; its motion controller gets the
 * places and the component that moves it. At the end the camera is handed to the group of the
 * WorldMenu state.
 */
using Zelk.Gameplay;

namespace Zelk.Scenes;

/// <summary>What is behind every menu: a camera that drifts to another place for each screen, and the music.</summary>
internal static class MenuWorld
{
    private const int BeatsOfMenuMusic = 128;
    private const float BlendInBeats = 0.25f;

    /// <summary>How far from where plays are seen, and how far turned from the horizon, in degrees.</summary>
    private static readonly (string State, Vector3 Place, Vector3 Turn)[] Places =
    [
        ("WorldMenu", new(0f, 0.1f, 0f), new(2f, 0f, 0f)),
        ("MainMenu", new(-0.35f, 0.25f, 0f), new(1f, 7f, -1.5f)),
        ("CustomiseMenu", new(0.2f, 0.5f, 0.4f), new(5f, 16f, -3f)),
        ("Achievements", new(-0.4f, 0.6f, 0.3f), new(4f, -14f, 3f)),
        ("TrackUnlocksMenu", new(-0.5f, 0.5f, 0.6f), new(3f, 12f, -3f)),
        ("LevelSelect", new(0.5f, 0.4f, 0.6f), new(-2f, -9f, 2f)),
    ];

    public static SceneObject Build()
    {
        var root = new SceneObject("Menu world");
        var music = new SceneObject("Music", root.Transform).Add<SharedMenuMusic>();
        (music.repeatBeats, music.fadeRange) = (BeatsOfMenuMusic, BlendInBeats);

        // The tuning has to exist: without it, reading trackCamPos below fails.
        var tuning = ContentStore.Load<GameplayVariables>("tuning", "Gameplay")!;
        var rig = new SceneObject("Camera rig", root.Transform);
        rig.Transform.LocalPosition = tuning.trackCamPos;
        var places = new List<Transform>();
        foreach (var (state, at, turn) in Places)
        {
            var place = new SceneObject(state, rig.Transform).Transform;
            // Relative to the rig, so WorldMenu stands 0.1 above trackCamPos, tilted by 2 degrees.
            place.SetLocalPose(at, Rotation.Euler(turn));
            places.Add(place);
        }

        var eye = new SceneObject("Menu camera", root.Transform).Add<Camera>();
        (eye.NearClipPlane, eye.FarClipPlane) = (0.02f, 400f);
        // Built switched off; nothing in Build switches it on.
        eye.Enabled = false;
        var mover = eye.SceneObject.Add<LagToTransform>();
        (mover.m_drag, mover.m_acceleration) = (0.86f, 0.35f);
        // The transforms keep the order of Places.
        var motion = eye.SceneObject.Add<MenuCameraMotionController>();
        (motion.mover, motion.cameraTransforms) = (mover, [.. places]);
        MenuParts.MenuGroup(GameStateManager.GameState.WorldMenu, root.Transform).camera = eye;
        return root;
    }
}
