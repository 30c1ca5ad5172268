/*
 * Builds the page that measures and sets the player's delays, and the display that is seen during
 * a measuring run. Build puts a CalibrationMenu on the page and hands it the two run buttons and
 * the pickers. AddRunDisplay later looks up that same CalibrationMenu below the customise menu and
 * gives it the text and the progress bar, so the page must have been built there first.
 */
namespace Zelk.Scenes;

/// <summary>How late the player sees and hears: two short runs that measure it, and the numbers for who knows them.</summary>
internal static class DelaysPage
{
    private const float TextHeight = 33f, ButtonHeight = 37f;

    public static void Build(RectTransform page)
    {
        var calibration = page.SceneObject.Add<CalibrationMenu>();
        page.AddText("Calibration_Intro", MenuColor.White);
        calibration.byEyeButton = page.AddRun("ByEye", "Calibration_ByEye", calibration.MeasureByEye);
        calibration.byEyeButton.SceneObject.RectTransform!.Primary();
        page.AddText("Calibration_ByEyeExplain", MenuColor.Soft);
        calibration.byEarButton = page.AddRun("ByEar", "Calibration_ByEar", calibration.MeasureByEar);
        page.AddText("Calibration_ByEarExplain", MenuColor.Soft);

        calibration.inputOffsetPicker = page.Number("Calibration_InputOffset", "InputOffset", -500, 500);
        (calibration.inputOffsetPicker.ValueMultiple, calibration.inputOffsetPicker.ShowNonMultipliedValue) = (Note.TicksPerMillisecond, true);
        calibration.audioLatencyPicker = page.Number("AudioLatency", "AudioLatency", -100, 600);
        calibration.trackSpeedOverride = page.Option("Settings_TrackSpeed", "TrackSpeed");
        // The handler gets the very picker that the calibration has, so both work on one option.
        page.SceneObject.Add<AccessibilitySettingsChangeHandler>().trackSpeedOverrideOption = calibration.trackSpeedOverride;
        page.ResetButton();
    }

    /// <summary>What the player sees over the track while they tap.</summary>
    public static void AddRunDisplay(RectTransform preview, ZuCustomiseMenu menu)
    {
        // Inactive objects are searched too, for the page may be closed at this time. Without a
        // CalibrationMenu below the menu, the assignments that follow would fail.
        var calibration = menu.SceneObject.FindInDescendants<CalibrationMenu>(inactiveToo: true)!;
        var display = preview.Fill("Run", Area.Top(96f));
        display.Panel(MenuColor.Accent, slant: 4f);
        calibration.runDisplay = display.SceneObject;
        var text = display.Fill("Text", 20f, 36f, 20f, 8f);
        calibration.runText = text.Label("", 17f, TextAlignment.Center);
        text.Wrap(17f);
        // The bar is 96 - 16 - 70 = 10 high. It ends 116 before the right edge, where the average
        // takes 16 to 112, so 4 remain between them.
        var dots = display.Fill("Taps", 20f, 16f, 116f, 70f);
        calibration.runProgress = dots.SceneObject.Add<DotCollectionGraphic>();
        calibration.runProgress.ShowAsBar = true;
        calibration.runProgress.ColorIndex = MenuColor.White;
        calibration.runProgress.RaycastTarget = false;
        var average = display.Box("Average", 96f, 20f, -16f, 10f, At.BottomRight);
        menu.averageAccuracyText = average.Label("Calibration_Average", 14f, TextAlignment.CaplineRight, MenuColor.Soft);
        average.Shrink(14f);
        // The average is put into the translated text as a finished string, not as a number.
        menu.averageAccuracyText.ParameterType = TranslatedText.ParamType.String;
        menu.averageAccuracyContainer = average.SceneObject;
        // Hidden from the start. The calibration holds it as runDisplay and can bring it up for a
        // run.
        display.SceneObject.SetActive(false);
    }

    /// <summary>
    /// The name is that of the object, the key that of its text. The navigable is fetched after
    /// Button has made the box into a button, and the caller keeps it.
    /// </summary>
    private static ZuNavigable AddRun(this RectTransform page, string name, string key, Action run)
    {
        var button = page.Box(name, 0f, ButtonHeight);
        button.Button(key, 18f).Does(run);
        return button.SceneObject.Get<ZuNavigable>()!;
    }

    private static void AddText(this RectTransform page, string key, float color)
    {
        var text = page.Box(key, 0f, TextHeight);
        text.Label(key, 14f, TextAlignment.Left, color);
        text.Wrap(14f);
    }
}
