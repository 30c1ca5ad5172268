namespace Zelk.Progression;

public sealed partial class ItemSystem
{
    /// <summary>The world behind the menus can have a palette of its own.</summary>
    public sealed class PaletteConfigs() : Configs<PaletteConfig>(nameof(PlayerSettingsData.EquippedPalette))
    {
        private static readonly string[] Slots = ["Background"];

        public override IReadOnlyList<string> AvailableSlots => Slots;

        public override bool EquipAllSlotsWithMainSlot(int profile) => true;
    }
}
