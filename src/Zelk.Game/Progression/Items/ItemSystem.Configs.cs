/*
 * Keeps one registry for a kind of item, and for each profile and slot the stored value with the
 * id of what is worn. Items enter through AddConfig, which has their references loaded, and Equip
 * writes an id into a slot's value. The getters turn that id back into an item, trying the
 * previewed item, the stored one, the main slot and the default in turn. The stored values are
 * cached here, so HandleSaveDataCacheCleared has to run when the save data behind them is dropped.
 */
namespace Zelk.Progression;

public sealed partial class ItemSystem
{
    /// <inheritdoc cref="IConfigSet"/>
    public class Configs<T>(string baseEquippedValueKey) : IConfigSet where T : IdentifiableConfigBase
    {
        private sealed record LoadedConfigHandle(T Config, AssetScopeGroup ScopeGroup);

        private readonly Dictionary<string, T> _guidToConfig = [];
        private readonly List<LoadedConfigHandle> _handles = [];

        // Also of profiles that had no value, so that nobody builds keys every frame.
        private readonly Dictionary<(string Slot, int Profile), IPlayerStringValue?> _equipValuesForSlot = [];

        public T? Default { get; private set; }

        public IdentifiableConfigBase? DefaultConfig => Default;

        public virtual IReadOnlyList<string> AvailableSlots => [];

        public virtual bool EquipAllSlotsWithMainSlot(int profile) => false;

        /// <summary>The first with an id wins. What it refers to is loaded from now on.</summary>
        public bool AddConfig(T? asset, bool dontMakeDefault = false)
        {
            // A duplicate id ends here, before a scope group is made, so the handles match the
            // entries of the dictionary one to one.
            if (!asset.IsAlive() || !_guidToConfig.TryAdd(asset.id, asset)) return false;
            var handle = new LoadedConfigHandle(asset, new AssetScopeGroup());
            handle.ScopeGroup.ChangeReferences([.. asset.References.Where(static r => r.HasAsset())]);
            _handles.Add(handle);
            // With dontMakeDefault, as for the empty wheel, an item can be found and worn, yet a
            // later one becomes the default.
            if (!dontMakeDefault) Default ??= asset;
            return true;
        }

        public void AddConfigs(IEnumerable<T?>? configs, bool dontMakeDefault = false)
        {
            var hasAdded = false;
            // The operator |= runs its right side even when hasAdded is already true; with || the
            // first success would keep the rest from being added.
            foreach (var config in configs ?? []) hasAdded |= AddConfig(config, dontMakeDefault);
            if (hasAdded) UnlockProgressionConfig.ChangeCount++;
        }

        void IConfigSet.AddConfig(IdentifiableConfigBase? config, bool dontMakeDefault) =>
            AddConfig(config as T, dontMakeDefault);

        public T? GetConfig(string? configId) =>
            configId.IsNullOrEmpty() ? null : _guidToConfig.GetValueOrDefault(configId);

        public IdentifiableConfigBase? GetIdentifiableConfig(string? configId) => GetConfig(configId);

        public T? GetConfigOrDefaultIfNotLoaded(string? configId) =>
            GetConfig(configId).Alive() is { } config && config.IsLoaded() ? config : Default;

        public IPlayerStringValue? GetValueForSlot(int profile, string? forSlot)
        {
            if (PlayerProfileStore.GetProfile(profile) is not { } store) return null;
            // A null slot and an empty one share this key, so both mean the main slot.
            var key = (forSlot ?? "", profile);
            if (!_equipValuesForSlot.TryGetValue(key, out var value))
                _equipValuesForSlot[key] = value = FetchValue(store, key.Item1);
            return value;
        }

        public virtual void Equip(int profile, string? id, string? forSlot)
        {
            var value = GetValueForSlot(profile, forSlot);
            // An id that is already worn stops here, so OnItemEquipped is raised for real changes
            // and listeners do no needless work.
            if (value?.Value == id) return;
            value.SetValue(id);
            OnItemEquipped?.Invoke(profile, GetConfig(id), forSlot);
        }

        public bool IsEquipped(int profile, string? id, string? forSlot)
        {
            var worn = GetValueForSlot(profile, forSlot)?.Value;
            // While the worn item is away, the default is what shows, so its id counts as equipped
            // beside the stored one.
            return worn == id || (IsAway(worn) && id == Default.GetIdOrDefault());
        }

