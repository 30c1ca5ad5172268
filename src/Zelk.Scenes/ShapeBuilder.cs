namespace Zelk.Scenes;

/// <summary>Builds small meshes face by face. Red of a corner says how bright it is, green how white.</summary>
internal sealed class ShapeBuilder
{
    private readonly List<Vector3> _corners = [];
    private readonly List<Vector3> _normals = [];
    private readonly List<Color> _shades = [];
    private readonly List<int> _indices = [];

    public static Color Shade(float bright, float white = 0f, float opaque = 1f) => new(bright, white, 0f, opaque);

    /// <summary>A flat face with any number of corners, in order.</summary>
    public ShapeBuilder Face(Color shade, params ReadOnlySpan<Vector3> corners)
    {
        var normal = Rotation.Normalize(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]));
        var first = _corners.Count;
        foreach (var corner in corners)
        {
            _corners.Add(corner);
            _normals.Add(normal);
            _shades.Add(shade);
        }
        for (var i = 2; i < corners.Length; i++) _indices.AddRange([first, first + i - 1, first + i]);
        return this;
    }

    /// <summary>A face that runs from one colour, at its first two corners, to another.</summary>
    public ShapeBuilder Fade(Color from, Color to, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        Face(from, a, b, c, d);
        (_shades[^2], _shades[^1]) = (to, to);
        return this;
    }

    /// <summary>A prism whose top is smaller than its ground: like a cut stone that lies on the track.</summary>
    /// <param name="outline">Seen from above, x and z, clockwise.</param>
    /// <param name="topScale">Of the outline, at the height of the top.</param>
    public ShapeBuilder Gem(ReadOnlySpan<Vector2> outline, float height, float topScale, Color side, Color top)
    {
        Span<Vector3> upper = stackalloc Vector3[outline.Length];
        for (var i = 0; i < outline.Length; i++) upper[i] = new Vector3(outline[i].X * topScale, height, outline[i].Y * topScale);
        for (var i = 0; i < outline.Length; i++)
        {
            var next = (i + 1) % outline.Length;
            Face(side, Ground(outline[next]), upper[next], upper[i], Ground(outline[i]));
        }
        return Face(top, upper);

        static Vector3 Ground(Vector2 place) => new(place.X, 0f, place.Y);
    }

    /// <summary>A flat ring between two outlines with as many corners.</summary>
    public ShapeBuilder Ring(ReadOnlySpan<Vector2> outline, float innerScale, float height, Color shade)
    {
        for (var i = 0; i < outline.Length; i++)
        {
            var (a, b) = (outline[i], outline[(i + 1) % outline.Length]);
            Face(shade, At(a * innerScale), At(a), At(b), At(b * innerScale));
        }
        return this;

        Vector3 At(Vector2 place) => new(place.X, height, place.Y);
    }

    /// <summary>A bar across the track, cut into pieces so that it can be bent round the wheel.</summary>
    public ShapeBuilder Bar(float halfWidth, float halfDepth, float height, int pieces, Color side, Color top)
    {
        for (var i = 0; i < pieces; i++)
        {
            var left = halfWidth * (2f * i / pieces - 1f);
            var right = halfWidth * (2f * (i + 1) / pieces - 1f);
            Vector3 nearLow = new(left, 0f, -halfDepth), nearHigh = new(left, height, -halfDepth * 0.55f);
            Vector3 farLow = new(left, 0f, halfDepth), farHigh = new(left, height, halfDepth * 0.55f);
            Face(top, nearHigh, farHigh, Over(farHigh), Over(nearHigh));
            Face(side, nearLow, nearHigh, Over(nearHigh), Over(nearLow));
            Face(side, farHigh, farLow, Over(farLow), Over(farHigh));

            Vector3 Over(Vector3 corner) => corner with { X = right };
        }
        return this;
    }

    public Mesh Build(string name)
    {
        var mesh = new Mesh { Name = name };
        var span = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_corners);
        return mesh.SetVertices(span).SetNormals(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_normals))
            .SetColors(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_shades))
            .SetIndices(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_indices)).RecalculateBounds();
    }
}
