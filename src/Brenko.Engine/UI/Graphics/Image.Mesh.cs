/*
 * Turns the sprite, mode and fill settings into quads when the graphic's geometry is rebuilt.
 * OnPopulateMesh settles the rectangle, then adds one quad cut to the filled part or, for a sliced
 * sprite with borders, a grid of nine. Without a sprite the bare rectangle is drawn in the vertex
 * colour and still obeys the fill.
 */
namespace Brenko.Engine;

public partial class Image
{
    private static readonly Rect Whole = new(0f, 0f, 1f, 1f);

    protected override void OnPopulateMesh(MeshBuilder mesh)
    {
        var rect = GetPixelAdjustedRect();
        if (Sprite is not { } sprite)
        {
            AddPart(mesh, rect, Whole, FilledPart());
            return;
        }
        if (_preserveAspect) rect = FitAspect(rect, sprite.Rect.Size);
        if (_mode == ImageMode.Sliced && sprite.Border != Vector4.Zero) AddSlices(mesh, rect, sprite);
        else AddPart(mesh, rect, sprite.Uv, FilledPart());
    }

    /// <summary>
    /// Shares of the whole, counted from its lower left corner: 0.25 from the right gives x 0.75
    /// and width 0.25.
    /// </summary>
    private Rect FilledPart() => _mode != ImageMode.Filled ? Whole : _fillFrom switch
    {
        FillSide.Left => new Rect(0f, 0f, _fillAmount, 1f),
        FillSide.Bottom => new Rect(0f, 0f, 1f, _fillAmount),
        FillSide.Right => new Rect(1f - _fillAmount, 0f, _fillAmount, 1f),
        _ => new Rect(0f, 1f - _fillAmount, 1f, _fillAmount),
    };

    /// <summary>
    /// Position and texture are cut by the same shares, so the picture is cropped and not squeezed.
    /// A fill of 0 adds no quad.
    /// </summary>
    private void AddPart(MeshBuilder mesh, Rect rect, Rect uv, Rect part)
    {
        if (part is { width: > 0f, height: > 0f }) mesh.AddQuad(PartOf(rect, part), VertexColor, PartOf(uv, part));
    }

    private void AddSlices(MeshBuilder mesh, Rect rect, Sprite sprite)
    {
        var (border, uv) = (sprite.Border, sprite.Uv);
        // Borders that do not fit shrink together.
        var shrink = MathF.Min(1f, MathF.Min(Ratio(rect.width, border.X + border.Z), Ratio(rect.height, border.Y + border.W)));
        // With a width of 30 and side borders of 20 each, shrink is 0.75: both become 15 and the
        // middle column has no width.
        ReadOnlySpan<float> x = [rect.xMin, rect.xMin + border.X * shrink, rect.xMax - border.Z * shrink, rect.xMax];
        ReadOnlySpan<float> y = [rect.yMin, rect.yMin + border.Y * shrink, rect.yMax - border.W * shrink, rect.yMax];
        var pixel = new Vector2(uv.width / sprite.Rect.width, uv.height / sprite.Rect.height);
        // Texture cuts use the full borders even where the drawn ones shrink, so a narrowed border
        // still shows its whole picture.
        ReadOnlySpan<float> u = [uv.xMin, uv.xMin + border.X * pixel.X, uv.xMax - border.Z * pixel.X, uv.xMax];
        ReadOnlySpan<float> v = [uv.yMin, uv.yMin + border.Y * pixel.Y, uv.yMax - border.W * pixel.Y, uv.yMax];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                mesh.AddQuad(
                    Rect.MinMax(x[column], y[row], x[column + 1], y[row + 1]), VertexColor,
                    Rect.MinMax(u[column], v[row], u[column + 1], v[row + 1]));
    }

    private static float Ratio(float size, float borders) => borders > 0f ? size / borders : 1f;

    private static Rect PartOf(Rect whole, Rect part) =>
        new(whole.x + whole.width * part.x, whole.y + whole.height * part.y, whole.width * part.width, whole.height * part.height);

    private static Rect FitAspect(Rect rect, Vector2 size)
    {
        if (size.X <= 0f || size.Y <= 0f) return rect;
        // The smaller ratio fits both sides: 50 by 50 in 200 by 100 takes min(4, 2) = 2 and
        // becomes 100 by 100, centred.
        var fitted = size * MathF.Min(rect.width / size.X, rect.height / size.Y);
        return new Rect(rect.Center - fitted * 0.5f, fitted);
    }
}
