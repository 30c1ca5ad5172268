namespace Zelk.Services;

[StoredType("AchievementSystemSettings")]
public sealed partial class AchievementSystemSettings : GameSettings
{
    public HundredPointVersion ps4TrophyVersion = new() { version = 102 };

    /// <summary>In the order in which menus show them.</summary>
    public List<Achievement> achievements = [];

    /// <summary>Those that belong to this build.</summary>
    public void GetValidAchievements(List<Achievement> result)
    {
        result.Clear();
        foreach (var achievement in achievements)
        {
            if (!achievement.IsAlive() || !achievement.buildCondition.MeetsCondition) continue;
            achievement.Index = result.Count;
            result.Add(achievement);
        }
    }

    /// <summary>102 reads as 01.02.</summary>
    public struct HundredPointVersion
    {
        public int version;

        public override readonly string ToString() => $"{version / 100:00}.{version % 100:00}";
    }
}
