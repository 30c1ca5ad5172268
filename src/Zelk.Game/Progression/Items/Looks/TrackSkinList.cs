/*
 * Holds track skins in order as one asset; entries may be null.
 */
namespace GameSystems.ItemConfig;

[StoredType("TrackSkinList")]
public sealed class TrackSkinList : DataAsset
{
    public TrackSkinConfig?[] items = [];
}
