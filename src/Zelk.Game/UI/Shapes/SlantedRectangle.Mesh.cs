/*
 * Builds the mesh of the slanted rectangle from the outline that FindOutline works out.
 * OnPopulateMesh adds the four outer corners, then either closes them with Solid or lets AddHole
 * add the corners of a hole and choose the triangles that fit them. Sizes of the shape travel to
 * the shader in uv0 and uv2, the same for all corners but for the place in uv0. The index tables
 * count from 0, so the outer corners must be the first vertices in the mesh, and the hole must
 * follow directly.
 */
namespace Zelk.UI;

/// <summary>
/// A quad around the outline with a little margin. The middle of a thin ring is cut out, so that nobody pays for pixels
/// in which there is nothing.
/// </summary>
public partial class SlantedRectangle
{
    // Triangles over the outer corners 0 to 3 and the corners of the hole, which follow its outline from below.
    private static readonly int[] Solid = [0, 1, 2, 2, 3, 0];
    /// <summary>
    /// Corners 0 to 3 run from the lower left over the upper left and upper right to the lower
    /// right. The hole starts at 4 on its lower edge and runs the same way round, so a change to
    /// the order in AddHole needs new tables.
    /// </summary>
    private static readonly int[] HoleOfFour =
        [0, 5, 4, 0, 1, 5, 1, 6, 5, 1, 2, 6, 2, 7, 6, 2, 3, 7, 3, 4, 7, 3, 0, 4];
    private static readonly int[] TallHoleOfSix =
        [0, 5, 4, 0, 1, 6, 0, 6, 5, 1, 7, 6, 1, 2, 7, 2, 8, 7, 2, 3, 9, 2, 9, 8, 3, 4, 9, 3, 0, 4];
    private static readonly int[] WideHoleOfSix =
        [0, 5, 4, 0, 1, 5, 1, 6, 5, 1, 2, 7, 1, 7, 6, 2, 8, 7, 2, 3, 8, 3, 9, 8, 3, 0, 4, 3, 4, 9];
    private static readonly int[] HoleOfEight =
        [0, 5, 4, 0, 1, 6, 0, 6, 5, 1, 7, 6, 1, 2, 8, 1, 8, 7, 2, 9, 8, 2, 3, 10, 2, 10, 9, 3, 11, 10, 3, 0, 4, 3, 4, 11];

    /// <summary>The edges of the quad, from the middle of the shape.</summary>
    private readonly record struct Edges(float Left, float Right, float Bottom, float Top);

    protected override void OnPopulateMesh(MeshBuilder mesh)
    {
        var rect = GetPixelAdjustedRect();
        var outline = FindOutline(rect);
        var lean = MathF.Abs(outline.slantOffset);
        var isSlanted = lean > 0.0001f;
        // Both sides share the margin: upright with an outer offset of 4 it is 9, so the quad
        // reaches 4.5 further on each side.
        var margin = isSlanted ? 2f * _outerOffset + lean + outline.radius : 2f * _outerOffset + 1f;
        // An upright shape of no width and no outer offset comes to exactly 1 here and is left
        // out.
        if (MathF.Min(outline.width + margin, outline.height + margin) < 1.0001f)
            return;

        var edges = FindEdges(rect, outline, margin);
        var vertex = MakeVertex(outline);
        Add(mesh, vertex, outline.Center, edges.Left, edges.Bottom);
        Add(mesh, vertex, outline.Center, edges.Left, edges.Top);
        Add(mesh, vertex, outline.Center, edges.Right, edges.Top);
        Add(mesh, vertex, outline.Center, edges.Right, edges.Bottom);

        var aside = isSlanted ? lean + outline.radius : 0f;
        // How far the hole stays from the quad's corners, measured along the sides; inset is its
        // distance from the sides themselves.
        var corner = _outerOffset + outline.radius + 1f + aside;
        var inset = outline.border + 2f + aside;
        // aside is in both distances and cancels out. Upright with no offset and a radius of 20, a
        // border of 4 gives 21 against 6 and a hole; a radius of 4 gives 5 against 6 and stays
        // solid. AddHole adds its vertices before the triangles that use them go in.
        mesh.AddTriangles(
            corner > inset && _innerRadiusFillAmount < 0.99f ? AddHole(mesh, vertex, outline.Center, edges, corner, inset) : Solid);
    }

