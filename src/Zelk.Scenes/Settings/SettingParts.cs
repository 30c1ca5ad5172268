namespace Zelk.Scenes;

/// <summary>What pages of settings are made of. Each part is a row of the page.</summary>
internal static class SettingParts
{
    public const float RowHeight = 36f;

    public static readonly string[] OffOn = ["UI_Disabled", "UI_Enabled"];

    private const float ValueShare = 196f;

    /// <summary>A setting with a name for each value.</summary>
    /// <param name="value">The name under which it is stored.</param>
    public static ZuNavigableOptionMultiChoice_IntValue Choice(this RectTransform page, string key, string value, params string[] names)
    {
        var setting = page.Setting(key, value);
        setting.translations = names;
        return setting;
    }

    /// <summary>A setting that is a number. It can be typed, too.</summary>
    /// <param name="step">Between two numbers that can be chosen.</param>
    public static ZuNavigableOptionMultiChoice_IntValue Number(this RectTransform page, string key, string value, int least, int most, int step = 1)
    {
        var setting = page.Setting(key, value);
        setting.NumberRange = new IntRange(least / step, most / step + 1);
        setting.ValueMultiple = step;
        return setting;
    }

    private static ZuNavigableOptionMultiChoice_IntValue Setting(this RectTransform page, string key, string value)
    {
        var option = page.Box(value, 0f, RowHeight).Option(key, ValueShare, ValueShare - 16f);
        var setting = option.SceneObject.Add<ZuNavigableOptionMultiChoice_IntValue>();
        setting.ValueName = value;
        return setting;
    }
}
