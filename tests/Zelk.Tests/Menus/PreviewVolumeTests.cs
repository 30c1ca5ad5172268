/*
 * Opens the song list in the whole game, clicks the volume button three times and compares the
 * stored setting with the loudness of the preview that is playing. Before that, the dialog that
 * comes up with the list is closed and the preview must have started.
 */
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>The songs of the list can be made silent where they are heard.</summary>
public sealed class PreviewVolumeTests
{
    [Fact]
    public void A_button_on_the_song_steps_through_three_volumes()
    {
        using var game = new WholeGame();
        var player = MenuPlayer.With(MenuPlayer.Device.Mouse, game);
        game.Settle();
        GameStates.LevelSelect.BecomeActive();
        game.StepUntil(static () => ModalMessageDialog.Instance is { InputIsActive: true });
        ModalMessageDialog.Instance!.CloseMenu(immediate: true);
        game.Settle();
        var (volumes, heard) = (new List<int>(), new List<float>());
        game.StepUntil(static () => TrackPreviewHelper.CurrentPreviewPlayState.IsMusicPlaying());
        for (var i = 0; i < 3; i++)
        {
            player.Use(ZuSelectionListMenu.Instance!, "Volume");
            volumes.Add(PlayerSettingsData.Instance!.MusicPreviewVolume!.Value);
            // Two seconds let the preview reach its new loudness before it is measured.
            game.Host.Step(120);
            heard.Add(TrackPreviewHelper.CurrentPreviewPlayState!.PlaybackHandle!.Volume);
        }
        Assert.Equal([0, 50, 100], volumes);
        // Guards the division below, which takes the loudest as its measure.
        Assert.True(heard[2] > 0f);
        // Only ratios are compared, as the full volume need not be 1: 0.4 and 0.8 would give 0.5
        // and 1.
        Assert.Equal([0f, 0.5f, 1f], heard.Select(volume => MathF.Round(volume / heard[2], 2)));
    }
}
