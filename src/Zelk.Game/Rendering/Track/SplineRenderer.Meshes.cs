/*
 * Makes the cross-sections for the two strips of the track and has BonedMeshStrip repeat them
 * along the bones. UpdateMeshBuffers does this only when the camera angle differs from the one
 * last used. The track's row comes from the profile mesh, whose front vertices are bent onto an
 * arc and whose triangles show how neighbouring rows join; the obstructer gets a computed arc.
 * Both place their vertices through GetVertForAngle and use indices of a row's length or more for
 * the next row.
 */
using System.Runtime.InteropServices;
using RowStripVert = Zelk.Rendering.BonedMeshStrip.RowStripVert;

namespace Zelk.Rendering;

/// <summary>The strips are built once for the angle under which the camera sees the wheel.</summary>
public sealed partial class SplineRenderer
{
    /// <summary>
    /// In degrees to either side of the top of the wheel.
    /// </summary>
    private const float FaceAngleMax = 18.333334f;
    private const float FaceAngleWidth = FaceAngleMax * 2f;
    private const float VPerRow = 1f / (Bones - 1);
    private const float ObstructerRadius = 1.055f;
    private const float OnFront = 0.001f;
    private static readonly int WheelRotationId = ShaderIds.Of("_WheelRotation");

    /// <summary>
    /// Below zero until the first build, so that an angle of 0 also counts as a change.
    /// </summary>
    [NotStored] private float _meshMadeForTilt = -1f;

    public void UpdateMeshBuffers()
    {
        var tilt = GameplayVariables.Instance.wheelCamAngle;
        // Without a strip the angle is not recorded, so a later call still builds.
        if (_meshMadeForTilt == tilt || bonedMesheStrip is not { } strip) return;
        _meshMadeForTilt = tilt;
        var rotateCircle = Rotation.AngleAxis(tilt, Vector3.UnitX);
        ShaderGlobals.SetMatrix(WheelRotationId, Mat4.TRS(Vector3.Zero, rotateCircle, Vector3.One));

        var triangles = new List<int>();
        // Without a profile nothing is built here, and the strip makes its flat row when its bones
        // are first asked for.
        if (trackCrossSectionMesh.Alive() is { } profile)
        {
            var row = GenerateVerts(profile, triangles, rotateCircle, 1f);
            // The span looks straight into the list, so the list may only be cleared once
            // CreatePoints has returned.
            strip.CreatePoints(row, VPerRow, CollectionsMarshal.AsSpan(triangles));
        }
        if (!trackObstructerMeshStrip.IsAlive()) return;
        triangles.Clear();
        var flat = GenerateVerts(triangles, rotateCircle, ObstructerRadius);
        trackObstructerMeshStrip.CreatePoints(flat, VPerRow, CollectionsMarshal.AsSpan(triangles));
        // CreatePoints leaves the renderer disabled, and PlaceObstructer only switches the scene
        // object, so the material is set and the renderer enabled here.
        Show(trackObstructerMeshStrip.skinnedMeshRenderer, trackObstructerMaterial, null);
    }

    /// <summary>Bends a profile round the wheel. What lies behind its front says how the rows are joined.</summary>
    private static RowStripVert[] GenerateVerts(Mesh crossSection, List<int> triangles, Quaternion rotateCircle, float radius)
    {
        var vertices = crossSection.Vertices;
        var normals = crossSection.Normals;
        // Moves the centre of the circle down by one radius, so that the top of a wheel of radius
        // 1 lies at the bone itself.
        var offset = Vector3.Transform(-Vector3.UnitY, rotateCircle);
        var row = new List<RowStripVert>();
        var map = new int[vertices.Length];
        for (var i = 0; i < map.Length; i++)
        {
            map[i] = -1;
            // The normal is tested too, to leave out the vertices of a cap that closes the front
            // and faces along the track.
            if (MathF.Abs(vertices[i].Z) > OnFront || MathF.Abs(normals[i].Z) > OnFront) continue;
            map[i] = row.Count;
            // X from -1 to 1 spans the arc: 0.5 lies at about 9.17 degrees with a u of 0.75. Y
            // adds to the radius.
            row.Add(GetVertForAngle(rotateCircle, vertices[i].X * FaceAngleMax, vertices[i].X * 0.5f + 0.5f, offset,
                vertices[i].Y + radius, normals[i]));
        }

        Span<int> corners = stackalloc int[3];
        var indices = crossSection.GetIndices(0);
        for (var i = 0; i + 2 < indices.Length; i += 3)
        {
            var onFront = 0;
            for (var c = 0; c < 3; c++)
            {
                var corner = indices[i + c];
                if (map[corner] >= 0) onFront++;
                var front = map[corner] >= 0 ? corner : FindNearestOnFront(corner, vertices, normals, map);
                // A corner behind the front stands for its counterpart in the next row: with 20
                // vertices in a row, one nearest to front vertex 4 becomes 24.
                corners[c] = front < 0 ? -1 : map[front] + (front == corner ? 0 : row.Count);
            }
            // Only triangles that lead from the front backwards join two rows; those wholly on the
            // front or wholly behind it are dropped.
            if (onFront is 1 or 2 && corners.IndexOf(-1) < 0)
                foreach (var corner in corners) triangles.Add(corner);
        }
        return [.. row];
    }

