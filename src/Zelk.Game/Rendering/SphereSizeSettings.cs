namespace Zelk.Rendering;

/// <summary>The sphere round which the flat track world is bent; one of no size leaves it flat.</summary>
public struct SphereSizeSettings(float size, float xScale) : IEquatable<SphereSizeSettings>
{
    public static readonly SphereSizeSettings Default = new(80, 1);

    public float size = size;
    public float xScale = xScale;

    public readonly bool DoWrap => !size.IsAbout(0);

    public readonly bool IsAbout(SphereSizeSettings other) => size.IsAbout(other.size) && xScale.IsAbout(other.xScale);

    public readonly bool Equals(SphereSizeSettings other) => size == other.size && xScale == other.xScale;

    public override readonly bool Equals(object? obj) => obj is SphereSizeSettings other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(size, xScale);
}
