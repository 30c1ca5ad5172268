namespace Unlocks;

/// <summary>
/// The ladder of levels: how much experience each needs, and which rewards it brings. Whether a reward is unlocked goes
/// by the level that the player has been told of.
/// </summary>
[StoredType("UnlockProgressionConfig")]
public sealed partial class UnlockProgressionConfig : DataAsset
{
    public struct LevelConfig
    {
        /// <summary>Experience from this level to the next one.</summary>
        public int required;
    }

    public int trackKeysPerLevel = 2;
    public int firstTrackKeyAfterLevel = 3;

    /// <summary>So many songs at the end of the list open with keys.</summary>
    public int lockedTrackCount = 48;
    public int trackTierCount = 8;
    public UnlockableSet[] unlockableSets = [];
    public LevelConfig[] _levels = [];

    private static int? _localDay;

    static UnlockProgressionConfig() =>
        StaticState.OnReset(static () => (ChangeCount, NewUnseenUnlocksCount, _localDay) = (1, 0, null));

    public static UnlockProgressionConfig? Instance => ItemSystem.Settings?.unlockProgressionConfig.Alive();

    /// <summary>Moves when something changes on which the offered rewards depend.</summary>
    public static int ChangeCount { get; set; } = 1;

    /// <summary>How many rewards were won since the start of the game.</summary>
    public static int NewUnseenUnlocksCount { get; set; }

    /// <summary>Those that are not spent on songs yet.</summary>
    public static int KeyCount => Instance is { } ladder && PlayerSettingsData.Instance is { } player
        ? Math.Max(0, ladder.GetExpectedKeysForLevel(player.DisplayLevel.GetValue()) -
            (player.UnlockedTracks?.Count ?? 0))
        : 0;

    /// <summary>Some rewards are offered only on some days.</summary>
    public static void OnNewSecond()
    {
        var today = ZelkGame.CurrentDate.Day;
        if (_localDay == today) return;
        _localDay = today;
        ChangeCount++;
    }

    public IUnlockable? GetUnlockableById(string? id) =>
        id.IsNullOrEmpty() ? null : AllUnlockable.GetValueOrDefault(id);

    /// <summary>All keys that a player of that level has earned.</summary>
    public int GetExpectedKeysForLevel(int level)
    {
        var keys = trackKeysPerLevel * (level - firstTrackKeyAfterLevel);
        return Math.Max(0, Math.Min(UnlockableTracksTier.AllUnlockableTracks.Count, keys));
    }

    /// <summary>Every frame: tells the player's new level, and notes down what it has brought.</summary>
    public void UpdateUnlockChanges()
    {
        if (PlayerSettingsData.Instance is not { DisplayLevel: { } displayLevel } player) return;
        var (previous, current) = (displayLevel.GetValue(), GetLevelForExp(player.Exp.Value).Index);
        if (previous == current) return;
        displayLevel.SetValue(current);
        if (player.UnseenUnlocks is not { } unseen) return;
        if (current < previous)
        {
            unseen.Value = [];
            return;
        }

        var ids = new List<string>(unseen.Value ?? []);
        var known = ids.Count;
        for (var level = Math.Max(previous, 0) + 1; level <= Math.Min(current, Levels.Count - 1); level++)
            foreach (var reward in Levels[level].Unlockables ?? []) ids.Add(reward.ID);
        if (ids.Count == known) return;
        NewUnseenUnlocksCount += ids.Count - known;
        unseen.Value = [.. ids];
    }

    /// <summary>The first of its kind that the player has not looked at yet.</summary>
    public T? GetUnseenUnlockToDisplay<T>() where T : class, IUnlockable => GetUnseenUnlockToDisplay(typeof(T)) as T;

    public IUnlockable? GetUnseenUnlockToDisplay(Type? limitToType = null)
    {
        foreach (var id in PlayerSettingsData.Instance?.UnseenUnlocks?.Value ?? [])
            if (GetUnlockableById(id) is { } reward && (limitToType?.IsInstanceOfType(reward) ?? true)) return reward;
        return null;
    }
}
