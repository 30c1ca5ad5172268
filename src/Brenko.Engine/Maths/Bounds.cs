namespace Brenko.Engine;

/// <summary>A box along the axes, by its centre and half its size.</summary>
public struct Bounds(Vector3 center, Vector3 size)
{
    public Vector3 center = center;
    public Vector3 extents = size * 0.5f;

    public readonly Vector3 Size => extents * 2f;
    public readonly Vector3 Min => center - extents;
    public readonly Vector3 Max => center + extents;

    public static Bounds MinMax(Vector3 min, Vector3 max) => new((min + max) * 0.5f, max - min);

    /// <summary>The box along the world's axes that holds this one after the transformation.</summary>
    public readonly Bounds Transformed(in Mat4 m)
    {
        var e = Vector3.Abs(extents);
        var half = Vector3.Abs(m.MultiplyVector(new Vector3(e.X, 0f, 0f)))
            + Vector3.Abs(m.MultiplyVector(new Vector3(0f, e.Y, 0f)))
            + Vector3.Abs(m.MultiplyVector(new Vector3(0f, 0f, e.Z)));
        return new Bounds(m.MultiplyPoint(center), half * 2f);
    }
}
