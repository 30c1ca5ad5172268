using GameSystems.ItemConfig;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Progression;
using Zelk.Rendering;
using Zelk.Scenes;
using Zelk.Tests.Gameplay;
using Zelk.UI;

namespace Zelk.Tests.Rendering;

/// <summary>Everything that a play needs to be seen, without the game around it.</summary>
internal sealed class PlayStage : IDisposable
{
    private readonly Camera _camera;

    public PlayStage()
    {
        GameTuning.Load();
        GameLook.Load();
        GameplayVariables.Instance.playStateContainerTemplate = ContentStore.Load<SceneObject>("play", "Container");
        var items = DataAsset.Create<ItemSystemSettings>();
        items.trackSkinTemplate = ContentStore.Load<SceneObject>("play", "Track skin");
        items.wheelVisualsTemplate = ContentStore.Load<SceneObject>("play", "Wheel");
        items.wheelWedgeTemplate = ContentStore.Load<SceneObject>("play", "Wheel wedge");
        new ItemSystem().InitSettings(items);

        BuildSettingsZu.SetInstance(ContentStore.Load<SceneObject>("settings", "BuildSettings")!.Get<BuildSettingsAsset>()!);
        new TranslationSystem().InitSettings(GameLook.SettingsOf<TranslationSystemSettings>("TranslationSystem"));

        ColorValueWrapper.LoadColors(0);
        PlaySettings.Source = static _ => Settings;
        Settings.NoteMeshes = LoadSkin();

        var eye = new SceneObject("Main Camera");
        _camera = eye.Add<Camera>();
        _camera.NearClipPlane = 0.05f;
        eye.Add<MainCamera>();
        PlayPicture.AddFeatures();
        TrackRenderer.Setup();
    }

    private static PlaySettings Settings { get; } = new();

    private static NoteSkinConfig.CurrentSelectedMeshes LoadSkin()
    {
        var shapes = new NoteSkinConfig.NoteSkinMeshes(ContentStore.Load<MeshCollection>("notes", "Shapes")!.meshes, default);
        var colored = new NoteSkinConfig.CurrentSelectedMeshes.Colored { match = shapes.match, tap = shapes.tap, holdRelease = shapes.holdRelease };
        return new NoteSkinConfig.CurrentSelectedMeshes
        {
            beat = shapes.beat, beatHoldSegment = shapes.beatHoldSegment, beatRelease = shapes.beatRelease,
            spinLeft = shapes.spinLeft, spinRight = shapes.spinRight, noteA = colored, noteB = colored,
        };
    }

    /// <summary>Off, a long song runs without being drawn.</summary>
    public bool IsSeen { set => _camera.Enabled = value; }

    /// <summary>Draws the play as it stands, seen as the game's camera does.</summary>
    public void Show(TestHost host)
    {
        IsSeen = true;
        FrameLoop.Add(FramePhase.Update, Track.UpdatePlay);
        FrameLoop.Add(FramePhase.LateUpdate, LookAtTrack);
        host.Step();
        FrameLoop.Remove(FramePhase.Update, Track.UpdatePlay);
        FrameLoop.Remove(FramePhase.LateUpdate, LookAtTrack);
    }

    /// <summary>Puts the camera where the game has it.</summary>
    public void LookAtTrack()
    {
        var (at, tuning) = (Track.PlayStates[0].Container!.cameraContainer!, GameplayVariables.Instance);
        _camera.Transform.SetPose(at.PointToWorld(tuning.trackCamPos), at.Rotation * MainCamera.DefaultRotation);
        MainCamera.Instance!.UpdateFov();
    }

    public void Dispose() => TrackRenderer.Cleanup();
}
