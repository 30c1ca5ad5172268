/*
 * Unlocks once the reported level reaches the required one.
 */
namespace Achievements;

/// <summary>For a level, as players count them.</summary>
[StoredType("Achievement_ReachedLevel")]
public sealed class Achievement_ReachedLevel : Achievement
{
    public int requiredLevel;

    public override void RegisterCallbacks(AchievementSystem system) => system.OnLevelChanged += (achievement, level) =>
    {
        // Reported levels start at 0, so 9 is enough for a requiredLevel of 10.
        if (level + 1 >= requiredLevel) achievement.SetUnlock(true);
    };
}
