using Zelk.Rendering;

namespace ZelkUtility;

/// <summary>
/// The track is laid out flat and shown bent round a sphere that lies below it: z runs round the sphere, y stands on
/// its surface, x goes sideways, scaled. The flat origin stays where it is.
/// </summary>
public static class SphereWrappingUtils
{
    private const float NoSphere = 0.001f;

    public static void WrapTransformAroundSphere(
        ref Vector3 position, ref Quaternion rotation, SphereSizeSettings sizeSettings) =>
        WrapTransformAroundSphere(ref position, ref rotation, sizeSettings.size, sizeSettings.xScale);

    public static void WrapTransformAroundSphere(
        ref Vector3 position, ref Quaternion rotation, float size, float xScale)
    {
        if (size.IsAbout(0, NoSphere))
            return;

        var bend = GetBend(position.Z / size, position.X / size / xScale);
        var onSphere = Vector3.Transform(Vector3.UnitY, bend) * (size + position.Y);
        position = new(xScale * onSphere.X, onSphere.Y - size, onSphere.Z);
        rotation = bend * rotation;
    }

    public static void UnwrapTransformAroundSphere(
        ref Vector3 position, ref Quaternion rotation, SphereSizeSettings sizeSettings) =>
        UnwrapTransformAroundSphere(ref position, ref rotation, sizeSettings.size, sizeSettings.xScale);

    /// <summary>
    /// Forward distances come back from a quarter of the way round behind the origin to three quarters ahead of it.
    /// </summary>
    public static void UnwrapTransformAroundSphere(
        ref Vector3 position, ref Quaternion rotation, float size, float xScale)
    {
        if (size.IsAbout(0, NoSphere))
            return;

        var fromCenter = position + new Vector3(0, size, 0);
        var forward = MathF.Atan2(fromCenter.Z, fromCenter.Y);
        // Turned back by the forward angle, the height above the sideways axis is what is left of y and z.
        var height = MathF.Sqrt(fromCenter.Y * fromCenter.Y + fromCenter.Z * fromCenter.Z);
        var sideways = MathF.Atan2(fromCenter.X / xScale, height);
        if (forward < -MathF.PI / 2)
            forward += 2 * MathF.PI;

        position = new(xScale * sideways * size, fromCenter.Length() - size, forward * size);
        rotation *= Quaternion.Inverse(GetBend(forward, xScale * sideways));
    }

    /// <summary>First sideways, about z, then forward, about x; in radians.</summary>
    private static Quaternion GetBend(float forward, float sideways)
    {
        var (sinForward, cosForward) = MathF.SinCos(forward / 2);
        var (sinSideways, cosSideways) = MathF.SinCos(sideways / 2);
        return new(
            sinForward * cosSideways, sinForward * sinSideways, -cosForward * sinSideways, cosForward * cosSideways);
    }
}
