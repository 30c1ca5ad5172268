/*
 * Sets up what the renderer and the HUD need to draw a play in a test: tuning, look, container
 * template, items, build settings, translations, colours and a main camera. It is made once the
 * host and window exist, then a song is started, and then Show draws single frames of it. Much of
 * what it sets is global and read by the game's own code, so one stage serves one play at a time.
 * LoadItems also works without a stage, provided GameLook has been loaded.
 */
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
        // Needs the look loaded above, since the item settings come from it.
        LoadItems();

        BuildSettingsAsset.SetInstance(ContentStore.Load<SceneObject>("settings", "BuildSettings")!.Get<BuildSettingsAsset>()!);
        new TranslationSystem().InitSettings(GameLook.SettingsOf<TranslationSystemSettings>("TranslationSystem"));

        ColorValueWrapper.LoadColors(0);

        var eye = new SceneObject("Main Camera");
        _camera = eye.Add<Camera>();
        _camera.NearClipPlane = 0.05f;
        eye.Add<MainCamera>();
        PlayPicture.AddFeatures();
        TrackRenderer.Setup();
    }

    public static ItemSystem LoadItems()
    {
        // Reading on the spot ties progress to the number of passes below and not to the speed of
        // a disk.
        ContentStore.ReadsInBackground = false;
        if (AssetLoadingSystem.Instance is null) _ = new AssetLoadingSystem();
        var items = new ItemSystem();
        items.InitSettings(GameLook.SettingsOf<ItemSystemSettings>("ItemSystem"));
        const int FramesToLoadAll = 20;
        for (var i = 0; i < FramesToLoadAll; i++)
        {
            // Loading moves on in small steps, so the frame loop, the loading system and the items
            // each get a turn per pass. If more items need more passes, the assertion below fails
            // and FramesToLoadAll must be raised.
            FrameLoop.RunFrame();
            AssetLoadingSystem.Instance!.Update();
            items.UpdateInitialising();
        }
        Assert.True(items.AreItemsLoaded);
        return items;
    }

    /// <summary>Off, a long song runs without being drawn.</summary>
    public bool IsSeen { set => _camera.Enabled = value; }

    /// <summary>Draws the play as it stands, seen as the game's camera does.</summary>
    public void Show(TestHost host)
    {
        // Stays on afterwards; a caller that runs the song further unseen turns it off itself.
        IsSeen = true;
        FrameLoop.Add(FramePhase.Update, Track.UpdatePlay);
        // Added after the track's update, because the camera takes its pose from the track's
        // container. Both are removed after the one step, so that frames run in between do not do
        // this work.
        FrameLoop.Add(FramePhase.Update, LookAtTrack);
        host.Step();
        FrameLoop.Remove(FramePhase.Update, Track.UpdatePlay);
        FrameLoop.Remove(FramePhase.Update, LookAtTrack);
    }

    /// <summary>Puts the camera where the game has it.</summary>
    public void LookAtTrack()
    {
        // The first play must already have its container, so this can only be called after a song
        // was started.
        var (at, tuning) = (Track.PlayStates[0].Container!.cameraContainer!, GameplayVariables.Instance);
        // The position is given in the container's space, so the camera follows the track wherever
        // it has turned.
        _camera.Transform.SetPose(at.PointToWorld(tuning.trackCamPos), at.Rotation * MainCamera.DefaultRotation);
        MainCamera.Instance!.UpdateFov();
    }

    /// <summary>
    /// Takes back the Setup at the end of the constructor.
    /// </summary>
    public void Dispose() => TrackRenderer.Cleanup();
}
