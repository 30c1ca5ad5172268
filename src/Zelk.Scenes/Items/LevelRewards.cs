/*
 * Fills two lists from the unlock ladder: one with the levels and their rewards, one with a row
 * for each kind of reward. OnUpdate fills both anew when the ladder's change count is no longer
 * the one last seen.
 */
using Unlocks;

namespace Zelk.Scenes;

/// <summary>Fills a list with all levels that bring something, each with its rewards, and another one with all kinds of rewards.</summary>
internal sealed class LevelRewards : Behaviour
{
    public const string KindsName = "RewardKinds";

    public ZuSelectionListOverride? list;

    [NotStored] private int _changeCount;

    protected override void OnUpdate()
    {
        // UpdateValue stands last, so the count is not taken as seen before the list and the
        // ladder are there. Asked earlier, it would use up the change and leave the lists
        // unfilled.
        if (!list.IsAlive() || UnlockProgressionConfig.Instance is not { } ladder ||
            !Utils.UpdateValue(ref _changeCount, UnlockProgressionConfig.ChangeCount)) return;
        ListLevels(ladder, list.ActiveList.items);
        ListKinds(ladder, ZuSelectionListOverride.GetOrCreateList(KindsName)!.items);
    }

    private static void ListLevels(UnlockProgressionConfig ladder, List<ISelectionListItem> items)
    {
        items.Clear();
        // Everybody has what the first one brings.
        for (var level = 1; level < ladder.Levels.Count; level++)
        {
            // Only null is passed over here.
            if (ladder.Levels[level].Unlockables is null) continue;
            items.Add(new SelectionListItem_ProgressionLevel { Index = level });
            UnlockListsUtility.AddLevelHeaderAndItems(items, level);
        }
    }

    private static void ListKinds(UnlockProgressionConfig ladder, List<ISelectionListItem> items)
    {
        items.Clear();
        using var known = ListPool<UnlockListsUtility.UnlockTypeLists>.GetBorrowBlock();
        foreach (var level in ladder.Levels)
            foreach (var reward in level.Unlockables ?? [])
            {
                // Kinds stand in the order in which the ladder first brings them, so a wheel, a
                // palette and another wheel give two rows. The first level counts here too, unlike
                // in ListLevels.
                if (UnlockListsUtility.GetUnlockListForType(reward.GetType()) is not { } kind || known.List.Contains(kind)) continue;
                known.List.Add(kind);
                items.Add(new UnlockTypeList(reward.TypeName, kind.lists[0]));
            }
    }
}
