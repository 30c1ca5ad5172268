/*
 * Cuts the triangles of a mesh at four stops along one axis, then multiplies the blue and alpha of
 * its vertices by values blended between the stops. ModifyMesh orders the stops, scales them to
 * the graphic's rectangle, runs Cut for each, and ends with Shade. Cutting has to come first: a
 * new corner is blended from its neighbours' colours, which must not carry the gradient yet. The
 * setters mark the graphic's vertices dirty when a value differs.
 */
namespace Zelk.UI;

/// <summary>
/// Lets a graphic fade along one axis, over four points. Red and green of its corners stay: they hold a place in a palette.
/// </summary>
public sealed class FourPointGradientMeshEffect : MeshEffect
{
    /// <summary>
    /// LeastDistance is a share of the graphic's length and Corner a share of an edge's length;
    /// neither is in pixels.
    /// </summary>
    private const float LeastDistance = 0.01f, Corner = 0.0001f;

    [Stored] private GradientPoint _point0, _point1, _point2, _point3;
    [Stored] private AxisType _axis;

    public enum AxisType
    {
        Horizontal = 0,
        Vertical = 1,
    }

    /// <param name="position">From 0 to 1 along the graphic.</param>
    public record struct GradientPoint(float position, float luminance, float alpha);

    public GradientPoint Point0 { get => _point0; set => Change(ref _point0, value); }
    public GradientPoint Point1 { get => _point1; set => Change(ref _point1, value); }
    public GradientPoint Point2 { get => _point2; set => Change(ref _point2, value); }
    public GradientPoint Point3 { get => _point3; set => Change(ref _point3, value); }
    public AxisType Axis { get => _axis; set => Change(ref _axis, value); }

    public override void ModifyMesh(MeshBuilder mesh)
    {
        if (Graphic is not { } graphic || mesh.IndexCount == 0) return;
        var rect = graphic.GetPixelAdjustedRect();
        var (start, length) = _axis == AxisType.Horizontal ? (rect.xMin, rect.width) : (rect.yMin, rect.height);
        // Points never stand on each other, nor in the wrong order.
        Span<float> stops = [_point0.position, _point1.position, _point2.position, _point3.position];
        // Runs upwards, so each stop is measured against a predecessor already moved: 0.5, 0.5,
        // 0.2, 1 becomes 0.5, 0.51, 0.52, 1. The gap also keeps Shade from dividing by zero
        // between equal points.
        for (var i = 1; i < stops.Length; i++) stops[i] = MathF.Max(stops[i - 1] + LeastDistance, stops[i]);
        for (var i = 0; i < stops.Length; i++)
        {
            stops[i] = start + stops[i] * length;
            Cut(mesh, stops[i]);
        }
        foreach (ref var vertex in mesh.Vertices) Shade(ref vertex, stops);
    }

    /// <summary>
    /// Multiplies what the vertex already has, so a second call on the same vertex would darken it
    /// again. Clamping keeps the product within a byte; luminance 0.5 on blue 255 gives 127.5,
    /// rounded to 128.
    /// </summary>
    public static void AssignLuminanceAndAlpha(ref UiVertex vertex, float luminance, float alpha)
    {
        vertex.color.b = (byte)MathF.Round(luminance.Clamp01() * vertex.color.b, MidpointRounding.ToEven);
        vertex.color.a = (byte)MathF.Round(alpha.Clamp01() * vertex.color.a, MidpointRounding.ToEven);
    }

    private float Along(in UiVertex vertex) => _axis == AxisType.Horizontal ? vertex.position.X : vertex.position.Y;

    private void Shade(ref UiVertex vertex, ReadOnlySpan<float> stops)
    {
        var at = Along(vertex);
        // Before the first stop the share clamps to 0 and after the last to 1, so the outer
        // points' values run on to the edges. With stops at 0, 30, 60 and 100, a vertex at 45
        // falls in segment 1 with share 0.5.
        var segment = at < stops[1] ? 0 : at < stops[2] ? 1 : 2;
        var share = ((at - stops[segment]) / (stops[segment + 1] - stops[segment])).Clamp01();
        var (from, to) = segment switch { 0 => (_point0, _point1), 1 => (_point1, _point2), _ => (_point2, _point3) };
        AssignLuminanceAndAlpha(ref vertex, MathUtils.LerpClamped(from.luminance, to.luminance, share), MathUtils.LerpClamped(from.alpha, to.alpha, share));
    }

