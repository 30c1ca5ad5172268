/*
 * Checks what the game does when sound devices change or the sound is lost: in the menus, during a
 * song, and on the way into one. AudioOutput.ReportDevicesChanged tells the game of a change, and
 * Open makes a real loss or return by moving the driver to another name. StartSong waits until a
 * song plays, while LoadSong only sets the load off, so that a test can cut in before the song
 * begins. Where the dialog asks about new headphones, Affirmative leads to the page for delays and
 * Alternative turns further questions off.
 */
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Other headphones may be much later: the player is asked whether to measure them.</summary>
public sealed class SoundDeviceTests
{
    [Fact]
    public void A_new_sound_device_leads_to_the_page_for_delays_unless_the_player_wants_no_questions()
    {
        using var game = new WholeGame();
        var dialog = ModalMessageDialog.Instance!;
        var player = MenuPlayer.With(MenuPlayer.Device.Keyboard, game);
        game.Settle();
        game.Host.Step(300);

        // Two reports in a row may lead to one question only: a single answer has to leave no
        // dialog open.
        AudioOutput.ReportDevicesChanged();
        AudioOutput.ReportDevicesChanged();
        game.Settle();
        player.Use(dialog, "Affirmative");
        Assert.False(dialog.IsActive);
        Assert.True(CalibrationMenu.IsOpen, $"{GameStates.Root?.GetDeepestActiveState()}");
        // While the page for delays is open, a further change asks nothing.
        AudioOutput.ReportDevicesChanged();
        Assert.False(dialog.IsActive);

        player.Back(ZuCustomiseMenu.Instance!);
        AudioOutput.ReportDevicesChanged();
        game.Settle();
        player.Use(dialog, "Alternative");
        // The answer is stored as a setting, and that keeps the last report from asking again.
        Assert.Equal(1, PlayerSettingsData.Instance!.DisableAudioDeviceChangePopup!.Value);
        AudioOutput.ReportDevicesChanged();
        Assert.False(dialog.IsActive);
    }

    [Fact]
    public void Headphones_that_come_during_a_song_are_measured_in_its_pause()
    {
        using var game = new WholeGame();
        StartSong(game);
        // Kept to show at the end that the same play is still there and has hardly moved.
        var (play, time) = (Track.PlayStates[0], Track.PlayStates[0].CurrentTrackTick);

        AudioOutput.ReportDevicesChanged();
        game.Settle();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Use(ModalMessageDialog.Instance!, "Affirmative");
        Assert.True(CalibrationMenu.IsOpen && Track.IsPaused);
        game.StepUntil(static () => CalibrationMenu.CalibrationPlayState != null);
        CalibrationMenu.Instance!.MeasureByEye();
        game.Host.StepUntil(static () => CalibrationMenu.CalibrationPlayState!.GetMusicTime() > 3);
        Assert.True(ZuCustomiseMenu.Instance!.PreviewHasUserControl);
        Assert.Equal(Track.PlayStates[0], play);
        // The calibration's own play ran for more than 3 seconds of music, yet the song may have
        // gone on by 0.1 seconds at most.
        Assert.InRange((play.CurrentTrackTick - time).ToSeconds(), 0, 0.1);
    }

    [Fact]
    public void Sound_that_breaks_off_pauses_the_song_and_nobody_is_asked_to_measure_silence()
    {
        using var game = new WholeGame();
        // Declared after the game and therefore disposed before it.
        using var driver = new SoundDriver("dummy");
        AudioOutput.Open();
        StartSong(game);
        var player = MenuPlayer.With(MenuPlayer.Device.Keyboard, game);
        Assert.False(ModalMessageDialog.Instance!.IsActive);
        // Each time the player learns why.
        for (var i = 0; i < 2; i++)
        {
            // The device has to be gone before the change is reported, because the report alone
            // would only lead to the question about new headphones.
            Open(driver, "none");
            AudioOutput.ReportDevicesChanged();
            game.StepUntil(static () => Track.IsPaused);
            game.StepUntil(static () => ModalMessageDialog.Instance is { IsActive: true });
            Assert.Equal(Strings.NoSoundDevice.Translation, ModalMessageDialog.Instance!.CurrentMessage!.message);
            game.Settle();
            player.Use(ModalMessageDialog.Instance, "Affirmative");
            game.StepUntil(static () => !ModalMessageDialog.Instance!.IsActive);
            Open(driver, "dummy");
            Assert.False(AudioOutput.IsWithoutDevice);
            // The song goes on only after a device is back, and has to be playing before the next
            // round takes the device away again.
            Track.UnPauseGame();
            game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        }
    }

