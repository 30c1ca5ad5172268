namespace Zelk.Scenes;

/// <summary>
/// What pages of settings are made of. Each part is a row of the page. A text with the key of a setting and "_Tip" behind
/// it explains the setting while it is selected.
/// </summary>
internal static class SettingParts
{
    public const float RowHeight = 36f;

    public static readonly string[] OffOn = ["UI_Disabled", "UI_Enabled"];

    /// <summary>For stored numbers that say what is off.</summary>
    public static readonly string[] OnOff = ["UI_Enabled", "UI_Disabled"];

    private const float ValueShare = 214f, HeadingHeight = 30f;

    public static RectTransform Heading(this RectTransform page, string key)
    {
        var heading = page.Box(key, 0f, HeadingHeight);
        var text = heading.Fill("Text", 10f, 2f, 10f);
        text.Label(key, 15f, TextAlignment.BottomLeft, MenuColor.Accent);
        text.Shrink(15f);
        return heading;
    }

    /// <summary>A setting with a name for each value.</summary>
    /// <param name="value">The name under which it is stored.</param>
    public static ZuNavigableOptionMultiChoice_IntValue Choice(this RectTransform page, string key, string value, params string[] names)
    {
        var setting = page.Stored(key, value);
        (setting.translations, setting.clampDisplayValueToRange) = (names, true);
        return setting;
    }

    /// <summary>A setting that is a number. It can be typed, too.</summary>
    /// <param name="step">Between two numbers that can be chosen.</param>
    public static ZuNavigableOptionMultiChoice_IntValue Number(this RectTransform page, string key, string value, int least, int most, int step = 1)
    {
        var setting = page.Stored(key, value);
        setting.NumberRange = new IntRange(least / step, most / step + 1);
        setting.ValueMultiple = step;
        return setting;
    }

    /// <summary>A volume, which is heard while it is chosen.</summary>
    /// <param name="sound">By its name among the sound effects.</param>
    public static void Volume(this RectTransform page, string key, string value, string sound) =>
        page.Number(key, value, 0, 100, 5).SceneObject.Add<VolumeOptionHandler>().nameOfSoundEffectToLoop = sound;

    /// <summary>Everything else fades while the setting changes, for the player to see on the track what it does.</summary>
    public static void Shown(this Component setting) => setting.SceneObject.Add<FadeOptionListener>();

    /// <summary>A setting whose values come from elsewhere.</summary>
    public static ZuNavigableOptionMultiChoice Option(this RectTransform page, string key, string name)
    {
        var row = page.Box(name, 0f, RowHeight);
        var option = row.Option(key, ValueShare, ValueShare - 32f);
        row.Tip(key + "_Tip");
        return option;
    }

    /// <summary>Explains a control at the foot of the screen while it is selected.</summary>
    public static void Tip(this RectTransform control, string key)
    {
        var tip = control.SceneObject.Add<ZuTooltipPopoutOpener>();
        (tip.tooltipTemplate, tip.tooltip) = (ContentStore.Load<SceneObject>(SettingTip.Guid), key);
    }

    /// <summary>Brings all defaults of the page back.</summary>
    public static void ResetButton(this RectTransform page)
    {
        page.Box("Gap", 0f, 6f);
        var button = page.Box("Reset", 0f, RowHeight);
        button.Button("Settings_Reset", ZelkCommands.RestartSong).Does(page.SceneObject.Add<ZuOptionValueResetGroup>().SetToDefaults);
        button.SceneObject.Add<ZuOptionValueResetButton>();
    }

    private static ZuNavigableOptionMultiChoice_IntValue Stored(this RectTransform page, string key, string value)
    {
        var setting = page.Option(key, value).SceneObject.Add<ZuNavigableOptionMultiChoice_IntValue>();
        setting.ValueName = value;
        return setting;
    }
}
