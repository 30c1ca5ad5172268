/*
 * The menus of the whole game are used with a scripted headset: entering and leaving it, pointing,
 * dragging and reading hints. HeadsetPlayer moves the right hand and its trigger, while MenuPlayer
 * finds entries by name and works the mouse or keyboard; both act on the one game that the
 * constructor makes for each test. Connecting and disconnecting take several frames, so tests step
 * until XRSystem reports the change before they go on. The last test loses the headset again and
 * again, at different moments, and expects the main menu with a message each time.
 */
using Zelk.Framework;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;
using Zelk.XR;

namespace Zelk.Tests.XR;

/// <summary>Into the headset and out of it again, by the player's wish or against it.</summary>
public sealed class HeadsetWayTests : IDisposable
{
    private readonly ScriptedXrRuntime _headset;
    private readonly WholeGame _game;
    private readonly HeadsetPlayer _player;

    public HeadsetWayTests()
    {
        (_game, _headset) = HeadsetPlayer.Start();
        _player = new HeadsetPlayer(_game, _headset);
    }

    /// <summary>
    /// Read anew at each use, since a click may open another menu and a stored one would then be
    /// out of date.
    /// </summary>
    private static ZelkMenu Menu => GameStateManager.Instance!.CurrentMenu!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_settings_lead_into_the_headset_and_back_to_the_mouse()
    {
        _game.Settle();
        var mouse = MenuPlayer.With(MenuPlayer.Device.Mouse, _game);
        // Kept from the main menu so that it can be checked later: it must be hidden while the
        // headset is connected and come back afterwards.
        var together = MenuPlayer.Find(Menu, "2 players");
        mouse.Use(Menu, "Settings");
        mouse.Use(Menu, "Tab CustomiseHeadset");
        var centre = MenuPlayer.Find(Menu, "Headset").Transform.Parent!.FindChild("Centre")!.SceneObject;
        Assert.False(centre.ActiveInHierarchy);
        mouse.Use(Menu, "Headset", staysInMenus: false);
        _game.StepUntil(static () => XRSystem.Connected);
        _game.Host.Step(60);
        Assert.Equal((false, 0f, true), (XRSystem.CurrentGameCamera!.Enabled, XRSystem.Instance!.BlackFadeAmount, centre.ActiveInHierarchy));

        // Hands have an aim of their own.
        Assert.Equal(100, MenuPlayer.Find(Menu, "MotionAimAssist").Get<ZuNavigableOptionMultiChoice_IntValue>()!.Value!.Value);

        // A list goes on following the hand that has left the menu.
        var row = MenuPlayer.Find(Menu, "Centre").RectTransform!;
        var height = row.Position.Y;
        _player.Point(row);
        // The hand jumps between one degree up and one degree down, and the ray may stray by 0.7
        // at most, so some of the shaking has to be smoothed away.
        Assert.InRange(_player.Shake(), 0f, 0.7f);
        // Shake leaves the hand turned by its last tremble, so it must be aimed at the row again
        // before the drag begins.
        _player.Point(row);
        _headset.RightHand.Trigger.Press();
        _player.Point(row, aside: new Vector3(0f, 2500f, 0f));
        Assert.NotNull(XRPlayerRig.PointedPosition);
        Assert.True(row.Position.Y > height + 0.1f, $"{height} {row.Position.Y}");
        // The trigger that was pulled on the row is let go over the back button. The menu has to
        // stay open through this, because the next step presses that button in earnest.
        _player.Point(MenuPlayer.Find(Menu, "BackButton").RectTransform!);
        _headset.RightHand.Trigger.Release();
        _game.Host.Step(60);

        _player.Use(Menu, "BackButton");
        Assert.True(GameStates.MainMenu.IsActive());
        Assert.False(together.ActiveInHierarchy);
        _player.Use(Menu, "Settings");
        // Without staysInMenus, Use does not settle the game; the wait for the disconnection takes
        // its place.
        _player.Use(Menu, "Headset", staysInMenus: false);
        _game.StepUntil(static () => !XRSystem.Connected);
        Assert.True(XRSystem.CurrentGameCamera!.Enabled);
        _game.Settle();
        mouse.Use(Menu, "BackButton");
        Assert.True(GameStates.MainMenu.IsActive() && together.ActiveInHierarchy);
        // The window fades in again.
        Assert.Equal(0f, XRSystem.Instance.BlackFadeAmount);
        Assert.DoesNotContain(InputDevices.All, static device => device is Headset or HandController);
    }

