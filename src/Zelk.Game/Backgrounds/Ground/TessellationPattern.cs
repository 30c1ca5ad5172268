namespace Zelk.Backgrounds;

/// <summary>
/// How tiles cover the ground. Tiles that stand out have a top face and sides; smooth ones are one surface.
/// </summary>
public sealed class TessellationPattern
{
    /// <summary>A corner with this added lies on the ground, below the corner of the top face.</summary>
    public const int Base = 100;

    private const float A = 0.57735026f, H = 0.8660254f, Root3 = 1.7320508f, C = 0.28867513f;

    // The corners of a tile: x across the track, y along it.
    public required Vector2[] positions;
    public required int[] tris;
    public float xOffsetPerTile;

    /// <summary>Rows are shifted in turn, so many of them before the pattern begins again.</summary>
    public float xOffsetPerRow;
    public int xOffsetWrapCount = 1;
    public float yOffsetPerRow = 1f;

    /// <summary>By <see cref="TessellationPatternType"/>.</summary>
    public static TessellationPattern[] Patterns { get; } = MakePatterns();

    public bool IsSmooth => !Array.Exists(tris, static corner => corner >= Base);

    public Vector2 Center
    {
        get
        {
            var sum = Vector2.Zero;
            foreach (var position in positions) sum += position;
            return positions.Length == 0 ? sum : sum / positions.Length;
        }
    }

    public Vector2 GetTilePosition(int tileX, int tileY) =>
        new(xOffsetPerTile * tileX + xOffsetPerRow * tileY.Repeat(xOffsetWrapCount), yOffsetPerRow * tileY);

    private static TessellationPattern[] MakePatterns()
    {
        Vector2[] square = [new(0f, 0f), new(1f, 0f), new(1f, 1f), new(0f, 1f)];
        int[] squareTop = [0, 2, 1, 0, 3, 2];
        return
        [
            new() { positions = square, tris = [.. squareTop, .. Sides(0, 1, 2, 3)], xOffsetPerTile = 1f },
            new()
            {
                positions = [new(0f, 0f), new(2f * A, 0f), new(A, 1f), new(2f * A, 0f), new(Root3, 1f), new(A, 1f)],
                tris = [0, 2, 1, .. Sides(0, 1, 2), 3, 5, 4, .. Sides(3, 4, 5)],
                xOffsetPerTile = 2f * A, xOffsetPerRow = A, xOffsetWrapCount = 2,
            },
            new()
            {
                positions = [new(C, 0.5f), new(0f, 0f), new(A, 0f), new(H, 0.5f), new(A, 1f), new(0f, 1f),
                    new(-C, 0.5f)],
                tris = [0, 2, 1, 0, 3, 2, 0, 4, 3, 0, 5, 4, 0, 6, 5, 0, 1, 6, .. Sides(1, 2, 3, 4, 5, 6)],
                xOffsetPerTile = Root3, xOffsetPerRow = H, xOffsetWrapCount = 2, yOffsetPerRow = 0.5f,
            },
            new() { positions = square, tris = squareTop, xOffsetPerTile = 1f },
            new()
            {
                positions = [new(0f, 0f), new(2f * A, 0f), new(Root3, 1f), new(A, 1f)],
                tris = squareTop, xOffsetPerTile = 2f * A, xOffsetPerRow = A, xOffsetWrapCount = 2,
            },
        ];
    }

    /// <summary>From each edge of the rim down to the ground.</summary>
    private static int[] Sides(params ReadOnlySpan<int> rim)
    {
        var sides = new int[rim.Length * 6];
        for (var i = 0; i < rim.Length; i++)
        {
            var (from, to) = (rim[i], rim[(i + 1) % rim.Length]);
            ReadOnlySpan<int> edge = [from, to + Base, from + Base, from, to, to + Base];
            edge.CopyTo(sides.AsSpan(i * 6));
        }
        return sides;
    }
}
