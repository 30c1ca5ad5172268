namespace Zelk.Services;

/// <summary>Counts what the player does and unlocks achievements.</summary>
public sealed partial class AchievementSystem : GameSystemSingleton<AchievementSystem, AchievementSystemSettings>
{
    /// <summary>The player has been shown a new level.</summary>
    public void LevelChanged(int level)
    {
    }
}