    /// <summary>A small turn of the hand is a long way on a menu that is far off.</summary>
    [Fact]
    public void A_hand_takes_a_value_two_thirds_of_its_way()
    {
        _player.PutOn();
        _player.Use(Menu, "Settings");
        _player.Use(Menu, "Tab CustomiseSound");
        var option = MenuPlayer.Find(Menu, "MasterVolume").Get<ZuNavigableOptionMultiChoice>()!;
        PlayerSettingsData.Instance!.MasterVolume!.Value = 0;
        var bar = option.dotGraphic!.RectTransform;
        _player.Point(bar);
        _headset.RightHand.Trigger.Press();
        // The trigger stays down while the aim moves by 0.4 of the bar's width, which makes this a
        // drag rather than a click.
        _player.Point(bar, aside: new Vector3(bar.Rect.width * 0.4f, 0f, 0f));
        _headset.RightHand.Trigger.Release();
        // Starting from 0, a drag over 0.4 of the bar should give 0.4 * 0.66 = 0.264 of the range.
        // The tolerance accepts about 0.21 to 0.31, so a value that followed the hand all the way,
        // 0.4, would fail.
        Assert.Equal(0.4f * 0.66f, (float)option.TargetIndex / option.ValueRange.Length, 0.05f);
    }

    [Fact]
    public void The_page_of_controls_says_what_hands_do()
    {
        _player.PutOn();
        XRPlayerSettingsData.Instance!.MotionAlwaysMoves!.Value = 1;
        _player.Use(Menu, "Settings");
        _player.Use(Menu, "Tab CustomiseInputSettings");
        var page = Menu.SceneObject.FindInDescendants<InteractiveInputBindingMenu>()!;
        Assert.All(page.CurrentControllers, static controller => Assert.IsAssignableFrom<IXRGameController>(controller));
        // A hidden picker yields an empty string, so this one comparison checks both that the
        // title is shown and that it is right.
        Assert.Equal("Hand controllers", page.ActiveControllerMappingPicker!.SceneObject.ActiveInHierarchy
            ? InteractiveInputBindingMenu.GetControllerTitle(page.CurrentControllers[0], []) : "");
        Assert.Contains(page.Rows, static row => row.Command == ZelkCommands.MotionReleaseWheel);
        // A text equal to the command's bare name would mean that the row has no wording for
        // players.
        Assert.DoesNotContain(page.Rows, static row => InteractiveInputBindingMenu.GetUserFriendlyStringForCommand(row.Command) == $"{row.Command}");
        // No wheel to take hold of where nobody plays.
        _player.Use(Menu, "BackButton");
        _game.Host.Step(60);
        Assert.False(XRPlayerRig.Instance!.expectedWheelTransform!.SceneObject.ActiveInHierarchy);
    }

    [Fact]
    public void Menus_show_keys_of_both_hands()
    {
        _player.PutOn();
        _player.Use(Menu, "Settings");
        Assert.Equal(2, ZuNavigable.CurrentActiveDefaultMenuControllers.Distinct().Count());
        var back = MenuPlayer.Find(Menu, "BackButton").FindInDescendants<CommandHint>()!;
        Assert.Contains("Glyph", back.text!.Text);
    }

    [Fact]
    public void A_headset_that_is_lost_leaves_the_player_in_a_menu_that_says_so()
    {
        // The fixed seed repeats the same delays in each run, so a failure can be reproduced.
        var random = new Random(28);
        _game.Settle();
        for (var time = 0; time < 100; time++)
        {
            // Out of ten rounds, the first eight lose the headset in a menu, the ninth while it is
            // still starting and the tenth during a song.
            var isInPlay = time % 10 == 9;
            GlobalUIMethods.ToggleVRConnection();
            var isStarting = time % 10 == 8;
            if (!isStarting) _game.StepUntil(static () => XRSystem.Connected);
            if (isInPlay)
            {
                LoadIntoPlayingGameState.LoadTrack(
                    TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
                _game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
            }
            // A starting headset gets only one or two frames, as the upper bound is exclusive, so
            // that it is lost before it connects. Otherwise the loss comes after 0 to 59 frames.
            _game.Host.Step(isStarting ? random.Next(1, 3) : random.Next(60));
            _headset.Lose();
            _game.StepUntil(static () => !XRSystem.Connected && ModalMessageDialog.Instance!.IsActive);
            Assert.Equal((isStarting ? Strings.XR_ConnectionRequired : Strings.XR_DeviceDisconnected).Translation,
                ModalMessageDialog.Instance!.CurrentMessage!.message);
            Assert.True(GameStates.MainMenu.IsActive());
            _game.Settle();
            // The keyboard answers, because the hands went with the headset. The dialog must be
            // closed here, or the next round would find it active before its own message came.
            MenuPlayer.With(MenuPlayer.Device.Keyboard, _game).Use(ModalMessageDialog.Instance, "Affirmative");
        }

        // Its programs may never answer.
        _headset.StartFrames = int.MaxValue;
        GlobalUIMethods.ToggleVRConnection();
        // 260 steps of a quarter second make 65 seconds, within which the game has to give up
        // waiting by itself.
        _game.Host.Step(260, 0.25);
        Assert.Equal((XrState.Off, true), (_headset.State, ModalMessageDialog.Instance!.IsActive));
    }
}
