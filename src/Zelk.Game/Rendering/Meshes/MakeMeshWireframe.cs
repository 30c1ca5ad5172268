/*
 * Rewrites the triangle parts of a mesh in place as lists of lines and keeps parts of other
 * topology as they are. MakeWireFrame collects the new indices of all parts and then writes them
 * back, while GetLines finds the edges of one part. When shared edges shall go, Weld first maps
 * corners that are alike to one index, so that an edge between duplicated vertices is still seen
 * as shared.
 */
namespace Zelk.Rendering;

/// <summary>Turns triangles into the lines along their edges.</summary>
public static class MakeMeshWireframe
{
    /// <summary>
    /// Measured on each axis by itself, and used for positions, normals and texture coordinates
    /// alike.
    /// </summary>
    private const float WeldDistance = 0.001f;

    /// <param name="removedSharedLines">Leaves out edges inside a smooth surface.</param>
    /// <param name="seperateUVs">Corners with other texture coordinates are other corners.</param>
    public static void MakeWireFrame(Mesh? mesh, bool removedSharedLines, bool seperateUVs)
    {
        if (!mesh.IsAlive() || mesh.PartCount == 0)
            return;

        var corners = removedSharedLines ? Weld(mesh, seperateUVs) : null;
        // Each part is read before any is written, as the calls below rewrite the same mesh.
        var parts = new (int[] Indices, MeshTopology Topology)[mesh.PartCount];
        for (var i = 0; i < parts.Length; i++)
        {
            parts[i] = mesh.GetTopology(i) == MeshTopology.Triangles
                ? (GetLines(mesh.GetIndices(i), corners), MeshTopology.Lines)
                : (mesh.GetIndices(i).ToArray(), mesh.GetTopology(i));
        }

        mesh.SetIndices(parts[0].Indices, parts[0].Topology);
        for (var i = 1; i < parts.Length; i++)
            mesh.AddPart(parts[i].Indices, parts[i].Topology);
        mesh.RecalculateBounds();
    }

    /// <summary>Edges in the order in which they are first met.</summary>
    private static int[] GetLines(ReadOnlySpan<int> triangles, int[]? corners)
    {
        var uses = new OrderedDictionary<(int, int), int>();
        // An incomplete triangle at the end is dropped: 7 indices give two triangles.
        for (var t = 0; t + 2 < triangles.Length; t += 3)
        {
            for (var k = 0; k < 3; k++)
            {
                int a = triangles[t + k], b = triangles[t + (k + 1) % 3];
                if (corners != null)
                    (a, b) = (corners[a], corners[b]);
                // The smaller index comes first, so both directions count as one edge. Triangles
                // 0,1,2 and 2,1,3 use (1, 2) twice: it is left out with corners given, and drawn
                // once without. Counts are kept for one part, so an edge between two parts stays.
                var edge = (a.Min(b), a.Max(b));
                uses[edge] = uses.GetValueOrDefault(edge) + 1;
            }
        }

        var lines = new List<int>();
        foreach (var (edge, count) in uses)
        {
            if (corners == null || count == 1)
                lines.AddRange([edge.Item1, edge.Item2]);
        }

        return [.. lines];
    }

    /// <summary>For each corner the first one that is like it.</summary>
    private static int[] Weld(Mesh mesh, bool seperateUVs)
    {
        var positions = mesh.Vertices;
        var normals = mesh.Normals;
        var uvs = mesh.GetUvs(0);
        var first = new int[positions.Length];
        var representatives = new List<int>();
        for (var i = 0; i < first.Length; i++)
        {
            first[i] = i;
            // Compares with representatives only, so closeness doesn't chain: at x = 0, 0.0008 and
            // 0.0016 the second joins the first, but the third starts anew.
            foreach (var j in representatives)
            {
                if (!AreClose(positions[i], positions[j]) ||
                    (!normals.IsEmpty && !AreClose(Rotation.Normalize(normals[i]), Rotation.Normalize(normals[j]))) ||
                    (seperateUVs && !uvs.IsEmpty && !AreClose(FirstTwo(uvs[i]), FirstTwo(uvs[j]))))
                    continue;
                first[i] = j;
                break;
            }

            if (first[i] == i)
                representatives.Add(i);
        }

        return first;
    }

    private static Vector3 FirstTwo(Vector4 uv) => new(uv.X, uv.Y, 0f);

    private static bool AreClose(Vector3 a, Vector3 b)
    {
        var distance = Vector3.Abs(a - b);
        return distance.X <= WeldDistance && distance.Y <= WeldDistance && distance.Z <= WeldDistance;
    }
}
