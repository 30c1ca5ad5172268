namespace Zelk.Backgrounds;

/// <summary>Names a ground colouring by its GUID.</summary>
public struct FacetedGroundSettingsId(string id) : IEquatable<FacetedGroundSettingsId>
{
    public string? id = id;

    public readonly bool IsValid => !string.IsNullOrEmpty(id);

    /// <summary>The colouring itself; none for an unknown one.</summary>
    public readonly FacetedGroundSettingsAssetReference? GetReference() =>
        BackgroundSystem.Instance?.GetGroundSettings(this);

    public readonly bool Equals(FacetedGroundSettingsId other) => id == other.id;

    public override readonly bool Equals(object? obj) => obj is FacetedGroundSettingsId other && Equals(other);

    public override readonly int GetHashCode() => id?.GetHashCode() ?? 0;
}
