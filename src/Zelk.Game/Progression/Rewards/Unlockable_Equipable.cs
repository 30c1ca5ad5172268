/*
 * Links a reward to an item config through ConfigId, which answers for equipping and finds the
 * config set. CheckConfigExists must run before the title and texture can be shown, for it alone
 * fills Config and HasConfig. Submitting the item equips it for the active menu profile.
 */
namespace Unlocks;

/// <summary>A reward that stands for an item. What is equipped is known to the item's set alone.</summary>
public abstract class Unlockable_Equipable<TConfigId, TConfig> : Unlockable, IEquipableItem, IEquipableItem<TConfig>
    where TConfigId : struct, IConfigId where TConfig : IdentifiableConfigBase
{
    public TConfigId ConfigId;
    public int requiredLevel;

    [field: NotStored] public bool HasConfig { get; private set; }

    [field: NotStored] public TConfig? Config { get; private set; }

    public IdentifiableConfigBase? ConfigBase => Config;

    public ItemSystem.IConfigSet? ConfigSet => ConfigId.GetConfigSet();

    public override string ID => ConfigId.ID ?? "";

    public override int RequiredLevel { get => requiredLevel; set => requiredLevel = value; }

    public override string? Title => HasConfig ? Config!.title.TranslationOrKey : null;

    public override Texture2DAssetReference? DisplayTexture => HasConfig ? Config!.icon : null;

    public override void OnItemSubmit() => EquipItem(PlayerProfileStore.ActiveMenuProfileIndex, null);

    public bool IsEquippedForSlot(int profile, string? forSlot) => ConfigId.IsEquipped(profile, forSlot);

    public bool EquipItem(int profile, string? forSlot)
    {
        ConfigId.Equip(profile, forSlot);
        return true;
    }

    /// <summary>
    /// Run it again when ConfigId changes, as the result is kept. An id without a config, or with
    /// one of another type, leaves Config null.
    /// </summary>
    public void CheckConfigExists()
    {
        Config = ConfigSet?.GetIdentifiableConfig(ID) as TConfig;
        HasConfig = Config.IsAlive();
    }
}
