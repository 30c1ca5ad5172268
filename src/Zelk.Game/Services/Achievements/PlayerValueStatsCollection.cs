/*
 * Holds one statistic per id and links each with the achievements it unlocks. CreateStats must run
 * only once, as adding an id again throws.
 */
namespace Zelk.Services;

/// <summary>Statistics that are kept with the player's other numbers.</summary>
public sealed class PlayerValueStatsCollection
{
    private readonly Dictionary<string, PlayerValueIntStat> _integerUserStats = [];

    public IReadOnlyCollection<IStat> Stats => _integerUserStats.Values;

    public IStat? GetStatHandle(string statName) => _integerUserStats.GetValueOrDefault(statName);

    public void CreateStats(IAchievementSystem system)
    {
        // Statistics come first because the achievements below look them up; those without a
        // matching statistic are left out.
        foreach (var stat in system.GetStats() ?? []) _integerUserStats.Add(stat.Id, new PlayerValueIntStat(stat));
        foreach (var achievement in system.GetAchievements())
            if (_integerUserStats.TryGetValue(achievement.StatId, out var stat)) stat.AssociatedAchievements.Add(achievement);
    }
}
