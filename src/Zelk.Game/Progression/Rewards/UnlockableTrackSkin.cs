/*
 * Binds the equippable reward to track skin configs and names its type.
 */
namespace Unlocks;

[StoredType("UnlockableTrackSkin")]
public sealed class UnlockableTrackSkin : Unlockable_Equipable<TrackSkinConfigId, TrackSkinConfig>
{
    public override TranslationReference TypeName { get; } = new("UnlockType_TrackSkin");
}
