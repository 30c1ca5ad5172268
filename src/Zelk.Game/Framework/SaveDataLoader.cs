namespace Zelk.Framework;

/// <summary>Applies what the player has set.</summary>
public sealed class SaveDataLoader : GameSystemSingletonNoSetting<SaveDataLoader>
{
    /// <summary>The share of the window's pixels at which the world is drawn.</summary>
    public static float CurrentRenderScale => 1f;
}
