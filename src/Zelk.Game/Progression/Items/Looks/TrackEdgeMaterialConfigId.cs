/*
 * Names a track edge material by its id string, which alone decides equality and hash; a null id
 * is allowed and hashes to 0.
 */
namespace GameSystems.ItemConfig;

/// <inheritdoc cref="IConfigId"/>
public struct TrackEdgeMaterialConfigId(string? id) : IConfigId, IEquatable<TrackEdgeMaterialConfigId>
{
    public string? id = id;

    readonly string? IConfigId.ID => id;

    public readonly ItemSystem.IConfigSet? GetConfigSet() => ItemSystem.Instance?.TrackEdgeMaterials;

    public readonly bool Equals(TrackEdgeMaterialConfigId other) => id == other.id;

    public override readonly bool Equals(object? obj) => obj is TrackEdgeMaterialConfigId other && Equals(other);

    public override readonly int GetHashCode() => id?.GetHashCode() ?? 0;
}
