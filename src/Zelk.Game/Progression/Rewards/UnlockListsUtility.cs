/*
 * Fills the named selection lists of the menus from the ladder and the player's data. Reading
 * CurrentLists or calling UpdateListsIfNeeded runs four steps, each of which compares a stored
 * marker and returns early when nothing has changed. The first step rebuilds the lists by kind and
 * resets the markers of the next two, so the order matters. Events for equipping, a changed
 * profile, new unseen rewards and a cleared save either move the lists to the worn item or make a
 * marker stale.
 */
namespace Unlocks;

/// <summary>Keeps the menus' lists of rewards in step with what is offered, and each list at what the player wears.</summary>
public static class UnlockListsUtility
{
    /// <summary>
    /// A null value is an answer too: it marks a kind that nobody wears, so that no instance is
    /// created for it again.
    /// </summary>
    private static readonly Dictionary<Type, UnlockTypeLists?> _unlockLists = [];
    /// <summary>
    /// Set while OnItemEquipped equips the other slots, so that events raised by those calls do not
    /// start it anew.
    /// </summary>
    private static readonly ScopedValue<bool> s_onEquipGuard = false;
    private static Lists _lists;
    /// <summary>
    /// UnlockProgressionConfig.ChangeCount starts at 1, so 0 here makes the first update fill the
    /// lists.
    /// </summary>
    private static int _unlockableListChangeCount, lastUpdatedForUnlockedTrackChangeCount;
    private static int? _previousUnlocksMadeForLevel;
    private static bool _isFirstTime = true, _unseenUnlocksUpToDate;

    static UnlockListsUtility() => StaticState.OnReset(static () =>
    {
        _unlockLists.Clear();
        (_lists, _unlockableListChangeCount, _previousUnlocksMadeForLevel) = (default, 0, null);
        (_isFirstTime, _unseenUnlocksUpToDate, lastUpdatedForUnlockedTrackChangeCount) = (true, false, 0);
    });

    /// <param name="UpcomingUnlocks">What the next level brings.</param>
    /// <param name="UnseenUnlocks">What the player has not looked at yet.</param>
    public readonly record struct Lists(SelectionList UpcomingUnlocks, SelectionList UnseenUnlocks);

    /// <summary>The rewards of one kind: first the list for the main slot, then one for each other slot.</summary>
    public sealed class UnlockTypeLists(Type type, ItemSystem.IConfigSet configSet)
    {
        public readonly List<SelectionList> lists = [];
        public readonly Type type = type;
        public readonly ItemSystem.IConfigSet configSet = configSet;

        /// <summary>
        /// Empties the lists but keeps the list objects, which others may have fetched by name.
        /// </summary>
        public void Reset()
        {
            foreach (var list in lists) list.items.Clear();
        }

        public void GoToEquipped(int profile, bool snap)
        {
            foreach (var list in lists)
            {
                var at = list.items.FindIndex(item => (item as IEquipableItem)?.IsEquippedForSlot(profile, list.EquipSlotName) == true);
                // Nothing worn is in this list, so its position stays where it was.
                if (at < 0) continue;
                if (snap) list.SnapToIndex(at);
                else list.currentPosition = list.targetPosition = at;
            }
        }
    }

    public static Lists CurrentLists
    {
        get
        {
            UpdateListsIfNeeded();
            return _lists;
        }
    }

    public static void UpdateListsIfNeeded()
    {
        if (UnlockProgressionConfig.Instance is not { } ladder) return;
        // Must run first: it creates _lists, which the next two steps write to.
        FillKindLists(ladder);
        UpdateCurrentLevelLists(ladder);
        UpdateUnseenUnlocks(ladder);
        UpdateUnlockedTracks();
    }

    /// <summary>None for rewards that nobody wears.</summary>
    public static UnlockTypeLists? GetUnlockListForType(Type type)
    {
        if (_unlockLists.TryGetValue(type, out var known)) return known;
        // The config set is known only to an instance, so one is created just to ask it. The type
        // therefore needs a constructor without parameters; abstract types cannot be created and
        // count as not worn.
        var set = type.IsAbstract ? null : (Activator.CreateInstance(type) as IEquipableItem)?.ConfigSet;
        var lists = set is null ? null : new UnlockTypeLists(type, set);
        if (lists != null)
        {
            // A type UnlockableHat gets the list HatUnlocks, and its slot Left gets
            // HatUnlocks.Left.
            var name = type.Name.Replace("Unlockable", "") + "Unlocks";
            lists.lists.Add(ZuSelectionListOverride.GetOrCreateList(name)!);
            foreach (var slot in set!.AvailableSlots)
            {
                var list = ZuSelectionListOverride.GetOrCreateList($"{name}.{slot}")!;
                list.EquipSlotName = slot;
                lists.lists.Add(list);
            }
            // The lists are fetched by name and may already hold entries from before.
            lists.Reset();
        }
        return _unlockLists[type] = lists;
    }

    public static void UpdateSelectedItemsInUnlockedLists(int profile)
    {
        foreach (var lists in _unlockLists.Values) lists?.GoToEquipped(profile, snap: false);
    }

    public static void AddLevelHeaderAndItems(List<ISelectionListItem> items, int level)
    {
        // A level outside the ladder has no rewards and adds nothing.
        if (UnlockProgressionConfig.Instance?.Levels.GetElementOrDefault(level).Unlockables is not { } rewards) return;
        foreach (var reward in rewards)
            if (reward is ISelectionListItem item) items.Add(item);
    }

