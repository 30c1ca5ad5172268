/*
 * Names a track edge by its id string; the typed Equals lets array searches, as in
 * TrackEdgeMaterialConfig, compare ids by value.
 */
namespace GameSystems.ItemConfig;

/// <inheritdoc cref="IConfigId"/>
public struct TrackEdgeConfigId(string? id) : IConfigId, IEquatable<TrackEdgeConfigId>
{
    public string? id = id;

    readonly string? IConfigId.ID => id;

    public readonly ItemSystem.IConfigSet? GetConfigSet() => ItemSystem.Instance?.TrackEdges;

    public readonly bool Equals(TrackEdgeConfigId other) => id == other.id;

    public override readonly bool Equals(object? obj) => obj is TrackEdgeConfigId other && Equals(other);

    public override readonly int GetHashCode() => id?.GetHashCode() ?? 0;
}
