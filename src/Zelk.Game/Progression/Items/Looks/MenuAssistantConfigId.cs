/*
 * Wraps an id string in a type of its own, so ids of other kinds of item cannot be mixed up with
 * it.
 */
namespace GameSystems.ItemConfig;

/// <inheritdoc cref="IConfigId"/>
public struct MenuAssistantConfigId(string? id) : IConfigId, IEquatable<MenuAssistantConfigId>
{
    public string? id = id;

    readonly string? IConfigId.ID => id;

    /// <summary>
    /// Null while there is no item system.
    /// </summary>
    public readonly ItemSystem.IConfigSet? GetConfigSet() => ItemSystem.Instance?.MenuAssistants;

    public readonly bool Equals(MenuAssistantConfigId other) => id == other.id;

    public override readonly bool Equals(object? obj) => obj is MenuAssistantConfigId other && Equals(other);

    public override readonly int GetHashCode() => id?.GetHashCode() ?? 0;
}
