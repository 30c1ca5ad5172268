/*
 * Names a wheel by its id string, so that it compares by value and leads to the set of wheels, or
 * to null without an item system.
 */
namespace GameSystems.ItemConfig;

/// <inheritdoc cref="IConfigId"/>
public struct WheelVisualConfigId(string? id) : IConfigId, IEquatable<WheelVisualConfigId>
{
    public string? id = id;

    readonly string? IConfigId.ID => id;

    public readonly ItemSystem.IConfigSet? GetConfigSet() => ItemSystem.Instance?.Wheels;

    public readonly bool Equals(WheelVisualConfigId other) => id == other.id;

    public override readonly bool Equals(object? obj) => obj is WheelVisualConfigId other && Equals(other);

    public override readonly int GetHashCode() => id?.GetHashCode() ?? 0;
}
