/*
 * Plays the calibration page as a player with a known delay would, and checks that the page
 * measures that delay. TapAlong does the playing: it presses a button a given number of
 * milliseconds after each note. TapUntilAsked uses it for one calibration run up to the question
 * at its end, and PlaySong for a real song, whose average error shows whether the measured values
 * work. The run by eye sets the offset of the controllers and the run by ear the audio latency, so
 * by eye goes first where both are done.
 */
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Input;
using Zelk.States;
using Zelk.Tests.XR;
using Zelk.UI;
using Device = Zelk.Tests.Menus.MenuPlayer.Device;

namespace Zelk.Tests.Menus;

/// <summary>The page that brings the game in time with its player.</summary>
public sealed class CalibrationMenuTests
{
    private const double Frame = 1.0 / 60.0;
    /// <summary>
    /// In milliseconds; the same for each device, and what the run by eye has to find.
    /// </summary>
    private const int PressesLate = 40;

    /// <summary>
    /// What the player sees reaches the game late. What they hear comes late, too, and is known to come 10 ms late.
    /// </summary>
    [Theory]
    [InlineData(Device.Keyboard, 40)]
    [InlineData(Device.Gamepad, 450)]
    [InlineData(Device.Mouse, 250)]
    public void Who_taps_in_time_is_in_time_after_two_runs(MenuPlayer.Device device, int hearsLate)
    {
        using var game = new WholeGame();
        var player = MenuPlayer.With(device, game);
        var press = GetTapButton(game, device);
        game.Settle();
        player.Use(GameStateManager.Instance!.CurrentMenu!, "Settings");
        var settings = ZuCustomiseMenu.Instance!;
        player.Use(settings, "Tab CustomiseCalibration");

        player.Use(settings, "ByEye", staysInMenus: false);
        // The text shows the note that comes.
        game.StepUntil(static () => CalibrationMenu.CalibrationPlayState != null);
        var note = CalibrationMenu.CalibrationPlayState!.NoteData!.GetNote(0);
        Assert.Contains(note.IsColoredNoteToHit ? "\"Tap " : "\"Match ", new TranslationReference("Calibration_ByEyeExplain").Translation);
        // The run by eye must be silent, or the player could tap to the sound; the run by ear
        // further down must be heard.
        Assert.Equal(0f, TapUntilAsked(game, press, static () => PressesLate));
        player.Use(ModalMessageDialog.Instance!, "Affirmative");
        // An offset is counted in hundredths of a millisecond and is negative for late presses: 40
        // ms late gives -4000, give or take 2 ms.
        Assert.All(InputMapping.AllControllers, static controller =>
            Assert.InRange(controller.GetTimeOffsetInTicks(), -PressesLate * 100 - 200, -PressesLate * 100 + 200));

        // The other run is next.
        if (device != Device.Mouse) Assert.Equal("ByEar", EventSystem.Current!.SelectedObject?.Name);

        var latency = TrackPlaybackSystem.Instance!.GetLatencyValue()!;
        Assert.Equal(10, latency.Value);
        player.Use(settings, "ByEar", staysInMenus: false);
        // The sound comes 10 + hearsLate late, and the game already makes up for latency.Value of
        // it. With the keyboard that is 40 + 10 + 40 - 10 = 80 ms after the note, of which 40 are
        // known from the run by eye, so the latency has to grow from 10 to 50.
        Assert.InRange(TapUntilAsked(game, press, () => PressesLate + 10 + hearsLate - latency.Value), 0.02f, 1f);
        player.Use(ModalMessageDialog.Instance!, "Affirmative");
        Assert.InRange(latency.Value, 10 + hearsLate - 2, 10 + hearsLate + 2);

        player.Back(settings);
        Assert.True(GameStates.MainMenu.IsActive());
        // The function reads the latency anew, now about 10 + hearsLate, so the taps come some 40
        // ms late and the controller's offset takes that away.
        Assert.InRange(PlaySong(game, press, () => PressesLate + 10 + hearsLate - latency.Value), -2, 2);
        if (device == Device.Gamepad) return;
        // A device that is plugged in after the runs has to be in time as well. The latency is
        // settled by now, so only PressesLate is left.
        var late = new Gamepad();
        InputDevices.Add(late);
        game.Host.Step();
        Assert.InRange(PlaySong(game, isDown => Press(late.South, isDown), static () => PressesLate), -2, 2);
    }

