using Zelk.Framework;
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
}
