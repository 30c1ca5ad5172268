/*
 * Builds four flat meshes on first use, keeps them in static fields, and appends quad indices to
 * lists that callers own. Each getter hands out its cached mesh while Alive() returns it, and
 * otherwise builds and stores another. Callers share that one object, so changing its vertices or
 * colours changes it for all of them.
 */
using System.Runtime.InteropServices;

namespace Brenko.Utility;

/// <summary>Flat meshes that everybody shares, and the triangles of quads.</summary>
public static class MeshUtils
{
    private const int GridSize = 16;

    /// <summary>
    /// Opposite corners come first, so both triangles share the edge 0-1. Positions, UVs, colours
    /// and the indices in MakeQuad all follow this order.
    /// </summary>
    private static readonly Vector2[] CornerPlaces = [new(0f, 0f), new(1f, 1f), new(1f, 0f), new(0f, 1f)];
    private static Mesh? _quad, _cornerQuad, _cornerQuadVerticalAlphaGradient, _quad16x16;

    /// <summary>
    /// A reset only forgets the meshes; the next getter call builds anew.
    /// </summary>
    static MeshUtils() => StaticState.OnReset(static () =>
        _quad = _cornerQuad = _cornerQuadVerticalAlphaGradient = _quad16x16 = null);

    /// <summary>From -1 to 1.</summary>
    public static Mesh Quad => _quad.Alive() ?? (_quad = MakeQuad("Quad", -1f));

    /// <summary>From 0 to 1.</summary>
    public static Mesh CornerQuad => _cornerQuad.Alive() ?? (_cornerQuad = MakeQuad("Corner quad", 0f));

    /// <summary>From 0 to 1, white, and transparent along its upper edge.</summary>
    public static Mesh CornerQuadVerticalAlphaGradient =>
        _cornerQuadVerticalAlphaGradient.Alive() ?? (_cornerQuadVerticalAlphaGradient = MakeQuad("Fading quad", 0f)
            .SetColors([Color.White, Color.White.WithAlpha(0f), Color.White, Color.White.WithAlpha(0f)]));

    /// <summary>From 0 to 1 in 16 by 16 cells, for shaders that bend it. No camera takes it for out of sight.</summary>
    public static Mesh Quad16x16 => _quad16x16.Alive() ?? (_quad16x16 = MakeGrid());

    /// <summary>Two triangles between four vertices, named by column and row.</summary>
    public static void AddQuad<T>(this List<T> indices, T i00, T i01, T i10, T i11) where T : struct
    {
        // Both triangles run the same way round, as in MakeQuad and MakeGrid; swapping two indices
        // would turn one over.
        indices.Add(i00);
        indices.Add(i01);
        indices.Add(i11);
        indices.Add(i00);
        indices.Add(i11);
        indices.Add(i10);
    }

    /// <summary>
    /// The four vertices must lie in the order 00, 01, 10, 11. Strip quad 1 thus takes 2 to 5 and
    /// shares 2 and 3 with quad 0.
    /// </summary>
    public static void AddQuad(this List<int> indices, int index) => indices.AddQuad(index, index + 1, index + 2, index + 3);

    /// <summary>Between two neighbouring pairs of vertices in a strip.</summary>
    public static void AddQuadForStrip(this List<int> indices, int stripIndex) => indices.AddQuad(stripIndex * 2);

    /// <summary>
    /// A missing filter is skipped, but a null mesh is still assigned.
    /// </summary>
    public static void SetSharedMesh(this MeshFilter? filter, Mesh? mesh)
    {
        if (filter.IsAlive())
            filter.SharedMesh = mesh;
    }

    private static Mesh MakeQuad(string name, float from)
    {
        var corners = new Vector3[4];
        // With from = -1, place 0 gives -1 and place 1 gives -1 + 2 = 1.
        for (var i = 0; i < corners.Length; i++)
            corners[i] = new Vector3(new Vector2(from) + CornerPlaces[i] * (1f - from), 0f);
        return new Mesh { Name = name }.SetVertices(corners).SetUvs(0, CornerPlaces).SetIndices([0, 1, 2, 1, 0, 3])
            .RecalculateNormals().RecalculateBounds();
    }

    private static Mesh MakeGrid()
    {
        // 16 cells need 17 vertices a side.
        const int side = GridSize + 1;
        var corners = new Vector3[side * side];
        var uvs = new Vector2[corners.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            uvs[i] = new Vector2(i % side, i / side) / GridSize;
            corners[i] = new Vector3(uvs[i], 0f);
        }

        var indices = new List<int>(GridSize * GridSize * 6);
        for (var cell = 0; cell < GridSize * GridSize; cell++)
        {
            // A row's last vertex starts no cell: cell 16 begins at vertex 17, not 16.
            var first = cell / GridSize * side + cell % GridSize;
            indices.AddRange([first, first + side + 1, first + 1, first, first + side, first + side + 1]);
        }

        var mesh = new Mesh { Name = "Grid" }.SetVertices(corners).SetUvs(0, uvs).SetIndices(CollectionsMarshal.AsSpan(indices))
            .RecalculateNormals().RecalculateBounds();
        // Must follow RecalculateBounds, which would overwrite the widened box.
        mesh.Bounds = new Bounds(mesh.Bounds.center, mesh.Bounds.Size + new Vector3(1000f));
        return mesh;
    }
}
