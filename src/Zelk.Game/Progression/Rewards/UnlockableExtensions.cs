/*
 * Tells which rewards are locked or not yet looked at, from the ids in the player's UnseenUnlocks.
 * The range of their levels is cached in a static field, so that most rewards can be ruled out by
 * level before the ids are searched. A change of the ids works the range out anew, and a state
 * reset clears it.
 */
namespace Unlocks;

public static class UnlockableExtensions
{
    private static IntRange? _unseenUnlocksLevelRange;

    static UnlockableExtensions() => StaticState.OnReset(static () => _unseenUnlocksLevelRange = null);

    /// <summary>The levels of all rewards that the player has not looked at yet.</summary>
    public static IntRange UnseenUnlocksLevelRange
    {
        get
        {
            if (_unseenUnlocksLevelRange is { } known) return known;
            // Without settings the empty range goes back uncached, so the next read tries again.
            if (PlayerSettingsData.Instance?.UnseenUnlocks is not { } unseen) return default;
            var range = CalculateUnseenUnlocksRange(unseen.Value);
            // Subscribed on the read that fills the cache, since later reads return above.
            unseen.OnValueChange += static ids => _unseenUnlocksLevelRange = CalculateUnseenUnlocksRange(ids);
            _unseenUnlocksLevelRange = range;
            return range;
        }
    }

    public static bool ShouldDisplayAsLocked(this IUnlockable? item) => item is { IsUnlocked: false };

    public static bool IsUnseenUnlock(this IUnlockable? item)
    {
        if (item is null) return false;
        var range = UnseenUnlocksLevelRange;
        return item.RequiredLevel >= range.min && item.RequiredLevel < range.max &&
            Array.IndexOf(PlayerSettingsData.Instance?.UnseenUnlocks?.Value ?? [], item.ID) >= 0;
    }

    public static void MarkUnlockableAsSeen(this IUnlockable? item)
    {
        if (item is null || PlayerSettingsData.Instance?.UnseenUnlocks is not { Value: { } ids } unseen) return;
        var at = Array.IndexOf(ids, item.ID);
        // The first match alone is cut out: [a, b, c] with at = 1 becomes [a, c].
        if (at >= 0) unseen.Value = [.. ids[..at], .. ids[(at + 1)..]];
    }

    public static IntRange CalculateUnseenUnlocksRange(string[]? ids)
    {
        // Starts inverted, so ids that match no reward leave max below min and give the empty
        // default.
        var range = new IntRange(int.MaxValue, 0);
        foreach (var id in ids ?? [])
        {
            if (UnlockProgressionConfig.Instance?.GetUnlockableById(id) is not { } reward) continue;
            range.min = Math.Min(range.min, reward.RequiredLevel);
            // The upper end is exclusive: levels 3 and 7 give 3 to 8.
            range.max = Math.Max(range.max, reward.RequiredLevel + 1);
        }
        return range.max > range.min ? range : default;
    }
}
