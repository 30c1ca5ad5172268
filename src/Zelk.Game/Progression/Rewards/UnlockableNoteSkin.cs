/*
 * Binds the equippable reward to note skin configs and names its type.
 */
namespace Unlocks;

[StoredType("UnlockableNoteSkin")]
public sealed class UnlockableNoteSkin : Unlockable_Equipable<NoteSkinConfigId, NoteSkinConfig>
{
    public override TranslationReference TypeName { get; } = new("UnlockType_NoteSkin");
}
