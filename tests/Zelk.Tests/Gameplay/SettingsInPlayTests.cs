using Zelk.Services;
using Zelk.States;

namespace Zelk.Tests.Gameplay;

/// <summary>What only shows while somebody plays.</summary>
public sealed class SettingsInPlayTests
{
    [Fact]
    public void A_play_heeds_what_was_set_while_it_runs()
    {
        using var game = new WholeGame();
        game.Settle();
        var pad = new Gamepad { SendRumble = static _ => { } };
        InputDevices.Add(pad);
        var song = TrackListSystem.PrimaryTrackList!.Handles[0];
        LoadIntoPlayingGameState.LoadTrack(new PlayableTrackDataSetup(song, TrackData.DifficultyType.Easy, default), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        var play = Track.PlayStates[0];
        pad.South.Press();
        game.Host.Step(2);
        pad.South.Release();

        foreach (var strength in new[] { 0, 100 })
        {
            PlayerInputSettingsProfileStore.Instance!.HapticFeedbackEnable.SetValue(strength);
            play.TriggerVibration(NoteType.Tap, 0.5f, duration: 0.2f);
            game.Host.Step();
            Assert.Equal(strength > 0, pad.Rumble != Vector2.Zero);
        }
        foreach (var pauses in new[] { false, true })
        {
            PlayerSettingsData.Instance!.PauseOnLostFocus.SetValue(pauses);
            App.ReportFocus(false);
            game.Host.Step();
            Assert.Equal(pauses, Track.IsPaused);
            App.ReportFocus(true);
        }
    }
}
