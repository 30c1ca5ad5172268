using Unlocks;

namespace Zelk.Scenes;

/// <summary>Fills a list with all levels that bring something, each with its rewards.</summary>
internal sealed class LevelRewards : Behaviour
{
    public ZuSelectionListOverride? list;

    [NotStored] private int _changeCount;

    protected override void OnUpdate()
    {
        if (!list.IsAlive() || UnlockProgressionConfig.Instance is not { } ladder ||
            !Utils.UpdateValue(ref _changeCount, UnlockProgressionConfig.ChangeCount)) return;
        var items = list.ActiveList.items;
        items.Clear();
        // Everybody has what the first one brings.
        for (var level = 1; level < ladder.Levels.Count; level++)
        {
            if (ladder.Levels[level].Unlockables is null) continue;
            items.Add(new SelectionListItem_ProgressionLevel { Index = level });
            UnlockListsUtility.AddLevelHeaderAndItems(items, level);
        }
    }
}
