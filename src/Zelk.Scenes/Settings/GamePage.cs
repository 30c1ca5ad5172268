namespace Zelk.Scenes;

/// <summary>What happens in a play, whoever plays it.</summary>
internal static class GamePage
{
    public static void Build(RectTransform page)
    {
        page.Choice("Settings_NoFail", "NoFailMode", SettingParts.OffOn);
    }
}
