namespace Unlocks;

/// <summary>What is worked out from the ladder and the rewards on offer, again whenever these change.</summary>
public sealed partial class UnlockProgressionConfig
{
    /// <param name="Index">Players see one more.</param>
    /// <param name="Required">All the experience up to this level.</param>
    /// <param name="RequiredForNextLevel">From this level on.</param>
    /// <param name="FutureSkinsLocked">How many items higher levels bring.</param>
    /// <param name="Unlockables">None when the level brings nothing.</param>
    public readonly record struct DerivedLevelInfo(
        int Index, long Required, long RequiredForNextLevel, int FutureSkinsLocked = 0,
        List<IUnlockable>? Unlockables = null)
    {
        public int DisplayNumber => Index + 1;
    }

    /// <summary>Nobody plays as much. Whoever has more experience has got it otherwise, and keeps what they have won.</summary>
    private const int HighestLevel = 999_999;

    [NotStored] private readonly List<DerivedLevelInfo> _derivedLevels = [];
    [NotStored] private readonly Dictionary<string, IUnlockable> _allUnlockable = [];
    [NotStored] private int _derivedForChangeCount;

    /// <summary>One more than the ladder has steps.</summary>
    public IReadOnlyList<DerivedLevelInfo> Levels
    {
        get
        {
            UpdateDerivedData();
            return _derivedLevels;
        }
    }

    public IReadOnlyDictionary<string, IUnlockable> AllUnlockable
    {
        get
        {
            UpdateDerivedData();
            return _allUnlockable;
        }
    }

    /// <summary>The ladder has no end: above it each level needs as much as the last one.</summary>
    public DerivedLevelInfo GetLevel(int levelIndex)
    {
        if (levelIndex < 0) return default;
        var levels = Levels;
        if (levelIndex < levels.Count) return levels[levelIndex];
        var last = levels[^1];
        var required = last.Required + last.RequiredForNextLevel * (levelIndex - last.Index);
        return last with { Index = levelIndex, Required = required };
    }

    public DerivedLevelInfo GetLevelForExp(long exp)
    {
        var levels = Levels;
        var last = levels[^1];
        var step = last.RequiredForNextLevel;
        if (exp >= last.Required + step)
            return GetLevel((int)Math.Min(last.Index + (step > 0 ? (exp - last.Required) / step : 0), HighestLevel));
        for (var i = levels.Count - 1; i > 0; i--)
            if (levels[i].Required <= exp) return levels[i];
        return levels[0];
    }

    private void UpdateDerivedData()
    {
        if (_derivedForChangeCount == ChangeCount) return;
        _derivedForChangeCount = ChangeCount;
        _derivedLevels.Clear();
        _allUnlockable.Clear();
        var sum = 0L;
        foreach (var level in _levels)
        {
            _derivedLevels.Add(new DerivedLevelInfo(_derivedLevels.Count, sum, level.required));
            sum += level.required;
        }
        var lastStep = _levels.Length > 0 ? _levels[^1].required : 0;
        _derivedLevels.Add(new DerivedLevelInfo(_derivedLevels.Count, sum, lastStep));

        foreach (var set in unlockableSets)
        {
            if (set.unlockCondition is { } condition && !condition.IsUnlocked()) continue;
            foreach (var reward in set.unlocks) AddReward(reward);
        }
        CountFutureItems();
        // Lists and profiles read the table: it has to be whole by now.
        UnlockListsUtility.UpdateListsIfNeeded();
        PlayerProfileStore.RegisterActiveProfilesForProcessing();
    }

    private void AddReward(Unlockable? reward)
    {
        if (reward is null) return;
        if (reward is IEquipableItem item)
        {
            item.CheckConfigExists();
            if (!item.HasConfig) return;
        }
        _allUnlockable.TryAdd(reward.ID, reward);
        if ((uint)reward.RequiredLevel >= (uint)_derivedLevels.Count) return;
        var level = _derivedLevels[reward.RequiredLevel];
        var rewards = level.Unlockables ?? [];
        rewards.Add(reward);
        _derivedLevels[reward.RequiredLevel] = level with { Unlockables = rewards };
    }

    private void CountFutureItems()
    {
        var count = 0;
        for (var i = _derivedLevels.Count - 1; i >= 0; i--)
        {
            _derivedLevels[i] = _derivedLevels[i] with { FutureSkinsLocked = count };
            foreach (var reward in _derivedLevels[i].Unlockables ?? [])
                if (reward is IEquipableItem) count++;
        }
    }
}
