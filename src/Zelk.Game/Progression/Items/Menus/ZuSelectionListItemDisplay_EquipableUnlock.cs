namespace Unlocks;

/// <summary>A reward in a list of things to wear. One that is still to be won can be looked at, but not put on.</summary>
public sealed class ZuSelectionListItemDisplay_EquipableUnlock : ZuSelectionListItemDisplay, ISelectHandler
{
    /// <summary>Shown by whether the item is the usual one: in the main slot the default, in others what the main slot holds.</summary>
    public SceneObject? enableIfSameAsMainSlot, enableIfNotSameAsMainSlot;
    public SceneObject? enableIfEquipped;

    /// <summary>Sound effects by name.</summary>
    public string? equipSound, failedEquipAttemptSound;

    [NotStored] private LocalComponentGetter<ZuNavigable> _navigable;

    public IEquipableItem? Equipable => Item.item as IEquipableItem;

    private bool IsEquipped =>
        ParentList is { } list && Equipable?.IsEquippedForSlot(PlayerProfileStore.ActiveMenuProfileIndex, list.EquipSlotName) == true;

    public override bool TemplateValidForItem(ItemWithContext item) => item.item is IEquipableItem;

    public override void Setup()
    {
        var isUsual = ParentList?.EquipSlotName.IsNullOrEmpty() != false
            ? Equipable is { ConfigBase: { } config, ConfigSet: { } set } && set.DefaultConfig?.id == config.id
            : Equipable?.IsEquippedForSlot(PlayerProfileStore.ActiveMenuProfileIndex, null) == true;
        enableIfSameAsMainSlot.Alive()?.SetActiveIfNeeded(isUsual);
        enableIfNotSameAsMainSlot.Alive()?.SetActiveIfNeeded(!isUsual);
        UpdateEquippedState();
    }

    public void EquipItem()
    {
        if (EquipItemInternal()) SceneObject.FindInAncestors<ZuPopoutControlHandler>()?.DisableActivePopout();
    }

    /// <returns>Whether the player may wear it.</returns>
    public bool EquipItemInternal()
    {
        if ((Item.item as IUnlockable).ShouldDisplayAsLocked())
        {
            SoundEffectAssets.Instance?.GetSoundEffect(failedEquipAttemptSound).Play();
            return false;
        }
        if (Equipable is not { } item || ParentList is not { } list) return false;
        var wasEquipped = IsEquipped;
        item.EquipItem(PlayerProfileStore.ActiveMenuProfileIndex, list.EquipSlotName);
        MarkAsSeen();
        if (!wasEquipped) SoundEffectAssets.Instance?.GetSoundEffect(equipSound).Play();
        return true;
    }

    /// <summary>A finger puts on what it touches; steps only look.</summary>
    public void OnSelect(BaseEventData eventData)
    {
        if (ExecuteEvents.IsExecutingPointerClick) EquipItemInternal();
        else if (ExecuteEvents.IsExecutingMove) MarkAsSeen();
    }

    protected override void OnUpdate() => UpdateEquippedState();

    private void MarkAsSeen()
    {
        (Item.item as IUnlockable).MarkUnlockableAsSeen();
        SetupHandlers();
    }

    private void UpdateEquippedState()
    {
        var isEquipped = IsEquipped;
        if (_navigable.TryGetValue(this, out var navigable)) navigable.forceExpanded = isEquipped;
        enableIfEquipped.Alive()?.SetActiveIfNeeded(isEquipped);
    }
}
