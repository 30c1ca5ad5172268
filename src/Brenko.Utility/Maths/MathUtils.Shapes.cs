namespace Brenko.Utility;

public static partial class MathUtils
{
    /// <summary>The point of a sphere that lies in the direction of another point; its centre has none.</summary>
    public static Vector3 MapOntoSphere(Vector3 pos, Vector3 sphereCenter, float radius) =>
        sphereCenter + Rotation.Normalize(pos - sphereCenter) * radius;

    /// <summary>
    /// Where the line of a ray meets a plane, behind its origin too; the origin when they run side by side.
    /// </summary>
    public static Vector3 GetPointOnPlane(this Ray ray, Plane plane)
    {
        var slope = Vector3.Dot(plane.Normal, ray.direction);
        return slope == 0 ? ray.origin : ray.PointAt(-Plane.DotCoordinate(plane, ray.origin) / slope);
    }

    public static float GetDistanceAlong(this Ray ray, Vector3 pos) => Vector3.Dot(pos - ray.origin, ray.direction);

    /// <summary>The plane in which the transform stands and which it faces away from.</summary>
    public static Plane GetPlane(this Transform trans, float offset = 0)
    {
        var forward = trans.Forward;
        var normal = Rotation.Normalize(forward);
        return new(normal, -Vector3.Dot(normal, trans.Position + forward * offset));
    }

    /// <summary>
    /// How far a point is outside a cylinder with rounded rims, which stands upright round the origin; negative inside.
    /// </summary>
    public static float GetDistanceToCylinder(Vector3 position, float radius, float halfHeight, float cornerRadius)
    {
        var outside = new Vector2(
            position.ToVector2_XZ().Length() - radius + cornerRadius,
            MathF.Abs(position.Y) - halfHeight + cornerRadius);
        return Vector2.Max(outside, Vector2.Zero).Length() + outside.LargestElement().Min(0) - cornerRadius;
    }
}
