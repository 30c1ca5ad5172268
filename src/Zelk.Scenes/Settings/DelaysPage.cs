namespace Zelk.Scenes;

/// <summary>How late the player hears and sees.</summary>
internal static class DelaysPage
{
    public static void Build(RectTransform page)
    {
    }
}
