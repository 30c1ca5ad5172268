/*
 * Checks how the controls page follows the devices in use and the stored settings, and how some of
 * those settings act on play and on the page's own practice track. The constructor opens the page
 * and waits until it is fully in, so each test begins there with a fresh game. Tests then add a
 * device, touch the screen or change a stored value, step a few frames so that the page can catch
 * up, and look at which options and rows it holds.
 */
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>The page of the controls shows what the player's devices can do.</summary>
public sealed class DeviceSettingsTests : IDisposable
{
    private readonly WholeGame _game = new();

    /// <summary>
    /// The test framework makes a new object for each test, so devices and settings from one test
    /// do not reach another.
    /// </summary>
    public DeviceSettingsTests()
    {
        _game.Settle();
        GameStates.FindRelativeToDeepestState("CustomiseInputSettings").BecomeActive();
        _game.StepUntil(static () => ZuCustomiseMenu.Instance is { InAmount: 1f });
        _game.Host.Step(10);
    }

    private static PlayerInputSettingsProfileStore Stored => PlayerInputSettingsProfileStore.Instance!;

    [Fact]
    public void Each_kind_of_device_brings_its_own_settings()
    {
        // Keys are as sensitive as sticks.
        Assert.True(IsShown("SensitivityStick"));
        // Joined with "or" under False, so a single one of these being shown is enough to fail.
        Assert.False(IsShown("GamepadControlStyle") || IsShown("SensitivityTouch") || IsShown("MotionAimAssist") || IsShown("BeatTouchOpacity"));
        Assert.True(ZuCustomiseMenu.Instance!.activatePracticeButton!.SceneObject.ActiveSelf);
        InputDevices.Add(new Gamepad());
        Touch();
        // A gamepad and a touch add their settings to the page together; the motion sensitivity
        // waits until motion controls are switched on below.
        Assert.True(IsShown("GamepadControlStyle") && IsShown("SensitivityTouch") && IsShown("MotionAimAssist") && IsShown("BeatTouchOffsetLandscape"));
        Assert.False(IsShown("BeatTouchOffsetPortrait") || IsShown("SensitivityGyro"));
        Assert.False(ZuCustomiseMenu.Instance.activatePracticeButton.SceneObject.ActiveSelf);
        Stored.UseMotionControls.SetValue(1);
        _game.Host.Step();
        Assert.True(IsShown("SensitivityGyro"));
        // The touch hid the practice button, and one key press is enough to bring it back.
        _game.Press(KeyCode.DownArrow);
        Assert.True(ZuCustomiseMenu.Instance.activatePracticeButton.SceneObject.ActiveSelf);
    }

    [Fact]
    public void The_page_offers_what_has_to_be_held_as_soon_as_something_has()
    {
        var menu = ZuCustomiseMenu.Instance!.SceneObject.FindInDescendants<InteractiveInputBindingMenu>()!;
        Assert.False(IsBindable(ZelkCommands.CursorGrabWheel));
        _ = _game.Host.Mouse;
        _game.Host.Step(2);
        // Index 0 means that the mouse does not always move the wheel, so a button to grab it is
        // needed and its row appears.
        MenuPlayer.Find(ZuCustomiseMenu.Instance, "MouseAlwaysMoves").Get<ZuNavigableOptionMultiChoice>()!.TargetIndex = 0;
        _game.Host.Step(2);
        Assert.True(IsBindable(ZelkCommands.CursorGrabWheel));

        InputDevices.Add(new Gamepad());
        _game.Host.Step(2);
        var sticks = menu.enableWithControllerTypes[0].objectsToEnable[0];
        Assert.False(sticks.ActiveSelf);
        // The rows follow the picked kind of device as well as the settings, so the gamepad has to
        // be picked before the motion rows can show.
        menu.ActiveControllerMappingPicker!.TargetIndex = 1;
        Stored.UseMotionControls.SetValue(1);
        _game.Host.Step(2);
        Assert.True(sticks.ActiveSelf);
        // Motion that always moves the wheel needs a way to release it; motion that does not needs
        // a way to grab it. Just one of the two rows is offered at a time.
        Assert.True(IsBindable(ZelkCommands.MotionReleaseWheel) && !IsBindable(ZelkCommands.MotionGrabWheel));
        Stored.GamepadMotionAlwaysMoves.SetValue(0);
        _game.Host.Step(2);
        Assert.True(!IsBindable(ZelkCommands.MotionReleaseWheel) && IsBindable(ZelkCommands.MotionGrabWheel));

        bool IsBindable(ZelkCommands command) => menu.Rows.Any(row => row.Command == command);
    }

