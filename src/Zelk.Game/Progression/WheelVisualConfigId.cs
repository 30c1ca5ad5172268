/*
 * Wraps a string so that ids with equal text count as the same key in sets and dictionaries.
 */
namespace GameSystems.ItemConfig;

/// <summary>Names the look of a wheel.</summary>
public struct WheelVisualConfigId(string id) : IEquatable<WheelVisualConfigId>
{
    public string? id = id;

    public readonly bool Equals(WheelVisualConfigId other) => id == other.id;

    public override readonly bool Equals(object? obj) => obj is WheelVisualConfigId other && Equals(other);

    /// <summary>
    /// A default value has a null id, which hashes to 0.
    /// </summary>
    public override readonly int GetHashCode() => id?.GetHashCode() ?? 0;
}
