/*
 * Plays one whole evening as a single test: choosing a song, starting it, pausing, moving the
 * wheel and the view, playing to the end and reaching the results. A scripted headset supplies the
 * poses and buttons, HeadsetPlayer works the menus with them, and HandPlayer takes over while the
 * song runs. The steps build on each other, since each one waits for the game state that the next
 * one needs.
 */
using Zelk.Gameplay;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;
using Zelk.XR;

namespace Zelk.Tests.XR;

/// <summary>An evening in the headset, with no other device from the moment it is on.</summary>
public sealed class HeadsetEveningTests : IDisposable
{
    private readonly ScriptedXrRuntime _headset;
    private readonly WholeGame _game;
    private readonly HeadsetPlayer _player;

    public HeadsetEveningTests()
    {
        (_game, _headset) = HeadsetPlayer.Start();
        _player = new HeadsetPlayer(_game, _headset);
    }

    private static ZelkMenu Menu => GameStateManager.Instance!.CurrentMenu!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Hands_choose_a_song_play_it_pause_and_read_the_results()
    {
        _game.Settle();
        GameStates.LevelSelect.BecomeActive();
        _game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        MenuPlayer.With(MenuPlayer.Device.Keyboard, _game).Agree(_game);
        // Copied to an array first, because removing devices changes the collection that is being
        // walked through.
        foreach (var keyboard in InputDevices.All.Where(static device => device is Keyboard or Mouse).ToArray()) InputDevices.Remove(keyboard);
        // Counts the difficulties as played, so that no lesson for newcomers comes before the
        // song.
        XRPlayerSettingsData.Instance!.HasPlayedXRDifficulty!.Value = (int)TrackData.DifficultyType.Zu;
        _player.PutOn();

        _player.Use(Menu, "Play", staysInMenus: false);
        _game.Host.Step(60);
        // The question does not have to come, so it is answered only if it is there after a
        // second.
        if (ModalMessageDialog.Instance!.IsActive) _player.Use(ModalMessageDialog.Instance, "Alternative", staysInMenus: false);
        _game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        var play = Track.PlayStates[0];
        _game.Host.Step(60);

        // A short press pauses, a long one makes where the player looks the middle of the room.
        _player.Push(_headset.LeftHand.Menu);
        _game.StepUntil(static () => GameStates.PausedTrack.IsActive());
        MoveWheel();
        LookAside();
        _player.Use(Menu, "Continue", staysInMenus: false);
        _game.StepUntil(static () => GameStates.PlayingTrack.IsActive());

        var hands = new HandPlayer(_headset);
        // At most 240 seconds of play. A song that has not ended by then fails at the status below
        // instead of running on for ever.
        for (var frame = 0; frame < 60 * 240 && !play.Completed; frame++)
        {
            // The hands aim at the tick one frame ahead, because the step that follows is what
            // reads them. Act decides, MoveHands sets the pose, and only then may the game step.
            hands.Act(play, play.CurrentTrackTick + TrackTick.OneSecond / 60, 1f / 60f);
            hands.MoveHands(1f / 60f);
            _game.Host.Step();
        }
        Assert.Equal(PlayStateStatus.Success, play.playStateStatus);
        _game.StepToResults();
        _game.Settle();
        // The last input came from an XR controller, so no other device has helped.
        Assert.IsType<EngineInputSystemXRController>(InputMapping.LastControllerInput);
    }

    /// <summary>Takes the air with one hand and draws it nearer.</summary>
    private void MoveWheel()
    {
        var before = XRPlayerSettingsData.Instance!.WheelDistanceZ!.Value;
        _headset.RightHand.Grip.Press();
        _game.Host.Step(10);
        // The menus are out of sight while the grip is held, and back at full strength once it is
        // released.
        Assert.Equal(0f, XRSystem.Instance!.GlobalMenuAlpha);
        var standing = ScriptedXrRuntime.Standing;
        var ahead = Vector3.Transform(Vector3.UnitZ, standing.Head.rotation);
        // The hand moves 0.1 along the way the head faces, which has to raise the setting by 20.
        _player.MoveTo(standing with { RightHand = new Pose(standing.RightHand.position + 0.1f * ahead, standing.RightHand.rotation) }, 0.5);
        _headset.RightHand.Grip.Release();
        _game.Host.Step(20);
        Assert.Equal((before + 20, 1f), (XRPlayerSettingsData.Instance.WheelDistanceZ.Value, XRSystem.Instance.GlobalMenuAlpha));
    }

    private void LookAside()
    {
        var turned = Rotation.Euler(0f, 40f, 0f);
        _player.MoveTo(ScriptedXrRuntime.Standing with { Head = new Pose(new Vector3(0.3f, 1.6f, 0f), turned) }, 0.2);
        // Held for 60 frames, this is the long press: it recentres the view and must not also end
        // the pause, as the last line checks.
        _player.Push(_headset.LeftHand.Menu, frames: 60);
        var rig = XRPlayerRig.Instance!;
        var head = rig.camera!.Transform;
        Assert.True(Vector3.Distance(head.Forward, rig.titleMenuTransform!.Forward) < 0.01f);
        // Only place and direction are taken anew. The eyes keep their height of 1.6 above the
        // floor.
        Assert.Equal(1.6f, rig.currentHeadTransform!.LocalPosition.Y, 0.001f);
        Assert.True(GameStates.PausedTrack.IsActive());
    }
}
