/*
 * Names a palette by its id string, and finds the set it belongs to through the item system, or
 * null while there is none.
 */
namespace GameSystems.ItemConfig;

/// <inheritdoc cref="IConfigId"/>
public struct PaletteConfigId(string? id) : IConfigId, IEquatable<PaletteConfigId>
{
    public string? id = id;

    readonly string? IConfigId.ID => id;

    public readonly ItemSystem.IConfigSet? GetConfigSet() => ItemSystem.Instance?.Palettes;

    public readonly bool Equals(PaletteConfigId other) => id == other.id;

    public override readonly bool Equals(object? obj) => obj is PaletteConfigId other && Equals(other);

    public override readonly int GetHashCode() => id?.GetHashCode() ?? 0;
}