        /// <summary>The item that the player looks at in an open list counts as equipped.</summary>
        public T? GetEquippedOrNull(int profile, string? forSlot)
        {
            if (ZuDropdownPopout.ActiveSelectedListAndItem is ({ } list, var (item, _)) &&
                item is IEquipableItem<T> { Config: { } previewed } && previewed.IsAlive() &&
                (list.EquipSlotName.IsNullOrEmpty() || list.EquipSlotName == forSlot) &&
                !(item as IUnlockable).ShouldDisplayAsLocked())
                return previewed;
            var id = GetValueForSlot(profile, forSlot)?.Value;
            // An id needs a reward as well as a config; one that no unlockable carries gives null
            // even if the config is there.
            return UnlockProgressionConfig.Instance?.GetUnlockableById(id) is null ? null : GetConfig(id);
        }

        /// <summary>
        /// Null remains for an empty slot, which tells GetEquippedItemForSlot to ask the main slot.
        /// An id that is away gives the default at once, so the main slot is not asked then.
        /// </summary>
        public T? GetEquippedOrDefault(int profile, string? forSlot) =>
            GetEquippedOrNull(profile, forSlot).Alive() ?? (IsAway(GetValueForSlot(profile, forSlot)?.Value) ? Default : null);

        public IdentifiableConfigBase? GetEquippedOrDefaultConfig(int profile, string? forSlot) =>
            GetEquippedOrDefault(profile, forSlot);

        /// <summary>A slot with nothing of its own shows the main slot's item, and that the default.</summary>
        public T? GetEquippedItemForSlot(int profile, string? slotName)
        {
            var config = GetEquippedOrDefault(profile, slotName);
            if (config is null && !slotName.IsNullOrEmpty()) config = GetEquippedOrDefault(profile, "");
            // An item that is still loading is replaced by the default for now; the stored id
            // stays, so the item shows once it has loaded.
            return config is not null && config.IsLoaded() ? config : Default;
        }

        public void SetToDefaultIfEqualTo(string? checkId, int profile, string? slot)
        {
            if (GetValueForSlot(profile, slot)?.Value == checkId) Equip(profile, Default.GetIdOrDefault(), slot);
        }

        public void ResetInvalidEquips(int profile)
        {
            ResetIfInvalid(profile, null);
            foreach (var slot in AvailableSlots) ResetIfInvalid(profile, slot);
        }

        public void HandleSaveDataCacheCleared()
        {
            var profiles = new List<int>();
            // The loop writes to the dictionary whose keys it walks, so it walks a copy.
            foreach (var (slot, profile) in _equipValuesForSlot.Keys.ToArray())
            {
                _equipValuesForSlot[(slot, profile)] = PlayerProfileStore.GetProfile(profile) is { } store
                    ? FetchValue(store, slot)
                    : null;
                profiles.AddUnique(profile);
            }
            // Resets wait until each cached value is fetched anew; otherwise a slot later in the
            // loop would be judged by its old value.
            foreach (var profile in profiles) ResetInvalidEquips(profile);
        }

        public void Shutdown()
        {
            foreach (var handle in _handles) handle.ScopeGroup.ChangeReferences();
        }

        /// <summary>
        /// For the slot TapA the key is the profile's prefix, the base key and then .TapA; the main
        /// slot has no suffix.
        /// </summary>
        private IPlayerStringValue? FetchValue(PlayerProfileStore store, string slot) =>
            PlayerServiceManager.Instance?.GetStringValue(
            slot == "" ? store.KeyPrefix + baseEquippedValueKey : $"{store.KeyPrefix}{baseEquippedValueKey}.{slot}");

        /// <summary>Nobody knows it, now: the pack that brings it may be back at the next start.</summary>
        private bool IsAway(string? id) => !id.IsNullOrEmpty() && GetConfig(id) is null;

        private void ResetIfInvalid(int profile, string? slot)
        {
            var worn = GetValueForSlot(profile, slot)?.Value;
            // This has to come before the test, which could end in Equip overwriting the id, and
            // the choice would be lost when its pack returns.
            if (IsAway(worn)) return;
            var isValid = GetEquippedOrDefault(profile, slot) is { } config &&
                UnlockProgressionConfig.Instance?.GetUnlockableById(config.id) is { } reward &&
                !reward.ShouldDisplayAsLocked();
            if (isValid) return;
            // Who has never chosen anything has not done so now either.
            using var quietly = ISaveDataFile.DisableMakeDirty.SetValue(ISaveDataFile.DisableMakeDirty || worn.IsNullOrEmpty());
            Equip(profile, Default.GetIdOrDefault(), slot);
        }
    }
}
