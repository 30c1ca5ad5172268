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

        AudioOutput.ReportDevicesChanged();
        AudioOutput.ReportDevicesChanged();
        game.Settle();
        player.Use(dialog, "Affirmative");
        Assert.False(dialog.IsActive);
        Assert.True(CalibrationMenu.IsOpen);
        AudioOutput.ReportDevicesChanged();
        Assert.False(dialog.IsActive);

        player.Back(ZuCustomiseMenu.Instance!);
        AudioOutput.ReportDevicesChanged();
        game.Settle();
        player.Use(dialog, "Alternative");
        Assert.Equal(1, PlayerSettingsData.Instance!.DisableAudioDeviceChangePopup!.Value);
        AudioOutput.ReportDevicesChanged();
        Assert.False(dialog.IsActive);
    }

    [Fact]
    public void Headphones_that_come_during_a_song_are_measured_in_its_pause()
    {
        using var game = new WholeGame();
        StartSong(game);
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
        Assert.InRange((play.CurrentTrackTick - time).ToSeconds(), 0, 0.1);
    }

    [Fact]
    public void Sound_that_breaks_off_pauses_the_song_and_nobody_is_asked_to_measure_silence()
    {
        using var game = new WholeGame();
        using var driver = new SoundDriver("dummy");
        AudioOutput.Open();
        StartSong(game);
        var player = MenuPlayer.With(MenuPlayer.Device.Keyboard, game);
        Assert.False(ModalMessageDialog.Instance!.IsActive);
        // Each time the player learns why.
        for (var i = 0; i < 2; i++)
        {
            OpenWith("none");
            AudioOutput.ReportDevicesChanged();
            game.StepUntil(static () => Track.IsPaused);
            game.StepUntil(static () => ModalMessageDialog.Instance is { IsActive: true });
            Assert.Equal(Strings.NoSoundDevice.Translation, ModalMessageDialog.Instance!.CurrentMessage!.message);
            game.Settle();
            player.Use(ModalMessageDialog.Instance, "Affirmative");
            game.StepUntil(static () => !ModalMessageDialog.Instance!.IsActive);
            OpenWith("dummy");
            Assert.False(AudioOutput.IsWithoutDevice);
            Track.UnPauseGame();
            game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        }

        void OpenWith(string name)
        {
            driver.Change(name);
            AudioOutput.Close();
            AudioOutput.Open();
        }
    }

    private static void StartSong(WholeGame game)
    {
        game.Settle();
        game.Host.Step(300);
        var song = TrackListSystem.PrimaryTrackList!.Handles[0];
        LoadIntoPlayingGameState.LoadTrack(new PlayableTrackDataSetup(song, TrackData.DifficultyType.Easy, default), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        game.Host.Step(60);
    }
}
