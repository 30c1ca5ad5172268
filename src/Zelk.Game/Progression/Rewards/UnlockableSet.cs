namespace Unlocks;

/// <summary>Rewards that are offered together, perhaps only at some time of the year.</summary>
public sealed class UnlockableSet
{
    /// <summary>For who writes the list.</summary>
    public string name = "";

    /// <summary>From 0 on: each reward needs a level more than the one before it.</summary>
    public int autoAssignLevelsStartingAt = -1;
    public List<Unlockable?> unlocks = [];
    public IUnlockCondition? unlockCondition;

    public void Validate()
    {
        for (var i = 0; i < unlocks.Count; i++)
        {
            if (unlocks[i] is not { } reward) continue;
            if (autoAssignLevelsStartingAt >= 0) reward.RequiredLevel = autoAssignLevelsStartingAt + i;
            reward.Validate();
        }
    }
}