    [Fact]
    public void A_mouse_that_has_to_hold_the_wheel_turns_it_only_then()
    {
        PlayerSettingsData.Instance!.MouseAlwaysMoves.SetValue(0);
        LoadIntoPlayingGameState.LoadTrack(
            TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        _game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        Assert.Equal(0f, Turn());
        // The button is not released again, so the second turn happens while the wheel is held.
        _game.Host.Mouse.Buttons[0].Press();
        _game.Host.Step();
        Assert.NotEqual(0f, Turn());

        // Reports 20 units of sideways movement without changing the position and returns the
        // angle of the frame it lands in. A cursor that is not engaged counts as 0, whatever delta
        // it carries.
        float Turn()
        {
            _game.Host.Mouse.Report(_game.Host.Mouse.Position, new Vector2(20f, 0f));
            _game.Host.Step();
            return Track.PlayStates[0].wheelState.currentInputFrame.state is { cursorIsEngaged: true } input ? input.cursorAngleDelta : 0f;
        }
    }

    [Fact]
    public void The_part_for_the_drum_is_typed_switched_off_and_reset()
    {
        Touch();
        var size = MenuPlayer.Find(ZuCustomiseMenu.Instance!, "BeatTouchOffsetLandscape").Get<ZuNavigableOptionMultiChoice>()!;
        Assert.Equal(30, size.TargetIndex);
        var parse = size.GetCallbacks().onValueRequestedForText!;
        // Typed numbers are kept within 0 to 100, so 250 becomes 100, and text that is no number
        // becomes 0.
        Assert.Equal((42, 0, 100), (parse("42"), parse("x"), parse("250")));
        size.TargetIndex = 0;
        _game.Host.Step();
        // At 0 the part is off: the text says so, 0 is stored, and the option for its opacity
        // leaves the page because there is nothing left to see.
        Assert.Equal(("UI_Disabled", 0, false), (size.GetValueText(0), Stored.BeatTouchOffsetLandscape.GetValue(), IsShown("BeatTouchOpacity")));
        size.SceneObject.Get<ZuOptionValueResetter>()!.SetToDefaults();
        _game.Host.Step();
        Assert.Equal((30, true), (size.TargetIndex, IsShown("BeatTouchOpacity")));
    }

    [Fact]
    public void Who_changes_the_part_for_the_drum_sees_it()
    {
        Touch();
        var size = MenuPlayer.Find(ZuCustomiseMenu.Instance!, "BeatTouchOffsetLandscape").Get<ZuNavigableOptionMultiChoice>()!;
        size.SceneObject.Get<ZuNavigable>()!.BecomeSelected();
        // Selecting the option starts a play behind the menu; the part can only be looked at once
        // that play is there.
        _game.StepUntil(static () => ZuCustomiseMenu.Instance!.ActivePlayState is { CurrentDifficulty: TrackData.DifficultyType.Hard });
        Assert.False(IsPartSeen());
        // One step a frame for 20 frames, like somebody holding the key down.
        for (var i = 0; i < 20; i++)
        {
            size.TargetIndex++;
            _game.Host.Step();
        }
        Assert.True(IsPartSeen());
        // The part shows only for a while after a change, and 90 frames without one are enough for
        // it to go.
        _game.Host.Step(90);
        Assert.False(IsPartSeen());

        static bool IsPartSeen() => ZuCustomiseMenu.Instance!.ActivePlayState!.Container!.beatTouchesVisualQuad!.Enabled;
    }

    [Fact]
    public void A_new_strength_of_vibration_is_felt()
    {
        var strongest = 0f;
        // The gamepad hands each strength it is sent to this function, which keeps the highest, so
        // a short pulse between two checks is not missed.
        InputDevices.Add(new Gamepad { SendRumble = strength => strongest = MathF.Max(strongest, strength.X) });
        _game.Host.Step(3);
        Assert.Equal(0f, strongest);
        Stored.HapticFeedbackEnable.SetValue(60);
        _game.Host.Step(4);
        Assert.True(strongest > 0f);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// An option counts as shown if the search below the menu finds one of that name.
    /// </summary>
    private static bool IsShown(string setting)
    {
        var all = new List<ZuNavigableOptionMultiChoice>();
        ZuCustomiseMenu.Instance!.SceneObject.GetAllInDescendants(all);
        return all.Exists(option => option.Name == setting);
    }

    /// <summary>
    /// The finger is gone again when this returns, so what the tests see is what remains after a
    /// touch and not only during it.
    /// </summary>
    private void Touch()
    {
        _game.Host.TouchScreen.Begin(1, Vector2.One);
        _game.Host.Step(2);
        _game.Host.TouchScreen.End(1, Vector2.One);
        _game.Host.Step(2);
    }
}
