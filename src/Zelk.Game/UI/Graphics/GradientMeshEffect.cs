/*
 * Multiplies vertex colours by a blend of four corner colours, chosen by where each vertex lies in
 * a rectangle. ModifyMesh serves graphics without text and ModifyText the meshes of a text; both
 * take the rectangle from GetRect and pass each vertex to Shade. Setters call SetDirty when a
 * colour changes.
 */
namespace Zelk.UI;

/// <summary>Colours a graphic or a text from four corners.</summary>
public sealed class GradientMeshEffect : TextMeshEffect
{
    /// <summary>Whose corners count; the graphic's own ones where there is none.</summary>
    public RectTransform? customRect;

    [Stored] private Color colorBottomLeft = Color.White, colorBottomRight = Color.White, colorTopLeft = Color.White, colorTopRight = Color.White;

    public Color ColorBottomLeft { get => colorBottomLeft; set => Change(ref colorBottomLeft, value); }
    public Color ColorBottomRight { get => colorBottomRight; set => Change(ref colorBottomRight, value); }
    public Color ColorTopLeft { get => colorTopLeft; set => Change(ref colorTopLeft, value); }
    public Color ColorTopRight { get => colorTopRight; set => Change(ref colorTopRight, value); }

    /// <summary>
    /// Multiplying by white changes no colour, so both passes stop early; uv1 is then not written
    /// either.
    /// </summary>
    public bool IsAllWhite =>
        colorBottomLeft == Color.White && colorBottomRight == Color.White && colorTopLeft == Color.White && colorTopRight == Color.White;

    public void ApplyColors(GradientEffectColors colors) =>
        (ColorBottomLeft, ColorBottomRight, ColorTopLeft, ColorTopRight) =
            (colors.colorBottomLeft, colors.colorBottomRight, colors.colorTopLeft, colors.colorTopRight);

    public Rect GetRect()
    {
        if (Graphic is not { } graphic) return default;
        // A custom rectangle is measured relative to the graphic's transform, since Shade compares
        // it with vertex positions.
        return customRect.IsAlive() ? TransformUtils.GetRelativeBoundsOfRectTransform(graphic.Transform, customRect) : graphic.GetPixelAdjustedRect();
    }

    public override void ModifyMesh(MeshBuilder mesh)
    {
        if (IsOnText || IsAllWhite) return;
        var rect = GetRect();
        // Beyond colouring, the place in the rectangle is stored in uv1; the text pass discards
        // it.
        foreach (ref var vertex in mesh.Vertices) vertex.uv1 = new Vector4(Shade(ref vertex, rect), 0f, 0f);
    }

    protected override void ModifyText(TextInfo text)
    {
        if (IsAllWhite) return;
        var rect = GetRect();
        for (var i = 0; i < text.MaterialCount; i++)
            foreach (ref var vertex in text.Meshes[i].Mesh.Vertices) Shade(ref vertex, rect);
    }

    /// <returns>Where in the rectangle the vertex lies, from 0 to 1.</returns>
    private Vector2 Shade(ref UiVertex vertex, Rect rect)
    {
        var x = MathUtils.UnlerpClamped(rect.xMin, rect.xMax, vertex.position.X);
        var y = MathUtils.UnlerpClamped(rect.yMin, rect.yMax, vertex.position.Y);
        // Blends along the bottom and top edges by x, then between them by y. With black at bottom
        // left, white elsewhere, x 0.25 and y 0.5, the edges give 0.25 and 1, and the result is
        // 0.625.
        var color = Color.Lerp(Color.Lerp(colorBottomLeft, colorBottomRight, x), Color.Lerp(colorTopLeft, colorTopRight, x), y);
        vertex.color = (Color32)(color * vertex.color);
        return new Vector2(x, y);
    }

    private void Change(ref Color field, Color value)
    {
        if (Utils.UpdateValue(ref field, value)) SetDirty();
    }
}
