/*
 * Holds a position with a rotation and carries points, directions and whole poses between local
 * and world space. LocalToWorld builds on LocalToWorldDirection, and the matrix from
 * GetTransformWithScale makes the same move with a size added. The two sphere methods hand a copy
 * of the pose to SphereWrappingUtils and return it. The methods leave their own pose as it was,
 * but the two fields are open to writing.
 */
using ZelkUtility;

namespace Zelk.Rendering;

/// <summary>A pose. The track's path is a row of them, and all that stands on the track is placed from one.</summary>
public struct OrientedPoint(Vector3 position, Quaternion rotation) : IEquatable<OrientedPoint>
{
    /// <summary>
    /// Differs from default(OrientedPoint), whose rotation is all zeros and so not even the
    /// identity.
    /// </summary>
    public static readonly OrientedPoint Default = new(Vector3.Zero, Quaternion.Identity);

    public Vector3 position = position;
    public Quaternion rotation = rotation;

    public OrientedPoint(Transform? transform)
        : this(transform.Alive()?.Position ?? Vector3.Zero, transform.Alive()?.Rotation ?? Quaternion.Identity)
    {
    }

    public readonly Mat4 Transform => GetTransformWithScale(1);

    public readonly Mat4 GetTransformWithScale(float scale) => Mat4.TRS(position, rotation, new(scale));

    public readonly Ray ToRay() => new(position, Rotation.Normalize(LocalToWorldDirection(Vector3.UnitZ)));

    public readonly OrientedPoint WithZ(float z) => new(position.WithZ(z), rotation);

    public readonly Vector3 LocalToWorld(Vector3 point) => position + LocalToWorldDirection(point);

    public readonly Vector3 LocalToWorldDirection(Vector3 direction) => Vector3.Transform(direction, rotation);

    /// <summary>The position goes on beyond both ends; the rotation stops there.</summary>
    public static OrientedPoint Lerp(in OrientedPoint a, in OrientedPoint b, float t) =>
        new(a.position + (b.position - a.position) * t, Rotation.Slerp(a.rotation, b.rotation, t));

    public readonly OrientedPoint WrappedAroundSphere(SphereSizeSettings settings)
    {
        // The utility writes through ref, so it gets a copy; a readonly method cannot pass its own
        // fields that way.
        var bent = this;
        SphereWrappingUtils.WrapTransformAroundSphere(ref bent.position, ref bent.rotation, settings);
        return bent;
    }

    public readonly OrientedPoint UnwrappedAroundSphere(SphereSizeSettings settings)
    {
        var flat = this;
        SphereWrappingUtils.UnwrapTransformAroundSphere(ref flat.position, ref flat.rotation, settings);
        return flat;
    }

    public readonly bool IsAbout(OrientedPoint other) =>
        position.IsAbout(other.position) && rotation.IsAbout(other.rotation);

    /// <summary>
    /// Takes over the other's Z before comparing, so (1, 2, 3) and (1, 2, 9) match if the rotations
    /// do.
    /// </summary>
    public readonly bool IsAboutDisregardingZ(OrientedPoint other) => WithZ(other.position.Z).IsAbout(other);

    public readonly bool Equals(OrientedPoint other) => position == other.position && rotation == other.rotation;

    public override readonly bool Equals(object? obj) => obj is OrientedPoint other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(position, rotation);

    public override readonly string ToString() => $"{position} {rotation}";
}