    [Fact]
    public void A_hand_that_still_points_at_the_button_taps()
    {
        var (game, headset) = HeadsetPlayer.Start();
        // A deconstruction cannot be a using declaration, so a second name disposes of the game.
        using var played = game;
        var player = new HeadsetPlayer(game, headset);
        player.PutOn();
        OpenPage(game);
        player.Use(ZuCustomiseMenu.Instance!, "ByEye", staysInMenus: false);
        TapUntilAsked(game, isDown => Press(headset.RightHand.Trigger, isDown), static () => PressesLate);
        player.Use(ModalMessageDialog.Instance!, "Affirmative", staysInMenus: false);
        game.StepUntil(static () => !ModalMessageDialog.Instance!.IsActive);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(3, true)]
    public void A_run_that_is_broken_off_asks_only_when_it_has_an_average(int taps, bool asks)
    {
        using var game = new WholeGame();
        OpenPage(game);
        CalibrationMenu.Instance!.MeasureByEye();
        game.StepUntil(static () => ZuCustomiseMenu.Instance!.PreviewHasUserControl);
        var preview = CalibrationMenu.CalibrationPlayState!;
        // Notes count from 0, so this is the time of the last note that the run needs.
        var lastNote = preview.NoteData!.GetNote(taps - 1).tick.ToSeconds();
        // A negative delay taps before the note. By the time the music passes the last note, its
        // tap was given 250 ms earlier.
        TapAlong(game, preview, GetTapButton(game, Device.Keyboard), static () => -250, () => preview.GetMusicTime() > lastNote);
        game.Press(KeyCode.Escape);
        Assert.False(ZuCustomiseMenu.Instance!.PreviewHasUserControl);
        Assert.Equal(asks, ModalMessageDialog.Instance!.IsActive);
        if (asks) Assert.Contains("250 ms early", ModalMessageDialog.Instance.CurrentMessage!.message);
        Assert.True(CalibrationMenu.IsOpen);
    }

    [Fact]
    public void What_is_typed_counts_for_every_device()
    {
        using var game = new WholeGame();
        InputDevices.Add(new Gamepad());
        OpenPage(game);
        Type(game, CalibrationMenu.Instance!.inputOffsetPicker!);
        Type(game, CalibrationMenu.Instance.audioLatencyPicker!);
        Assert.Equal(2, InputMapping.AllControllers.Count);
        // 35 ms are 3500 hundredths, for the keyboard and for the gamepad alike.
        Assert.All(InputMapping.AllControllers, static controller => Assert.Equal(3500, controller.GetTimeOffsetInTicks()));
        Assert.Equal(35, TrackPlaybackSystem.Instance!.GetLatencyValue()!.Value);

        static void Type(WholeGame game, ZuNavigableOptionMultiChoice_IntValue setting)
        {
            // The digits go to the selected option, so it is selected first and given ten frames
            // before 3 and 5 are pressed.
            setting.SceneObject.Get<ZuNavigableOptionMultiChoice>()!.navigable!.BecomeSelected();
            game.Host.Step(10);
            game.Press(KeyCode.Alpha3);
            game.Press(KeyCode.Alpha5);
        }
    }

    /// <summary>
    /// Goes to the page by its state instead of through the menus, and returns only when the
    /// preview has a play state, which is there later than the call that opens the page.
    /// </summary>
    private static void OpenPage(WholeGame game)
    {
        game.Settle();
        GameStates.FindRelativeToDeepestState("CustomiseCalibration").BecomeActive();
        game.StepUntil(static () => CalibrationMenu.IsOpen && CalibrationMenu.CalibrationPlayState != null);
        game.Settle();
    }

    /// <summary>
    /// Gives an action that presses on true and lets go on false. The gamepad is looked up at each
    /// call, so one has to be plugged in before the first press.
    /// </summary>
    private static Action<bool> GetTapButton(WholeGame game, Device device) => device switch
    {
        Device.Keyboard => isDown => PressKey(game.Host.Keyboard, isDown),
        Device.Mouse => isDown => Press(game.Host.Mouse.Buttons[0], isDown),
        _ => isDown => Press(InputDevices.All.OfType<Gamepad>().First().South, isDown),
    };

