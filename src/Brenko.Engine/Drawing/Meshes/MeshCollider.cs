namespace Brenko.Engine;

/// <summary>Lets rays meet a mesh. Each ray is tried against every triangle: for small meshes.</summary>
public sealed class MeshCollider : Component
{
    [Stored] private Mesh? _sharedMesh;

    public Mesh? SharedMesh { get => _sharedMesh.Alive(); set => _sharedMesh = value; }

    /// <param name="Position">In the world.</param>
    /// <param name="Uv">Of the mesh's first channel.</param>
    public readonly record struct Hit(Vector3 Position, Vector2 Uv, float Distance);

    /// <summary>Finds the nearest place that the ray meets, from either side.</summary>
    public bool Raycast(in Ray ray, float maxDistance, out Hit hit)
    {
        hit = default;
        if (SharedMesh is not { } mesh) return false;
        // The direction keeps its length in the world, so that distances count there.
        var toLocal = Transform.WorldToLocal;
        var (origin, direction) = (toLocal.MultiplyPoint(ray.origin), toLocal.MultiplyVector(ray.direction));
        var corners = mesh.Vertices;
        var indices = mesh.Indices;
        var nearest = maxDistance;
        var (found, u, v) = (-1, 0f, 0f);
        for (var i = 0; i + 2 < indices.Length; i += 3)
        {
            if (!Meets(origin, direction, corners[indices[i]], corners[indices[i + 1]], corners[indices[i + 2]], out var place) ||
                place.Z > nearest) continue;
            (nearest, found, u, v) = (place.Z, i, place.X, place.Y);
        }
        if (found < 0) return false;
        var uvs = mesh.GetUvs(0);
        var uv = uvs.IsEmpty ? Vector4.Zero
            : uvs[indices[found]] * (1f - u - v) + uvs[indices[found + 1]] * u + uvs[indices[found + 2]] * v;
        hit = new Hit(ray.PointAt(nearest), new Vector2(uv.X, uv.Y), nearest);
        return true;
    }

    /// <param name="place">The shares of the second and the third corner, and the distance.</param>
    private static bool Meets(Vector3 origin, Vector3 direction, Vector3 a, Vector3 b, Vector3 c, out Vector3 place)
    {
        place = default;
        Vector3 ab = b - a, ac = c - a, across = Vector3.Cross(direction, ac);
        var slope = Vector3.Dot(ab, across);
        if (MathF.Abs(slope) < 1e-12f) return false;
        var from = origin - a;
        var u = Vector3.Dot(from, across) / slope;
        if (u is < 0f or > 1f) return false;
        var around = Vector3.Cross(from, ab);
        var v = Vector3.Dot(direction, around) / slope;
        if (v < 0f || u + v > 1f) return false;
        var distance = Vector3.Dot(ac, around) / slope;
        place = new Vector3(u, v, distance);
        return distance >= 0f;
    }
}
