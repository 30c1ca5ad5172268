/*
 * Wraps a GUID string so that two ids are equal when their text is.
 */
namespace Zelk.Backgrounds;

/// <summary>Names a background by its GUID.</summary>
public struct BackgroundId(string id) : IEquatable<BackgroundId>
{
    public string? backgroundId = id;

    public readonly bool IsValid => !string.IsNullOrEmpty(backgroundId);

    /// <summary>
    /// Null and empty are both invalid, yet they do not equal each other.
    /// </summary>
    public readonly bool Equals(BackgroundId other) => backgroundId == other.backgroundId;

    public override readonly bool Equals(object? obj) => obj is BackgroundId other && Equals(other);

    public override readonly int GetHashCode() => backgroundId?.GetHashCode() ?? 0;
}
