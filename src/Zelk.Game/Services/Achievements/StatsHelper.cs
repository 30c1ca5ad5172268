/*
 * Raises statistics by one, either at once through the provider or by way of a cache that
 * DoCachedIncrements empties later. The cache is static and cleared on a static reset, which drops
 * what still waits.
 */
namespace Zelk.Services;

/// <summary>Counts statistics. While somebody plays they wait: no service is asked for anything then.</summary>
public static class StatsHelper
{
    private static readonly Dictionary<string, int> _cachedIncrements = new(16);

    static StatsHelper() => StaticState.OnReset(_cachedIncrements.Clear);

    public static bool ShouldCacheIncrements => GameStates.PlayingTrack.IsActive();

    public static IStat? GetStatHandle(string id) => AchievementSystem.Instance?.StatsProvider?.GetStatHandle(id);

    public static void Increment(IStatMetaData? stat)
    {
        if (stat == null || stat.Id.IsNullOrEmpty()) return;
        // Without a handle the count waits too, even when nobody plays.
        if (!ShouldCacheIncrements && GetStatHandle(stat.Id) is { } handle) handle.Increment(1);
        else _cachedIncrements[stat.Id] = _cachedIncrements.GetValueOrDefault(stat.Id) + 1;
    }

    /// <summary>Hands on what has waited. What nobody takes goes on waiting.</summary>
    public static void DoCachedIncrements()
    {
        if (_cachedIncrements.Count == 0 || ShouldCacheIncrements) return;
        using var done = ListPool<string>.GetBorrowBlock();
        foreach (var (id, count) in _cachedIncrements)
        {
            if (count < 1 || GetStatHandle(id) is not { } handle) continue;
            // Three waiting increments arrive as a single one of 3, so the value is set and
            // achievements are checked once.
            handle.Increment(count);
            done.List.Add(id);
        }
        // Removed after the loop, to leave the dictionary unchanged while it is enumerated.
        foreach (var id in done.List) _cachedIncrements.Remove(id);
    }
}
