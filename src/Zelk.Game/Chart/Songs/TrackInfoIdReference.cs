/*
 * Holds a song's GUID and compares it with other id references or with asset references. The mixed
 * operators all lead to the first one below, so both operand orders agree.
 */
namespace Zelk.Chart;

/// <summary>Names a song by its GUID alone.</summary>
public sealed class TrackInfoIdReference : IEquatable<TrackInfoIdReference>
{
    [Stored(null, FormerName = "m_guid")] public string trackInfoId = "";

    public Type ReferencedType => typeof(TrackInfo);

    /// <summary>
    /// A null on either side makes this false, even when both are null.
    /// </summary>
    public static bool operator ==(TrackInfoIdReference? a, TrackInfoAssetReference? b) =>
        a is not null && b is not null && a.trackInfoId == b.Guid;

    public static bool operator !=(TrackInfoIdReference? a, TrackInfoAssetReference? b) => !(a == b);

    public static bool operator ==(TrackInfoAssetReference? a, TrackInfoIdReference? b) => b == a;

    public static bool operator !=(TrackInfoAssetReference? a, TrackInfoIdReference? b) => !(b == a);

    public bool Equals(TrackInfoAssetReference? other) => this == other;

    /// <summary>
    /// Use this to compare two id references by GUID; == between them compares object identity.
    /// </summary>
    public bool Equals(TrackInfoIdReference? other) => other is not null && trackInfoId == other.trackInfoId;

    public override bool Equals(object? obj) => obj is TrackInfoIdReference other && Equals(other);

    public override int GetHashCode() => trackInfoId?.GetHashCode() ?? 0;
}
