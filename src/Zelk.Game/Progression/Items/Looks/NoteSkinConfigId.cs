/*
 * Names a note skin by its id string; two of these are equal when their strings are, which lets
 * them serve as keys.
 */
namespace GameSystems.ItemConfig;

/// <inheritdoc cref="IConfigId"/>
public struct NoteSkinConfigId(string? id) : IConfigId, IEquatable<NoteSkinConfigId>
{
    public string? id = id;

    readonly string? IConfigId.ID => id;

    public readonly ItemSystem.IConfigSet? GetConfigSet() => ItemSystem.Instance?.NoteSkins;

    public readonly bool Equals(NoteSkinConfigId other) => id == other.id;

    public override readonly bool Equals(object? obj) => obj is NoteSkinConfigId other && Equals(other);

    /// <summary>
    /// Null hashes to 0.
    /// </summary>
    public override readonly int GetHashCode() => id?.GetHashCode() ?? 0;
}
