/*
 * Binds the equippable reward to palette configs and names its type.
 */
namespace Unlocks;

[StoredType("UnlockableMenuPalette")]
public sealed class UnlockableMenuPalette : Unlockable_Equipable<PaletteConfigId, PaletteConfig>
{
    public override TranslationReference TypeName { get; } = new("UnlockType_MenuPalette");
}