    /// <summary>
    /// The sound is lost during the load in both cases. What decides is whether there is a device
    /// when the song begins: with "none" it pauses and says why, with "dummy" it plays on.
    /// </summary>
    [Theory]
    [InlineData("none", true)]
    [InlineData("dummy", false)]
    public void A_song_whose_sound_was_lost_while_it_was_loaded_begins_with_a_pause(string atStart, bool pauses)
    {
        using var game = new WholeGame();
        using var driver = new SoundDriver("dummy");
        AudioOutput.Open();
        game.Settle();
        game.Host.Step(300);
        LoadSong();
        game.Host.Step(30);
        // Makes sure that the loss falls into the load and not before or after it.
        Assert.True(GameStates.LaunchToGameTransition.IsActive());
        Open(driver, "none");
        AudioOutput.ReportDevicesChanged();
        Open(driver, atStart);
        game.StepUntil(static () => PlayState.Active is { HasStartedPlaying: true });
        game.Host.Step(60);
        Assert.Equal(pauses, Track.IsPaused);
        if (!pauses) return;
        game.StepUntil(static () => ModalMessageDialog.Instance is { IsActive: true });
        Assert.Equal(Strings.NoSoundDevice.Translation, ModalMessageDialog.Instance!.CurrentMessage!.message);
    }

    /// <summary>
    /// The flag sets when the question is answered. Early, during the load, the song is given up
    /// and the way back ends at the level select. Late, when the loaded song already waits to be
    /// played, the way back lets it begin with its music.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Headphones_that_come_on_the_way_into_a_song_are_measured_before_it(bool isLate)
    {
        using var game = new WholeGame();
        game.Settle();
        game.Host.Step(300);
        GameStates.LevelSelect.BecomeActive();
        var player = MenuPlayer.With(MenuPlayer.Device.Keyboard, game);
        player.Agree(game);
        LoadSong();
        game.Host.Step(10);
        AudioOutput.ReportDevicesChanged();
        game.Host.Step(30);
        if (isLate) game.StepUntil(static () => GameStates.SwitchToPlayingTrackOnceLoaded.IsActive());
        if (isLate) game.Settle();
        player.Use(ModalMessageDialog.Instance!, "Affirmative");
        Assert.True(CalibrationMenu.IsOpen, $"{GameStates.Root?.GetDeepestActiveState()}");
        player.Back(ZuCustomiseMenu.Instance!);
        game.Settle();
        game.Host.Step(60);
        // The song that was there already begins.
        Assert.True((isLate ? GameStates.PlayingTrack : GameStates.LevelSelect).IsActive(), $"{GameStates.Root?.GetDeepestActiveState()}");
        Assert.Equal(isLate, PlayState.Active.IsMusicPlaying());
    }

    private static void Open(SoundDriver driver, string name)
    {
        // The name is changed first and the output reopened after it, so that it comes up with the
        // new driver.
        driver.Change(name);
        AudioOutput.Close();
        AudioOutput.Open();
    }

    /// <summary>
    /// Callers have to step the game on themselves until the song is there.
    /// </summary>
    private static void LoadSong() => LoadIntoPlayingGameState.LoadTrack(
        TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);

    private static void StartSong(WholeGame game)
    {
        game.Settle();
        game.Host.Step(300);
        LoadSong();
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        game.Host.Step(60);
    }
}