    /// <summary>Between corners colours run evenly: where that changes, there have to be corners.</summary>
    private void Cut(MeshBuilder mesh, float stop)
    {
        // Counted before cutting, because the pieces appended below already end at this line. The
        // next stop counts anew and so cuts them too.
        var triangles = mesh.IndexCount / 3;
        for (var triangle = 0; triangle < triangles; triangle++)
            for (var corner = 0; corner < 3; corner++)
            {
                // Tries each corner in turn as the first one. Rotating the three, instead of
                // swapping two, keeps the winding of the triangle.
                var (a, b, c) = (mesh.Indices[triangle * 3 + corner],
                    mesh.Indices[triangle * 3 + (corner + 1) % 3], mesh.Indices[triangle * 3 + (corner + 2) % 3]);
                if (!CutOff(mesh, triangle, a, b, c, stop) && !CutThrough(mesh, triangle, a, b, c, stop)) continue;
                break;
            }
    }

    /// <summary>Where the first corner is alone on its side of the line.</summary>
    private bool CutOff(MeshBuilder mesh, int triangle, int a, int b, int c, float stop)
    {
        // Both edges from a must be crossed. The triangle keeps the tip a, onB, onC, and the
        // four-sided rest is split along onB to c into two new triangles.
        if (GetShare(mesh, a, b, stop) is not { } toB || GetShare(mesh, a, c, stop) is not { } toC) return false;
        var (onB, onC) = (AddBetween(mesh, a, b, toB), AddBetween(mesh, a, c, toC));
        SetCorners(mesh, triangle, a, onB, onC);
        mesh.AddTriangle(onB, b, c);
        mesh.AddTriangle(onB, c, onC);
        return true;
    }

    /// <summary>Where the line runs from the first corner through the side opposite.</summary>
    private bool CutThrough(MeshBuilder mesh, int triangle, int a, int b, int c, float stop)
    {
        // Edges from a must give no share: if either were crossed, the line would not pass through
        // a, and two pieces would not be enough.
        if (GetShare(mesh, b, c, stop) is not { } toC || GetShare(mesh, a, b, stop) != null || GetShare(mesh, a, c, stop) != null) return false;
        var middle = AddBetween(mesh, b, c, toC);
        SetCorners(mesh, triangle, a, b, middle);
        mesh.AddTriangle(a, middle, c);
        return true;
    }

    /// <summary>
    /// Appends the vertex and returns its index, which is the last one, so nothing may be added in
    /// between.
    /// </summary>
    private static int AddBetween(MeshBuilder mesh, int from, int to, float share)
    {
        mesh.AddVertex(UIUtils.Lerp(mesh.GetVertex(from), mesh.GetVertex(to), share));
        return mesh.VertexCount - 1;
    }

    private static void SetCorners(MeshBuilder mesh, int triangle, int a, int b, int c)
    {
        var indices = mesh.Indices.Slice(triangle * 3, 3);
        (indices[0], indices[1], indices[2]) = (a, b, c);
    }

    /// <returns>None when the line does not cross the edge, or only at its end.</returns>
    private float? GetShare(MeshBuilder mesh, int from, int to, float stop)
    {
        var (start, end) = (Along(mesh.GetVertex(from)), Along(mesh.GetVertex(to)));
        // An edge parallel to the line divides by zero; the infinity or NaN that results fails the
        // range test and yields null. From 0 to 10 with the stop at 4 the share is 0.4.
        var share = (stop - start) / (end - start);
        return share is > Corner and < 1f - Corner ? share : null;
    }

    private void Change<T>(ref T field, T value) where T : struct
    {
        if (field.Equals(value)) return;
        field = value;
        Graphic?.SetVerticesDirty();
    }
}
