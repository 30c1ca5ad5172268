/*
 * Names a track skin by its id string, and reaches the set of track skins through the item system,
 * if there is one.
 */
namespace GameSystems.ItemConfig;

/// <inheritdoc cref="IConfigId"/>
public struct TrackSkinConfigId(string? id) : IConfigId, IEquatable<TrackSkinConfigId>
{
    public string? id = id;

    readonly string? IConfigId.ID => id;

    public readonly ItemSystem.IConfigSet? GetConfigSet() => ItemSystem.Instance?.TrackSkins;

    public readonly bool Equals(TrackSkinConfigId other) => id == other.id;

    public override readonly bool Equals(object? obj) => obj is TrackSkinConfigId other && Equals(other);

    public override readonly int GetHashCode() => id?.GetHashCode() ?? 0;
}