    private static void PressKey(Keyboard keyboard, bool isDown)
    {
        if (isDown) keyboard.Press(KeyCode.J);
        else keyboard.Release(KeyCode.J);
    }

    private static void Press(ButtonControl button, bool isDown)
    {
        if (isDown) button.Press();
        else button.Release();
    }

    /// <returns>How loud it was while the player waited for the first note.</returns>
    private static float TapUntilAsked(WholeGame game, Action<bool> press, Func<int> late)
    {
        // Taps count only once the preview has the controls, so nothing is pressed before.
        game.StepUntil(static () => ZuCustomiseMenu.Instance!.PreviewHasUserControl);
        game.Host.Step();
        Assert.Equal(MouseWrapper.MousePresent, Cursor.IsHeld);
        var preview = CalibrationMenu.CalibrationPlayState!;
        // The run is cut into three stretches to listen during the middle one, from 2 to 4.5
        // seconds. The tapping goes on through all three, so that no note is missed for the sake
        // of the measurement.
        TapAlong(game, preview, press, late, () => preview.GetMusicTime() > 2);
        game.Host.Sound.Listen();
        TapAlong(game, preview, press, late, () => preview.GetMusicTime() > 4.5);
        var loudest = game.Host.Sound.Heard.Max(MathF.Abs);
        TapAlong(game, preview, press, late, static () => ModalMessageDialog.Instance!.IsActive);
        Assert.False(ZuCustomiseMenu.Instance!.PreviewHasUserControl);
        game.Settle();
        return loudest;
    }

    /// <returns>How far off the taps were on average, in milliseconds.</returns>
    private static double PlaySong(WholeGame game, Action<bool> press, Func<int> late)
    {
        var song = TrackListSystem.UtilityTrackList!.GetTrackById(TrackList.CALIBRATION_ID);
        LoadIntoPlayingGameState.LoadTrack(new PlayableTrackDataSetup(song, TrackData.DifficultyType.Easy, default), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        var play = Track.PlayStates[0];
        TapAlong(game, play, press, late, () => play.GetMusicTime() > 20);
        // Notes without an offset were not hit and are left out; dividing by 100 turns ticks into
        // milliseconds.
        var offsets = play.ScoreState!.noteStates.Where(static note => note.tickOffset != null).Select(static note => note.tickOffset!.Value / 100.0).ToList();
        // Guards the average: a few lucky hits must not pass for a song played in time.
        Assert.True(offsets.Count > 15, $"{offsets.Count} notes hit");
        // Leaves the song and waits for the song list, so that the caller can play again.
        GameStates.WorldMenu.BecomeActive();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Host.Step(60);
        // What is new there is explained.
        ModalMessageDialog.Instance!.CloseMenu(immediate: true);
        return offsets.Average();
    }

    /// <summary>Presses so many milliseconds after each note.</summary>
    private static void TapAlong(WholeGame game, PlayState play, Action<bool> press, Func<int> late, Func<bool> until)
    {
        // At most 3600 frames, a minute at 60 per second, so a condition that never comes true
        // ends in a failed test and not in a hang.
        for (var i = 0; i < 3600 && !until(); i++)
        {
            var now = play.GetMusicTime();
            var notes = play.NoteData!;
            // The moment in the music that the player reacts to now. With a delay of 40 ms and the
            // music at 10.000 s that is 9.960 s.
            var from = now - late() / 1000.0;
            // The first note that is not before that moment.
            var next = notes.GetLastNoteIndexBeforeTick(from.ToTrackTick()) + 1;
            // The time left until the press is due: a note at 9.970 s gives 0.010 s. After the
            // last note it is too large ever to press.
            var wait = next < notes.noteCount ? notes.GetNote(next).tick.ToSeconds() - from : double.MaxValue;
            if (wait <= Frame)
            {
                // The press falls between two frames, so it is stamped with its exact time, here
                // 10 ms from now. Without the stamp the result could be off by up to a frame, far
                // more than the 2 ms allowed.
                InputDevices.ReportedAt = Clock.UnscaledNow + wait;
                press(true);
                // Back to null, so that other input does not carry this time.
                InputDevices.ReportedAt = null;
            }
            game.Host.Step();
            // Let go after one frame, so that the next note gets a fresh press.
            if (wait <= Frame) press(false);
        }
        // The loop also ends when the frames run out, which must not pass for success.
        Assert.True(until());
    }
}
