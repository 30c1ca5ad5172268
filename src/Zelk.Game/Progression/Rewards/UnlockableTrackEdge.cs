/*
 * Binds the equippable reward to track edge configs and names its type.
 */
namespace Unlocks;

[StoredType("UnlockableTrackEdge")]
public sealed class UnlockableTrackEdge : Unlockable_Equipable<TrackEdgeConfigId, TrackEdgeConfig>
{
    public override TranslationReference TypeName { get; } = new("UnlockType_TrackEdge");
}
