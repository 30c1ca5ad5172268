namespace Unlocks;

/// <summary>A reward that can be worn.</summary>
public interface IEquipableItem
{
    /// <summary>As of the last <see cref="CheckConfigExists"/>.</summary>
    bool HasConfig { get; }

    IdentifiableConfigBase? ConfigBase { get; }

    ItemSystem.IConfigSet? ConfigSet { get; }

    bool IsEquippedForSlot(int profile, string? forSlot);

    bool EquipItem(int profile, string? forSlot);

    void CheckConfigExists();
}
