namespace Zelk.Scenes;

/// <summary>
/// Flat parts of rings round the origin, facing the viewer. uv0 runs round from the right end, and outwards.
/// </summary>
internal static class ArcMesh
{
    private const float DegreesPerPiece = 0.75f;

    /// <param name="from">Degrees from the top, to the left.</param>
    /// <param name="slant">Degrees by which the inner side lags behind.</param>
    public static Mesh Make(string name, float from, float to, float inner, float outer, float slant = 0f)
    {
        var pieces = Math.Max(Numbers.CeilToInt((to - from) / DegreesPerPiece), 1);
        var corners = new Vector3[(pieces + 1) * 2];
        var uvs = new Vector2[corners.Length];
        var indices = new List<int>();
        for (var i = 0; i <= pieces; i++)
        {
            var share = (float)i / pieces;
            for (var side = 0; side < 2; side++)
            {
                var angle = Numbers.Lerp(from, to, share) - (side == 0 ? slant : 0f);
                var (sin, cos) = MathF.SinCos(angle * Numbers.DegreesToRadians);
                corners[i * 2 + side] = new Vector3(-sin, cos, 0f) * (side == 0 ? inner : outer);
                uvs[i * 2 + side] = new Vector2(share, side);
            }
            if (i < pieces) indices.AddRange([i * 2, i * 2 + 1, i * 2 + 2, i * 2 + 2, i * 2 + 1, i * 2 + 3]);
        }
        return new Mesh { Name = name }.SetVertices(corners).SetUvs(0, uvs)
            .SetIndices(indices.ToArray()).RecalculateBounds();
    }
}
