/*
 * Binds the equippable reward to configs of menu assistant attachments and names its type.
 */
namespace Unlocks;

[StoredType("UnlockableMenuAssistantAttachment")]
public sealed class UnlockableMenuAssistantAttachment
    : Unlockable_Equipable<MenuAssistantAttachmentConfigId, MenuAssistantAttachmentConfig>
{
    public override TranslationReference TypeName { get; } = new("UnlockType_MenuAssistantAttachment");
}
