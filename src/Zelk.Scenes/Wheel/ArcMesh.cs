namespace Zelk.Scenes;

/// <summary>
/// Flat parts of rings round the origin, facing the viewer. uv0 runs round from the right end, and outwards.
/// </summary>
internal static class ArcMesh
{
    private const float DegreesPerPiece = 0.75f;

    /// <param name="from">Degrees from the top, to the left.</param>
    /// <param name="slant">Degrees by which the inner side lags behind.</param>
    public static Mesh Make(string name, float from, float to, float inner, float outer, float slant = 0f) =>
        Make(name, from, to, [new Vector2(inner, outer)], slant);

    /// <param name="bands">How far in and out each of them reaches. Each has a bright rim and a foot of its own.</param>
    public static Mesh Make(string name, float from, float to, ReadOnlySpan<Vector2> bands, float slant = 0f)
    {
        var (corners, uvs, indices) = (new List<Vector3>(), new List<Vector2>(), new List<int>());
        var (inner, outer) = (bands[0].X, bands[^1].Y);
        foreach (var band in bands) AddBand(band);
        return new Mesh { Name = name }.SetVertices(corners.ToArray()).SetUvs(0, uvs.ToArray())
            .SetIndices(indices.ToArray()).RecalculateBounds();

        void AddBand(Vector2 band)
        {
            var (first, pieces) = (corners.Count, Math.Max(((to - from) / DegreesPerPiece).CeilToInt(), 1));
            for (var i = 0; i <= pieces; i++)
            {
                var share = (float)i / pieces;
                for (var side = 0; side < 2; side++)
                {
                    var (radius, at) = (band[side], first + i * 2);
                    var up = (radius - inner) / (outer - inner);
                    var (sin, cos) = MathF.SinCos((MathUtils.LerpClamped(from, to, share) - (1f - up) * slant) * MathUtils.DegreesToRadians);
                    corners.Add(new Vector3(-sin, cos, 0f) * radius);
                    uvs.Add(new Vector2(share, side));
                    if (side == 0 && i < pieces) indices.AddRange([at, at + 1, at + 2, at + 2, at + 1, at + 3]);
                }
            }
        }
    }
}