    /// <summary>Each shows all rewards of its kind in the order of their levels, also those that are still to be won.</summary>
    private static void FillKindLists(UnlockProgressionConfig ladder)
    {
        if (!Utils.UpdateValue(ref _unlockableListChangeCount, UnlockProgressionConfig.ChangeCount)) return;
        // The handlers are added at the first fill only; adding them at each refill would make
        // them run several times for one event.
        if (Utils.UpdateValue(ref _isFirstTime, false))
        {
            if (PlayerSettingsData.Instance?.UnseenUnlocks is { } unseen) unseen.OnValueChange += static _ => _unseenUnlocksUpToDate = false;
            ItemSystem.OnItemEquipped += OnItemEquipped;
            PlayerProfileStore.OnMenuProfileChanged += UpdateSelectedItemsInUnlockedLists;
            // Another save, in which other songs were played.
            PlayerServiceManager.OnSaveDataCacheCleared += static () => lastUpdatedForUnlockedTrackChangeCount = 0;
        }
        foreach (var lists in _unlockLists.Values) lists?.Reset();
        // They hold rewards, too, and some of those are only known from now on: items load one after the other.
        (_previousUnlocksMadeForLevel, _unseenUnlocksUpToDate) = (null, false);
        _lists = new Lists(ZuSelectionListOverride.GetOrCreateList("UpcomingUnlocks")!, ZuSelectionListOverride.GetOrCreateList("UnseenUnlocks")!);
        foreach (var level in ladder.Levels)
            foreach (var reward in level.Unlockables ?? [])
                foreach (var list in GetUnlockListForType(reward.GetType())?.lists ?? [])
                    list.items.Add((ISelectionListItem)reward);
        // The items have just been added anew, so the positions have to be looked up again.
        UpdateSelectedItemsInUnlockedLists(PlayerProfileStore.ActiveMenuProfileIndex);
    }

    private static void UpdateCurrentLevelLists(UnlockProgressionConfig ladder)
    {
        if (PlayerSettingsData.Instance is not { } player) return;
        // Goes by the stored experience, not by the level that the bars show, which may lag
        // behind.
        var level = ladder.GetLevelForExp(player.Exp.Value).Index;
        if (_previousUnlocksMadeForLevel == level) return;
        _previousUnlocksMadeForLevel = level;
        // At the last level nothing follows, and the list stays empty.
        _lists.UpcomingUnlocks.items.Clear();
        AddLevelHeaderAndItems(_lists.UpcomingUnlocks.items, level + 1);
    }

    private static void UpdateUnseenUnlocks(UnlockProgressionConfig ladder)
    {
        // The setter of this flag is also its test: it goes on only if the flag was false. An id
        // that the ladder does not know is skipped below.
        if (!Utils.UpdateValue(ref _unseenUnlocksUpToDate, true)) return;
        _lists.UnseenUnlocks.items.Clear();
        foreach (var id in PlayerSettingsData.Instance?.UnseenUnlocks?.Value ?? [])
            if (ladder.GetUnlockableById(id) is ISelectionListItem reward) _lists.UnseenUnlocks.items.Add(reward);
    }

    /// <summary>Who has played a song keeps it, whatever is closed since.</summary>
    private static void UpdateUnlockedTracks()
    {
        // Waits until there are tiers, and leaves the marker alone until then, so the songs are
        // checked once they are there.
        if (UnlockableTracksTier.TrackTiers.Count == 0 || PlayerSettingsData.Instance?.UnlockedTracks is not { } unlocked ||
            unlocked.ChangeCount == lastUpdatedForUnlockedTrackChangeCount) return;
        var played = new List<int>();
        foreach (var tier in UnlockableTracksTier.TrackTiers)
            foreach (var item in tier.itemList.items)
                if (item is ITrackItem { Metadata: { IsUnlocked: false, Stats.HasAttemptedAnyDifficulty: true } song })
                    played.Add(song.TrackInfoMetadata!.trackId);
        unlocked.InsertInOrder(played, UnlockableTracksTier.AllUnlockableTracks);
        // Read after the insertion, so that a change made by this method itself does not cause
        // another pass.
        lastUpdatedForUnlockedTrackChangeCount = unlocked.ChangeCount;
    }

    /// <summary>What goes into the main slot goes into all others, where the kind wants that.</summary>
    private static void OnItemEquipped(int profile, IdentifiableConfigBase? config, string? forSlot)
    {
        if (s_onEquipGuard) return;
        using var guard = s_onEquipGuard.SetValue(true);
        // Items that are no reward of the ladder, or of a kind without lists, are left alone.
        if (config is null || UnlockProgressionConfig.Instance?.GetUnlockableById(config.id) is not { } reward ||
            GetUnlockListForType(reward.GetType()) is not { } kind) return;
        if (forSlot.IsNullOrEmpty() && kind.configSet.EquipAllSlotsWithMainSlot(profile))
            foreach (var list in kind.lists)
                if (!list.EquipSlotName.IsNullOrEmpty()) kind.configSet.Equip(profile, config.id, list.EquipSlotName);
        // Events from the loop above were held back by the guard, so this one call moves the lists
        // of all slots.
        kind.GoToEquipped(profile, snap: true);
    }
}
