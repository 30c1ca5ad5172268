/*
 * Adds a scale for each axis to a pose and combines such poses along a chain of parents and
 * children. TransformPoint works directly on position, rotation and scale, while
 * InverseTransformPoint goes through matrices: it multiplies them and lets the Transform setter
 * take the product apart again. Wrapping, unwrapping and WithZ change only the pose inside and
 * pass the scale on as it is.
 */
namespace Zelk.Rendering;

/// <summary>A pose with a size, as background objects along the path have.</summary>
public struct OrientedScaledPoint(OrientedPoint point, Vector3 scale) : IEquatable<OrientedScaledPoint>
{
    public static readonly OrientedScaledPoint Default = new(OrientedPoint.Default, Vector3.One);

    public OrientedPoint point = point;
    public Vector3 scale = scale;

    public OrientedScaledPoint(Vector3 position, Quaternion rotation) : this(new(position, rotation), Vector3.One)
    {
    }

    public Vector3 Position
    {
        readonly get => point.position;
        set => point.position = value;
    }

    public Quaternion Rotation
    {
        readonly get => point.rotation;
        set => point.rotation = value;
    }

    /// <summary>A rotation that is none counts as the identity.</summary>
    public Mat4 Transform
    {
        readonly get => Mat4.TRS(point.position, point.rotation.ValidOrIdentity(), scale);
        set
        {
            point = new(value.Position, value.Rotation);
            scale = value.GetScale();
        }
    }

    /// <summary>
    /// The scale works after the rotation, along the parent's axes: unlike two matrices, two points never shear.
    /// </summary>
    public readonly OrientedScaledPoint TransformPoint(OrientedScaledPoint localPoint) => new(
        new(
            point.position + point.LocalToWorldDirection(localPoint.point.position) * scale,
            point.rotation * localPoint.point.rotation),
        scale * localPoint.scale);

    /// <summary>
    /// This point's scale needs to be without a zero axis, as its matrix has no inverse otherwise.
    /// The setter fills both point and scale, so nothing of the empty new() is left.
    /// </summary>
    public readonly OrientedScaledPoint InverseTransformPoint(OrientedScaledPoint otherPoint) =>
        new() { Transform = Transform.Inverse * otherPoint.Transform };

    public readonly OrientedScaledPoint WithZ(float z) => new(point.WithZ(z), scale);

    public readonly OrientedScaledPoint WrappedAroundSphere(SphereSizeSettings settings) =>
        new(point.WrappedAroundSphere(settings), scale);

    public readonly OrientedScaledPoint UnwrappedAroundSphere(SphereSizeSettings settings) =>
        new(point.UnwrappedAroundSphere(settings), scale);

    public readonly OrientedScaledPoint RoundNearest(float positionGrid, float rotationGrid, float scaleGrid)
    {
        // Rounds the four parts of the quaternion one by one, which spoils its unit length, so it
        // is normalised again. A grid coarse enough to round all four to zero leaves a length of
        // 0, and the identity is taken instead of dividing by that.
        var rotation = point.rotation.RoundedNearest(rotationGrid);
        var normalized = rotation.Length() > 0 ? Quaternion.Normalize(rotation) : Quaternion.Identity;
        return new(new(point.position.RoundedNearest(positionGrid), normalized), scale.RoundedNearest(scaleGrid));
    }

    public readonly bool IsAbout(OrientedScaledPoint other) => point.IsAbout(other.point) && scale.IsAbout(other.scale);

    public readonly bool IsAboutDisregardingZ(OrientedScaledPoint other) =>
        point.IsAboutDisregardingZ(other.point) && scale.IsAbout(other.scale);

    public readonly bool Equals(OrientedScaledPoint other) => point.Equals(other.point) && scale == other.scale;

    public override readonly bool Equals(object? obj) => obj is OrientedScaledPoint other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(point, scale);

    public override readonly string ToString() => $"{point} {scale}";
}
