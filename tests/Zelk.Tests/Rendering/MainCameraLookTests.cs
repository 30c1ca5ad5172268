/*
 * Checks what the main camera does to the look of a play: the red edges at low health, the zoom
 * and field of view in play and in menus, and its independence from a play drawn by another
 * camera. The first two tests read the resulting numbers from RenderSettings and the projection
 * matrix. The last one draws real frames and compares them pixel by pixel. Each test builds its
 * own play first, because the camera takes its values from the running game.
 */
using System.Numerics;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Rendering;
using Zelk.States;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;
using Zelk.UI;

namespace Zelk.Tests.Rendering;

public class MainCameraLookTests
{
    [Fact]
    public void Edges_turn_red_while_health_is_low_and_the_glow_is_what_the_player_wants()
    {
        using var play = new ScriptedPlay("5000:t");
        _ = new SceneObject("Main Camera", typeof(Camera), typeof(MainCamera));
        play.Until(200);
        Assert.Equal((0f, 0.6f), (RenderSettings.HurtWeight, RenderSettings.BloomOffWeight));

        // The red fades in but leaves at once: 80 ms below the limit it is partly there, after 200
        // ms it is full, and 20 ms after health is back above the limit it is 0.
        play.Play.Health = PlayState.LowHealth - 20;
        play.Until(280);
        Assert.InRange(RenderSettings.HurtWeight, 0.3f, 0.9f);
        play.Until(400);
        Assert.Equal(1f, RenderSettings.HurtWeight);
        play.Play.Health = PlayState.LowHealth + 1;
        play.Until(420);
        Assert.Equal(0f, RenderSettings.HurtWeight);
    }

    [Fact]
    public void Players_choose_how_near_they_play_and_results_are_seen_like_other_menus()
    {
        var host = new TestHost();
        var tuning = GameTuning.Load();
        using var run = new SongRun(TestSongs.Chart("5000:t", TestSongs.Clip()), host);
        (tuning.zoomedScale, tuning.camProjectionOffset) = (0.5f, new Vector3(0f, 0.2f, 0f));
        var camera = new SceneObject("Main Camera", typeof(Camera), typeof(MainCamera)).Get<Camera>()!;

        Assert.Equal(1.1f, GetScale(), 0.001f);
        GraphicsSettingsDataStore.Instance!.GameplayCameraZoom!.Value = 80;
        Assert.Equal(1.5f, GetScale(), 0.001f);
        Assert.Equal(tuning.camFieldOfView, camera.FieldOfView);
        // Kept to show that the results screen changes the camera's own projection but leaves the
        // one for gameplay as it was.
        var inPlay = MainCamera.CurrentGameplayProjectionMatrix;

        GameStates.LevelComplete.BecomeActive();
        Assert.Equal(1f, GetScale(), 0.001f);
        Assert.Equal(tuning.menuFieldOfView, camera.FieldOfView);
        Assert.Equal(inPlay, MainCamera.CurrentGameplayProjectionMatrix);

        // A plain perspective matrix has 1 / tan(fov / 2) in m11, so multiplying by that tangent
        // leaves only the added zoom: 1 without any, 1.5 when the picture is half as large again.
        // No frame is stepped in this test, so UpdateFov has to be called before reading.
        float GetScale()
        {
            MainCamera.Instance!.UpdateFov();
            return camera.Projection.m11 * MathF.Tan(camera.FieldOfView * 0.5f * MathUtils.DegreesToRadians);
        }
    }

    [Fact]
    public void A_play_with_a_camera_of_its_own_looks_the_same_from_wherever_the_menu_is_seen()
    {
        var host = new TestHost(graphics: true);
        using var stage = new PlayStage();
        using var run = new SongRun(TestSongs.Chart("3000:t 3200:m 3400:d", TestSongs.Clip()), host);
        run.Run(player: null, until: 2.5);
        var own = new SceneObject("Own").Add<Camera>();
        (own.Enabled, own.Aspect, own.NearClipPlane) = (false, 1f, 0.05f);
        own.FieldOfView = GameplayVariables.Instance.camFieldOfView;
        stage.LookAtTrack();
        var menu = MainCamera.MainCameraObject!.Transform;
        // The play's own camera starts where the main camera stands and keeps that pose when the
        // main one is moved below.
        own.Transform.SetPose(menu.Position, menu.Rotation);
        var layout = new RenderPlayStateFeature.Layout { fovScale = 1f };
        // Runs in each frame, so both steps below ask for the play to be drawn through this
        // camera, although the camera itself is disabled.
        FrameLoop.Add(FramePhase.LateUpdate, () => TrackRenderer.AddCameraRender(new(own, SongRun.Play, layout)));

        host.Step();
        var near = new Picture();
        // Two empty pictures would also be equal, so the first must show something.
        Assert.True(near.LitIn(0, 0, near.Width, near.Height) > 0.1f);
        menu.SetPose(new Vector3(30f, 20f, -10f), Quaternion.Identity);
        host.Step();
        var far = new Picture().Save("own-camera");
        for (var x = 0; x < near.Width; x++)
            for (var y = 0; y < near.Height; y++) Assert.Equal(near[x, y], far[x, y]);
    }
}
