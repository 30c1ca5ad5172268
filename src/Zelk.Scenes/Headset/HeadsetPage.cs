/*
 * Fills the settings page for the headset: buttons to start it and to centre the view, then the
 * choices and numbers for hands and picture. Most rows are tied to a property of
 * XRPlayerSettingsData by its name. Two components added here keep working after Build:
 * HeadsetButton on the start row and XRSettingsMenuHandler on the page.
 */
using Zelk.XR;

namespace Zelk.Scenes;

/// <summary>Leads into the headset and back, and sets how hands play in it.</summary>
internal static class HeadsetPage
{
    /// <summary>
    /// Setting names are this prefix and the property's name, so renaming a property also changes
    /// the name under which its setting is looked up.
    /// </summary>
    private const string Prefix = XRPlayerSettingsData.Prefix;

    public static void Build(RectTransform page)
    {
        var start = page.Box("Headset", 0f, SettingParts.RowHeight);
        // Only the first label: HeadsetButton replaces it according to the state of the runtime.
        start.Button("Headset_Start", 17f).Does(GlobalUIMethods.ToggleVRConnection);
        start.Primary();
        var centre = page.Box("Centre", 0f, SettingParts.RowHeight);
        centre.Button("Headset_Centre", 17f).Does(GlobalUIMethods.RequestVROriginReset);

        page.Heading("XRControllerTitle");
        // Both hands offer the same jobs in the same order.
        string[] jobs = ["Settings_Automatic", "Headset_Wheel", "Headset_Drum"];
        page.Choice("Headset_LeftHand", Prefix + nameof(XRPlayerSettingsData.HandModeLeft), jobs);
        page.Choice("Headset_RightHand", Prefix + nameof(XRPlayerSettingsData.HandModeRight), jobs);
        page.Choice("Headset_AlwaysMoves", Prefix + nameof(XRPlayerSettingsData.MotionAlwaysMoves), "Headset_OnTouch", "Controls_Always");
        page.Number("Headset_Distance", Prefix + nameof(XRPlayerSettingsData.WheelDistanceZ), -20, 60, 5);
        page.Number("Headset_Height", Prefix + nameof(XRPlayerSettingsData.WheelDistanceY), -40, 60, 5);
        page.Number("Headset_StickAngle", Prefix + nameof(XRPlayerSettingsData.DrumstickAngle), -60, 60, 5);
        page.Number("Headset_Turning", Prefix + nameof(XRPlayerSettingsData.SensitivityAngular), 0, 200, 10);
        page.Number("Headset_Moving", Prefix + nameof(XRPlayerSettingsData.SensitivityLinear), 50, 200, 10);
        // Without a headset it would be the help for fingers.
        var aim = page.Number("Controls_MotionAim", nameof(InputAccessibilityPlayerSettings.MotionAimAssist), 0, 100, 5);
        // Sits on the start row, which stays visible. On a row that it hides itself, it would stop
        // updating and couldn't show that row again.
        start.SceneObject.Add<HeadsetButton>().onlyInHeadset = [centre.SceneObject, aim.SceneObject];

        page.Heading("Headset_Picture");
        page.Number("Settings_RenderScale", Prefix + nameof(XRPlayerSettingsData.ResolutionScale), 50, 200, 25);
        page.Choice("Headset_Spectator", Prefix + nameof(XRPlayerSettingsData.ShowSpectatorCamera), SettingParts.OffOn);
        var angle = page.Number("Headset_SpectatorAngle", Prefix + nameof(XRPlayerSettingsData.SpectatorCameraFov), 40, 140, 10);
        // The handler gets the whole row of the angle, not just its value.
        page.SceneObject.Add<XRSettingsMenuHandler>().spectatorFOV = angle.SceneObject;
        page.ResetButton();
    }
}
