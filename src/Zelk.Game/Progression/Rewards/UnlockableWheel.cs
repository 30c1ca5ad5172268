/*
 * Binds the equippable reward to wheel visual configs and names its type.
 */
namespace Unlocks;

[StoredType("UnlockableWheel")]
public sealed class UnlockableWheel : Unlockable_Equipable<WheelVisualConfigId, WheelVisualConfig>
{
    public override TranslationReference TypeName { get; } = new("UnlockType_WheelSkin");
}
