/*
 * Holds wheel looks in order as one asset; entries may be null.
 */
namespace GameSystems.ItemConfig;

[StoredType("WheelList")]
public sealed class WheelList : DataAsset
{
    public WheelVisualConfig?[] items = [];
}
