namespace Zelk.UI;

/// <summary>A graphic that draws itself from coloured rectangles, such as the lines of a timeline.</summary>
public abstract class CodeControlledMaskableGraphic : MaskableGraphic
{
    protected readonly List<UiVertex> verts = [];
    protected readonly List<int> indicies = [];

    /// <summary>The rectangle to fill, as of the last time it was built.</summary>
    protected float graphicWidth, graphicHeight;
    protected Vector3 graphicPosition;

    /// <summary>How large a pixel of the screen is in the graphic's own units; 0 when it covers none.</summary>
    protected float pixelWidth, pixelHeight;

    /// <summary>Says that what the graphic shows has changed.</summary>
    public void RebuildVertexUIVertexStream() => SetVerticesDirty();

    /// <summary>Adds all rectangles anew.</summary>
    protected abstract void OnRebuild();

    protected void AddQuad(float left, float right, float bottom, float top, Color color)
    {
        var bytes = (Color32)(color * Color);
        var first = verts.Count;
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first, first + 2, first + 3);
        AddVertex(left, bottom, new Vector2(0f, 0f), bytes);
        AddVertex(left, top, new Vector2(0f, 1f), bytes);
        AddVertex(right, top, new Vector2(1f, 1f), bytes);
        AddVertex(right, bottom, new Vector2(1f, 0f), bytes);
    }

    protected override void OnPopulateMesh(MeshBuilder mesh)
    {
        verts.Clear();
        indicies.Clear();
        Measure();
        if (pixelWidth > 0f && pixelHeight > 0f)
            OnRebuild();
        mesh.SetStream(verts, indicies);
    }

    private void Measure()
    {
        var rect = RectTransform.Rect;
        (graphicWidth, graphicHeight) = (rect.width, rect.height);
        graphicPosition = new Vector3(rect.Min, 0f);
        var onScreen = RectTransform.RectTransformToScreenSpace();
        var scale = UIUtils.GetRootCanvas(this) is { Mode: CanvasMode.Overlay } ? 1f : MathF.Min(SaveDataLoader.CurrentRenderScale, 1f);
        pixelWidth = PixelSize(graphicWidth, onScreen.width * scale);
        pixelHeight = PixelSize(graphicHeight, onScreen.height * scale);
    }

    private static float PixelSize(float size, float pixels) => pixels == 0f ? 0f : MathF.Abs(size / pixels);

    private void AddTriangle(int a, int b, int c)
    {
        indicies.Add(a);
        indicies.Add(b);
        indicies.Add(c);
    }

    private void AddVertex(float x, float y, Vector2 uv, Color32 color) =>
        verts.Add(new UiVertex { position = new Vector3(x, y, 0f), color = color, uv0 = new Vector4(uv, 0f, 0f) });
}
