namespace Brenko.Engine;

public struct Ray(Vector3 origin, Vector3 direction)
{
    public Vector3 origin = origin;
    public Vector3 direction = direction;

    public readonly Vector3 PointAt(float distance) => origin + direction * distance;

    /// <summary>Distance along the ray to the plane through a point; false when the ray runs beside or away from it.</summary>
    public readonly bool HitsPlane(Vector3 point, Vector3 normal, out float distance)
    {
        var slope = Vector3.Dot(direction, normal);
        distance = MathF.Abs(slope) < 1e-9f ? 0f : Vector3.Dot(point - origin, normal) / slope;
        return distance > 0f;
    }
}
