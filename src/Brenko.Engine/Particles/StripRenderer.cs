/*
 * Turns the points that a subclass supplies into a band mesh, rebuilt in each Draw because the
 * corners depend on that view's eye position. Build places two corners beside each point and hands
 * them to the mesh, after Grow has enlarged the arrays if the points outnumber their room. The
 * arrays stay between draws and may be longer than needed, so only the part in use is passed on.
 */
namespace Brenko.Engine;

/// <summary>Draws a band through points that turns its broad side to the viewer.</summary>
public abstract class StripRenderer : Renderer
{
    private readonly Mesh _mesh = new();
    private Vector3[] _corners = [];
    private Color[] _colors = [];
    private Vector4[] _uvs = [];
    private int[] _indices = [];

    /// <summary>Multiplies the width everywhere.</summary>
    [field: Stored] public float WidthMultiplier { get; set; } = 1f;

    /// <summary>The width from the start to the end, 0 to 1. None is 1 all along.</summary>
    [field: Stored] public Curve? Width { get; set; }

    /// <summary>The colour from the start to the end. None is white.</summary>
    [field: Stored] public Gradient? Colors { get; set; }

    private protected abstract int PointCount { get; }

    /// <summary>In the world.</summary>
    private protected abstract Vector3 GetPoint(int index);

    /// <summary>From 0 at the start to 1 at the end.</summary>
    private protected abstract float GetPlace(int index);

    public override void Draw(RenderContext context, int materialIndex)
    {
        // A single point has no segment, and Build would ask for an empty or negative run of
        // indices.
        if (PointCount < 2 || GetMaterial(materialIndex).Alive() is not { } material) return;
        Build(context.View.Inverse.Position);
        context.DrawMesh(_mesh, Mat4.Identity, material, 0, BlockOf(materialIndex));
    }

    protected internal override void OnDestroy()
    {
        base.OnDestroy();
        DestroyNow(_mesh);
    }

    private void Build(Vector3 eye)
    {
        var count = PointCount;
        if (_corners.Length < count * 2) Grow(count);
        for (var i = 0; i < count; i++)
        {
            var (point, place) = (GetPoint(i), GetPlace(i));
            // From the point before to the point after; at either end the clamped index leaves
            // just the one adjoining segment.
            var along = GetPoint(Math.Min(i + 1, count - 1)) - GetPoint(Math.Max(i - 1, 0));
            var half = WidthMultiplier * (Width?.Evaluate(place) ?? 1f) * 0.5f;
            var aside = Rotation.Normalize(Vector3.Cross(along, point - eye)) * half;
            var color = Colors?.Evaluate(place).ToLinear() ?? Color.White;
            (_corners[i * 2], _corners[i * 2 + 1]) = (point - aside, point + aside);
            _colors[i * 2] = _colors[i * 2 + 1] = color;
            (_uvs[i * 2], _uvs[i * 2 + 1]) = (new Vector4(place, 0f, 0f, 0f), new Vector4(place, 1f, 0f, 0f));
        }
        _mesh.SetVertices(_corners.AsSpan(0, count * 2)).SetColors(_colors.AsSpan(0, count * 2))
            .SetUvs(0, _uvs.AsSpan(0, count * 2)).SetIndices(_indices.AsSpan(0, (count - 1) * 6));
    }

    private void Grow(int points)
    {
        // The length counts two corners a point, so this doubles the room: full at 10 points, an
        // 11th makes room for 20.
        points = Math.Max(points, _corners.Length);
        (_corners, _colors, _uvs) = (new Vector3[points * 2], new Color[points * 2], new Vector4[points * 2]);
        _indices = new int[(points - 1) * 6];
        // Indices depend on point numbers alone, so they hold until the next growth. Segment 0
        // gets triangles 0-1-3 and 0-3-2.
        for (var i = 0; i < points - 1; i++)
            ((ReadOnlySpan<int>)[i * 2, i * 2 + 1, i * 2 + 3, i * 2, i * 2 + 3, i * 2 + 2]).CopyTo(_indices.AsSpan(i * 6));
    }
}
