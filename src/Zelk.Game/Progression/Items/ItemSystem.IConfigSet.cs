namespace Zelk.Progression;

public sealed partial class ItemSystem
{
    /// <summary>All items of one kind, and who wears which. The main slot has no name.</summary>
    public interface IConfigSet
    {
        IdentifiableConfigBase? DefaultConfig { get; }

        /// <summary>Beside the main slot.</summary>
        IReadOnlyList<string> AvailableSlots { get; }

        void Equip(int profile, string? id, string? forSlot);

        bool IsEquipped(int profile, string? id, string? forSlot);

        /// <summary>One of another kind is ignored.</summary>
        void AddConfig(IdentifiableConfigBase? config, bool dontMakeDefault);

        IdentifiableConfigBase? GetIdentifiableConfig(string? configId);

        /// <summary>None when nothing valid is equipped.</summary>
        IdentifiableConfigBase? GetEquippedOrDefaultConfig(int profile, string? forSlot);

        void ResetInvalidEquips(int profile);

        /// <summary>What goes into the main slot is meant for all.</summary>
        bool EquipAllSlotsWithMainSlot(int profile);

        void HandleSaveDataCacheCleared();
    }
}
