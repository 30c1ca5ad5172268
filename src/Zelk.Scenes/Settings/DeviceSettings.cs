/*
 * Builds the rows for mouse, gamepad, motion, vibration and touch, and sorts them into the groups
 * of one SimpleInputSettingsHadler on the page. The builders of SettingParts add a row with each
 * call, so the order of the statements is the order on the page. Build makes the rows up to
 * vibration and leaves the rest to AddTouch, which also hands three of its options to a
 * TouchPanelLayoutMenu. A new row has to be put into a group as well as built, or the handler does
 * not know of it.
 */
using Zelk.Framework;

namespace Zelk.Scenes;

/// <summary>How devices feel. Each setting is there once the player has a device for it.</summary>
internal static class DeviceSettings
{
    public static void Build(RectTransform page, SceneObject bindings)
    {
        var devices = page.SceneObject.Add<SimpleInputSettingsHadler>();
        devices.mappingEntry = [bindings];
        page.Heading("Controls_Feel");
        devices.mouseControls =
        [
            page.Choice("Controls_MouseTurns", nameof(PlayerSettingsData.MouseAlwaysMoves), "Controls_WhileHeld", "Controls_Always").SceneObject,
            page.Choice("Controls_MouseScrolls", nameof(PlayerSettingsData.EnableMouseScrollWheel),
                "UI_Disabled", "Controls_ScrollsMenus", "UI_Enabled").SceneObject,
        ];
        var stick = page.Number("ControllerConfig_Sensitivity", nameof(PlayerInputSettingsProfileStore.SensitivityStick), 10, 300, 10);
        // The handler gets the label here, not the row. The child has to be called "Text", or the
        // lookup fails while the page is built.
        devices.stickSensitivityLabel = stick.SceneObject.RectTransform!.FindChild("Text")!.SceneObject.Get<TranslatedText>();
        // Names follow the stored numbers, so moving one changes what saved settings mean. Motion
        // has seven: 0 is off, 1 to 3 are turn, tilt and nod, and 4 to 6 the same three backwards,
        // so 5 is tilting back.
        devices.gamepadControls =
        [
            page.Choice("Controls_StickStyle", nameof(PlayerInputSettingsProfileStore.GamepadControlStyle),
                "Controls_StickToNotes", "Controls_StickSideways", "Controls_StickRound").SceneObject,
            page.Choice("Controls_Motion", nameof(PlayerInputSettingsProfileStore.UseMotionControls), "UI_Disabled", "Controls_MotionTurn",
                "Controls_MotionTilt", "Controls_MotionNod", "Controls_MotionTurnBack", "Controls_MotionTiltBack", "Controls_MotionNodBack").SceneObject,
        ];
        devices.motionControls =
        [
            page.Choice("Controls_MotionAlways", nameof(PlayerInputSettingsProfileStore.GamepadMotionAlwaysMoves),
                "Controls_WhileHeld", "Controls_Always").SceneObject,
            page.Number("Controls_MotionSensitivity", nameof(PlayerInputSettingsProfileStore.SensitivityGyro), 10, 300, 10).SceneObject,
        ];
        devices.vibrationEnabled = [page.Number("Controls_Vibration", nameof(PlayerInputSettingsProfileStore.HapticFeedbackEnable), 0, 100, 10).SceneObject];
        AddTouch(page, devices);
    }

    private static void AddTouch(RectTransform page, SimpleInputSettingsHadler devices)
    {
        // The heading carries the layout menu and is in the touch group itself, so it belongs with
        // its rows.
        var heading = page.Heading("Controls_Touch");
        var layout = heading.SceneObject.Add<TouchPanelLayoutMenu>();
        var sensitivity = page.Number("Controls_TouchSensitivity", nameof(PlayerInputSettingsProfileStore.SensitivityTouch), 10, 300, 10);
        var aim = page.Number("Controls_TouchAim", nameof(InputAccessibilityPlayerSettings.MotionAimAssist), 0, 100, 5);
        var opacity = page.Number("Controls_WheelOpacity", nameof(PlayerInputSettingsProfileStore.WheelTouchOpacity), 0, 100, 5);
        opacity.Shown();
        devices.touchControls = [heading.SceneObject, sensitivity.SceneObject, aim.SceneObject, opacity.SceneObject];
        // Both rows bear the same label but go by different names, one for each orientation. They
        // have no values of their own, and the layout menu gets them.
        layout.beatTouchOffsetPortraitOption = page.Option("Controls_BeatArea", nameof(PlayerInputSettingsProfileStore.BeatTouchOffsetPortrait));
        layout.beatTouchOffsetLandscapeOption = page.Option("Controls_BeatArea", nameof(PlayerInputSettingsProfileStore.BeatTouchOffsetLandscape));
        devices.touchControlsPortrait =
        [
            layout.beatTouchOffsetPortraitOption.ShownWithBeats(),
            page.Choice("Controls_BeatPlace", nameof(PlayerInputSettingsProfileStore.BeatTouchPositionPortrait), "Settings_Top", "Settings_Bottom")
                .ShownWithBeats(),
        ];
        devices.touchControlsHorizontal =
        [
            layout.beatTouchOffsetLandscapeOption.ShownWithBeats(),
            page.Choice("Controls_BeatPlace", nameof(PlayerInputSettingsProfileStore.BeatTouchPositionLandscape), "Settings_Left", "Settings_Right")
                .ShownWithBeats(),
        ];
        var beatOpacity = page.Number("Controls_BeatOpacity", nameof(PlayerInputSettingsProfileStore.BeatTouchOpacity), 0, 100, 5).ShownWithBeats();
        // Number returns the component that stores the value. The layout menu needs the option
        // itself, which sits on the same object.
        layout.beatTouchOpacityOption = beatOpacity.Get<ZuNavigableOptionMultiChoice>();
        // It comes with the first touch.
        beatOpacity.SetActive(false);
    }

    /// <summary>Without beats on the track no part of the screen is theirs.</summary>
    private static SceneObject ShownWithBeats(this Component setting)
    {
        setting.Shown();
        setting.SceneObject.Add<OverrideTrackPreviewOnSelect>().noteType = NoteColorType.Beat;
        return setting.SceneObject;
    }
}
