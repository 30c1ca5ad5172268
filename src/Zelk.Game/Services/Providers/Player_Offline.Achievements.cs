/*
 * Offers achievements and statistics from a collection that stores them through this provider,
 * with no platform involved.
 */
namespace Zelk.Services;

/// <summary>Achievements and statistics lie among the player's other values.</summary>
public sealed partial class Player_Offline : IAchievementsService, IStatisticsService
{
    private readonly PlayerAchievementAndStatsCollection<PlayerServiceAchievementWrapper> _achievements;

    /// <summary>
    /// Built in the constructor because the factory hands this provider to each achievement, and a
    /// field initializer cannot use the instance.
    /// </summary>
    public Player_Offline() => _achievements = new(definition => new PlayerServiceAchievementWrapper(definition, this));

    public IReadOnlyCollection<IAchievement> Achievements => _achievements.Achievements;

    public bool ProviderMakesAchievementToast => false;

    public IReadOnlyCollection<IStat> Stats => _achievements.Stats.Stats;

    public IAchievement? GetAchievement(string id) => _achievements.GetAchievement(id);

    public IStat? GetStatHandle(string statName) => _achievements.Stats.GetStatHandle(statName);

    /// <summary>
    /// The callback list belongs to the wrapper type, not to this provider; registering the same
    /// callback twice makes it run twice.
    /// </summary>
    public void RegisterAchievementUnlockedCallback(Action callback) => PlayerServiceAchievementWrapper.UpdateCallback += callback;
}