    private Edges FindEdges(Rect rect, in Outline outline, float margin)
    {
        var center = outline.Center;
        var half = new Vector2(outline.width + margin, outline.height + margin) / 2f;
        // An extended side stops at the rectangle, although the outline runs on beyond it; that
        // makes the straight cut. The middle of the outline then need not be the middle of the
        // quad.
        return new Edges(
            Extends(ExtendPastBoundsInDirectionFlags.Left) ? rect.xMin - center.X : -half.X,
            Extends(ExtendPastBoundsInDirectionFlags.Right) ? rect.xMax - center.X : half.X,
            Extends(ExtendPastBoundsInDirectionFlags.Bottom) ? rect.yMin - center.Y : -half.Y,
            Extends(ExtendPastBoundsInDirectionFlags.Top) ? rect.yMax - center.Y : half.Y);
    }

    private UiVertex MakeVertex(in Outline outline)
    {
        var vertex = MakeVertex();
        vertex.uv0 = new Vector4(0f, 0f, outline.width - 2f * outline.radius, outline.height - 2f * outline.radius);
        vertex.uv2 = new Vector4(outline.slantOffset, _outerOffset + outline.radius, outline.border, _radialFillAmount);
        return vertex;
    }

    private static void Add(MeshBuilder mesh, UiVertex vertex, Vector2 center, float x, float y)
    {
        // The vertex is a copy, so the caller's template keeps its values. The position includes
        // the center, while uv0 holds the distance from it.
        vertex.position = new Vector3(center.X + x, center.Y + y, 0f);
        vertex.uv0.X = x;
        vertex.uv0.Y = y;
        mesh.AddVertex(vertex);
    }

    /// <summary>The hole keeps away from each side and leaves out the corners. Sides too short for that meet in one point.</summary>
    private static int[] AddHole(MeshBuilder mesh, in UiVertex vertex, Vector2 center, Edges e, float corner, float inset)
    {
        var halfWidth = MathF.Abs(e.Right - e.Left) / 2f;
        var halfHeight = MathF.Abs(e.Top - e.Bottom) / 2f;
        // On a short side two hole corners fall together in its middle and only one is added,
        // which leaves eight, six or four. These two flags decide both the vertices below and the
        // table returned, so the two must agree.
        var (isNarrow, isLow) = (corner > halfWidth, corner > halfHeight);
        var (x, y) = (isNarrow ? halfWidth : corner, isLow ? halfHeight : corner);

        Add(mesh, vertex, center, e.Left + x, e.Bottom + inset);
        Add(mesh, vertex, center, e.Left + inset, e.Bottom + y);
        if (!isLow)
            Add(mesh, vertex, center, e.Left + inset, e.Top - y);
        if (!isNarrow || !isLow)
            Add(mesh, vertex, center, e.Left + x, e.Top - inset);
        if (!isNarrow || isLow)
            Add(mesh, vertex, center, e.Right - x, e.Top - inset);
        if (!isLow)
            Add(mesh, vertex, center, e.Right - inset, e.Top - y);
        Add(mesh, vertex, center, e.Right - inset, isLow ? e.Top - y : e.Bottom + y);
        if (!isNarrow)
            Add(mesh, vertex, center, e.Right - x, e.Bottom + inset);
        return (isNarrow, isLow) switch
        {
            (true, true) => HoleOfFour,
            (true, false) => TallHoleOfSix,
            (false, true) => WideHoleOfSix,
            _ => HoleOfEight,
        };
    }
}
