/*
 * Fills the page for sound, with the volumes first and then the sounds themselves, through the
 * builders of SettingParts, and ends with the button that resets them.
 */
using Zelk.Framework;

namespace Zelk.Scenes;

/// <summary>How loud everything is, and which sounds there are beside the songs.</summary>
internal static class SoundPage
{
    public static void Build(RectTransform page)
    {
        page.Heading("Settings_Volume");
        // The last name picks the effect that is looped while the volume is chosen, so it has to
        // match a sound effect. Volumes go from 0 to 100 in steps of 5.
        page.Volume("Settings_MasterVolume", nameof(PlayerSettingsData.MasterVolume), "masterVolumePreviewSound");
        page.Volume("Settings_MusicVolume", nameof(PlayerSettingsData.MusicVolume), "musicVolumePreviewSound");
        page.Volume("Settings_EffectVolume", nameof(PlayerSettingsData.SFXVolume), "soundVolumePreviewSound");
        page.Volume("Settings_VoiceVolume", nameof(PlayerSettingsData.VoiceVolume), "voiceVolumePreviewSound");
        // Made with Number alone, so no effect is looped for this one.
        page.Number("Settings_PreviewVolume", nameof(PlayerSettingsData.MusicPreviewVolume), 0, 100, 5);

        page.Heading("Settings_Sounds");
        page.Choice("Settings_MenuMusic", nameof(PlayerSettingsData.MenuMusicStyle), "UI_Disabled", "Settings_Usual", "Settings_Calm");
        page.Choice("Settings_NoteSounds", nameof(PlayerSettingsData.PlayNoteTickSFX), SettingParts.OffOn);
        // OnOff here, as 1 is stored for disabled.
        page.Choice("Settings_MissFilter", nameof(PlayerSettingsData._DisableAudioFilter), SettingParts.OnOff);
        page.Choice("Settings_MuteOnLostFocus", nameof(PlayerSettingsData.MuteOnLostFocus), SettingParts.OffOn);
        page.Choice("Settings_AskDevice", nameof(PlayerSettingsData.DisableAudioDeviceChangePopup), SettingParts.OnOff);
        page.ResetButton();
    }
}
