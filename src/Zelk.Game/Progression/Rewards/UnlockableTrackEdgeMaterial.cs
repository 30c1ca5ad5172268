/*
 * Binds the equippable reward to configs of track edge materials and names its type.
 */
namespace Unlocks;

[StoredType("UnlockableTrackEdgeMaterial")]
public sealed class UnlockableTrackEdgeMaterial
    : Unlockable_Equipable<TrackEdgeMaterialConfigId, TrackEdgeMaterialConfig>
{
    public override TranslationReference TypeName { get; } = new("UnlockType_TrackEdgeMaterial");
}
