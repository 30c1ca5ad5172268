/*
 * Fixes the generic permanent reference to the palette list type.
 */
namespace GameSystems.ItemConfig;

public sealed class PaletteConfigListPermanentReference : PermanentReference<PaletteConfigList>;
