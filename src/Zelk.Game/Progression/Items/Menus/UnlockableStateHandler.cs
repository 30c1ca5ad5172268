/*
 * Turns the state of a reward into what its view shows. SetupListItem writes the required level,
 * works out one of three states, and only when that state has changed switches the objects and
 * fades the groups.
 */
namespace Unlocks;

/// <summary>Shows in the view of an item whether it is locked, new, or neither.</summary>
public sealed class UnlockableStateHandler : Behaviour, ISelectionListItemHandler
{
    public TranslatedText? requiredLevelText;

    /// <summary>What stands in several of them is shown for each.</summary>
    public SceneObject?[] enableIfLocked = [], enableIfUnlocked = [], enableIfUnseenUnlock = [];
    public PaletteChange[] paletteChanges = [];

    /// <summary>
    /// Null before the first item, so that the first state is always applied.
    /// </summary>
    [NotStored] private LockState? _lockedState;

    private enum LockState { Unlocked, Unseen, Locked }

    /// <summary>How clearly groups are seen in each state.</summary>
    public struct PaletteChange
    {
        public float lockedIndex, unlockedIndex, unseenUnlockIndex;
        public Component?[] colorizers;
    }

    public void SetupListItem(ItemWithContext item)
    {
        var reward = item.item.GetUnlockable();
        // Levels count from 0 but are shown from 1: a required level of 4 reads 5, and no reward
        // reads 1.
        requiredLevelText.SetIntParam((reward?.RequiredLevel ?? 0) + 1);
        var state = GetState(reward);
        // The level text is set before this, as two items in the same state can need different
        // levels.
        if (_lockedState == state) return;
        _lockedState = state;
        Show(enableIfLocked, state);
        Show(enableIfUnseenUnlock, state);
        Show(enableIfUnlocked, state);
        foreach (var change in paletteChanges)
        {
            var alpha = state switch
            {
                LockState.Locked => change.lockedIndex,
                LockState.Unseen => change.unseenUnlockIndex,
                _ => change.unlockedIndex,
            };
            foreach (var group in change.colorizers)
                if (group is CanvasGroup canvasGroup && canvasGroup.IsAlive()) canvasGroup.Alpha = alpha;
        }
    }

    private static LockState GetState(IUnlockable? reward)
    {
        // Locked goes first, so a locked reward never shows as new.
        if (reward.ShouldDisplayAsLocked()) return LockState.Locked;
        // A song also counts as new until some difficulty of it has been attempted.
        return reward.IsUnseenUnlock() || reward is MetadataHandle { Stats.HasAttemptedAnyDifficulty: false } ? LockState.Unseen : LockState.Unlocked;
    }

    /// <summary>
    /// Checks each object against all three lists, not just the one passed in. One that stands in
    /// the lists for locked and unseen thus stays on in both states, and the order of the three
    /// calls does not matter.
    /// </summary>
    private void Show(SceneObject?[] objects, LockState state)
    {
        foreach (var shown in objects)
            shown.Alive()?.SetActiveIfNeeded(Array.IndexOf(enableIfLocked, shown) >= 0 && state == LockState.Locked ||
                Array.IndexOf(enableIfUnseenUnlock, shown) >= 0 && state == LockState.Unseen ||
                Array.IndexOf(enableIfUnlocked, shown) >= 0 && state == LockState.Unlocked);
    }
}
