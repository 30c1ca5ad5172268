/*
 * Fills a page with two groups of settings, for the eyes and for the hands, through the builders
 * of SettingParts, and ends with the button that resets them.
 */
using Zelk.Framework;

namespace Zelk.Scenes;

/// <summary>Help for eyes that too much motion tires, and for hands that need time.</summary>
internal static class HelpPage
{
    public static void Build(RectTransform page)
    {
        page.Heading("Settings_Eyes");
        page.Choice("Settings_LargeMenus", nameof(PlayerSettingsProfileStore.ScaleUI), SettingParts.OffOn);
        // The stored number says what is off, so 1 has to read as disabled. OnOff turns the names
        // round for that.
        page.Choice("Settings_TrackMotion", nameof(TrackPlayerSettings.DisableTrackMotion), SettingParts.OnOff).Shown();
        page.Choice("Settings_CameraShake", nameof(PlayerSettingsData._DisableCameraShake), SettingParts.OnOff);
        // No names are given, so the row starts with an empty list, and the handler on the page
        // gets the option.
        page.SceneObject.Add<AccessibilitySettingsChangeHandler>().trackActivityCurveProfileOption =
            page.Choice("Settings_WorldMotion", nameof(PlayerSettingsData.BackgroundTrackActivityCurveProfile));
        page.Choice("Settings_ScratchFlash", nameof(PlayerSettingsData.DisableScratchColorFlashing), SettingParts.OnOff);
        page.Choice("Settings_SpinFlash", nameof(PlayerSettingsProfileStore.DisableSpinFlash), SettingParts.OnOff);

        page.Heading("Settings_Hands");
        page.Choice("Settings_NoFail", nameof(PlayerSettingsProfileStore.NoFailMode), SettingParts.OffOn);
        page.Number("Controls_AimHelp", nameof(PlayerInputSettingsProfileStore.GamepadAssistAmount), 0, 100, 5);
        page.Choice("Settings_HoldHelp", nameof(PlayerSettingsProfileStore.HoldNoteAssistance), SettingParts.OffOn);
        page.Choice("Settings_Breather", nameof(PlayerSettingsProfileStore.ClearNotesAfterConsecutiveMisses), SettingParts.OffOn);
        page.ResetButton();
    }
}
