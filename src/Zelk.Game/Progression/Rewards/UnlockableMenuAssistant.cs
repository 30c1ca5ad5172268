/*
 * Binds the equippable reward to menu assistant configs and names its type.
 */
namespace Unlocks;

[StoredType("UnlockableMenuAssistant")]
public sealed class UnlockableMenuAssistant : Unlockable_Equipable<MenuAssistantConfigId, MenuAssistantConfig>
{
    public override TranslationReference TypeName { get; } = new("UnlockType_MenuAssistant");
}
