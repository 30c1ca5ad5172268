namespace Zelk.Scenes;

/// <summary>
/// The pages of the settings, in the order of their tabs. To add one, write a builder beside <see cref="GamePage"/> and
/// name it here: the tab, and the state that it leads to, follow from that.
/// </summary>
internal static class SettingsPages
{
    private static readonly SettingsPage[] Usual =
    [
        new("CustomiseSettings", "Settings_Game", GamePage.Build),
        new("CustomiseInputSettings", "Controls_Title", ControlsPage.Build),
        new("CustomiseWheelSkin", "Looks_Title", LooksPage.Build),
        new("CustomisePicture", "Settings_Picture", PicturePage.Build),
        new("CustomiseSound", "Settings_Sound", SoundPage.Build),
        new("CustomiseCalibration", "Settings_Delays", DelaysPage.Build),
        new("CustomiseHelp", "Settings_Help", HelpPage.Build),
        new("CustomiseCredits", "Settings_Credits", CreditsPage.Build),
    ];

    private static readonly SettingsPage[] WithHeadset = [.. Usual, new("CustomiseHeadset", "Headset_Title", HeadsetPage.Build)];

    /// <summary>Only who has a headset reads of it.</summary>
    public static SettingsPage[] All => Xr.Runtime is null ? Usual : WithHeadset;
}
