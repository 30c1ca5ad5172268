namespace Zelk.Framework;

public static class SaveDataLoader
{
    /// <summary>The share of the window's pixels at which the world is drawn.</summary>
    public static float CurrentRenderScale => 1f;
}
