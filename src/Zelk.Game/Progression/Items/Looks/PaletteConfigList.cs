/*
 * Holds palettes in order as one asset; entries may be null.
 */
namespace GameSystems.ItemConfig;

[StoredType("PaletteConfigList")]
public sealed class PaletteConfigList : DataAsset
{
    public PaletteConfig?[] items = [];
}
