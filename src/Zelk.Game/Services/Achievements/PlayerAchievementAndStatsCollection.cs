namespace Zelk.Services;

/// <summary>What one service keeps of every achievement and statistic of the game.</summary>
/// <param name="create">Makes what the service keeps of an achievement.</param>
public sealed class PlayerAchievementAndStatsCollection<TAchievement>(Func<IAchievementMetaData, TAchievement> create)
    where TAchievement : PlayerServiceAchievementWrapper
{
    private readonly List<IAchievement> m_achievements = [];
    private readonly Dictionary<string, TAchievement> m_achievementForId = [];
    private readonly Dictionary<string, TAchievement> m_achievementsForPlatformId = [];

    public PlayerValueStatsCollection Stats { get; } = new();

    public IReadOnlyCollection<IAchievement> Achievements => m_achievements;

    public bool Initialised { get; set; }

    public TAchievement? GetAchievement(string id) => m_achievementForId.GetValueOrDefault(id);

    public TAchievement? GetAchievementForPlatformId(string platformId) => m_achievementsForPlatformId.GetValueOrDefault(platformId);

    /// <summary>Asked every frame: the game's own list comes some time after the start.</summary>
    /// <returns>Whether it was there just now.</returns>
    public bool InitAchievements()
    {
        if (Initialised || Game.Instance.Alive()?.GetSystemInterface<IAchievementSystem>() is not { HasAppliedSettings: true } system) return false;
        Initialised = true;
        Stats.CreateStats(system);
        foreach (var definition in system.GetAchievements())
        {
            var achievement = create(definition);
            if (m_achievementForId.TryAdd(definition.Id, achievement)) m_achievements.Add(achievement);
            m_achievementsForPlatformId.TryAdd(achievement.PlatformId, achievement);
        }
        // Until now none of them counted as won.
        AchievementSystem.AchievementStateChangeIndex++;
        return true;
    }
}