    private static int FindNearestOnFront(int corner, ReadOnlySpan<Vector3> vertices, ReadOnlySpan<Vector3> normals, int[] map)
    {
        const float NormalWeight = 0.01f;
        var (nearest, smallest) = (-1, float.MaxValue);
        for (var i = 0; i < map.Length; i++)
        {
            if (map[i] < 0 || i == corner) continue;
            var place = (vertices[i] - vertices[corner]) with { Z = 0f };
            // Where vertices share a place at a hard edge, the normal decides between them; its
            // small weight keeps it from outdoing a clear difference in place.
            var facing = (normals[i] - normals[corner]) with { Z = 0f } * NormalWeight;
            var distance = place.LengthSquared() + facing.LengthSquared();
            if (distance < smallest) (nearest, smallest) = (i, distance);
        }
        return nearest;
    }

    /// <summary>A plain arc with thin edges.</summary>
    private RowStripVert[] GenerateVerts(List<int> triangles, Quaternion rotateCircle, float radius)
    {
        var s = faceSubdivisions;
        var row = new RowStripVert[s + 9];
        var offset = Vector3.Transform(-Vector3.UnitY, rotateCircle);
        for (var i = 0; i <= s; i++)
            row[i] = GetVertForAngle(rotateCircle, -FaceAngleMax + FaceAngleWidth * i / s, (float)i / s, offset, radius);

        var down = new Vector3(0f, -0.03f, 0f);
        var (first, last) = (row[0].Vertex, row[s].Vertex);
        // The corners are repeated with normals of their own, so that the underside and the two
        // sides are shaded with hard edges.
        row[s + 1] = new(last + down, -Vector3.UnitY, Vector2.UnitX);
        row[s + 2] = new(first + down, -Vector3.UnitY, Vector2.Zero);
        row[s + 3] = new(first + down, -Vector3.UnitX, Vector2.Zero);
        row[s + 4] = new(first, -Vector3.UnitX, Vector2.Zero);
        row[s + 5] = new(last, Vector3.UnitX, Vector2.UnitX);
        row[s + 6] = new(last + down, Vector3.UnitX, Vector2.UnitX);

        for (var i = 0; i < s; i++) AddQuad(triangles, i, row.Length);
        AddQuad(triangles, s + 1, row.Length);
        AddQuad(triangles, s + 5, row.Length);
        AddQuad(triangles, s + 3, row.Length);
        return row;
    }

    private static void AddQuad(List<int> indices, int from, int stride) =>
        indices.AddRange([from, from + stride, from + 1, from + 1, from + stride, from + stride + 1]);

    /// <param name="meshNormal">As the profile has it, with the surface flat; none for straight up.</param>
    private static RowStripVert GetVertForAngle(
        Quaternion rotation, float angle, float u, Vector3 offset, float radius, Vector3? meshNormal = null)
    {
        // The direction of the arc, from two points one degree apart. Without its z the normal
        // stays square to the track's direction.
        var along = (OnCircle(angle + 0.5f) - OnCircle(angle - 0.5f)) with { Z = 0f };
        var up = Rotation.Normalize(Vector3.Cross(Vector3.UnitZ, along));
        // Turns the profile's normal from the flat shape to the slope of the arc at this angle.
        var normal = meshNormal is { } own ? Vector3.Transform(own, Rotation.Look(Vector3.UnitZ, up)) : up;
        return new(offset + OnCircle(angle) * radius, normal, new Vector2(u, 0f));

        Vector3 OnCircle(float degrees)
        {
            var (sin, cos) = MathF.SinCos(degrees * (MathF.PI / 180f));
            return Vector3.Transform(new Vector3(sin, cos, 0f), rotation);
        }
    }
}
