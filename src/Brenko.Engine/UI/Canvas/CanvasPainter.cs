namespace Brenko.Engine;

/// <summary>Draws the picture of a canvas.</summary>
internal sealed class CanvasPainter(Canvas canvas, CanvasPicture picture)
{
    /// <summary>What the vertices' element numbers lead to.</summary>
    public static readonly int ElementsId = ShaderIds.Of("_CanvasElements");

    private static readonly PropertyBlock Block = new();

    private readonly CanvasBuffers _buffers = new();
    private int _layouts = -1;

    /// <summary>Its window was closed.</summary>
    public bool IsLost => _buffers.IsLost;

    public void Draw(RenderContext context, in CanvasPicture.Batch batch)
    {
        Block.SetBuffer(ElementsId, picture.Elements);
        if (!context.Use(batch.Material, canvas.Root.Transform.LocalToWorld, Block, batch.Texture)) return;
        _buffers.Bind(context);
        Upload();
        context.DrawBound(batch.FirstIndex, batch.IndexCount);
    }

    /// <summary>Flat on the screen, with room before and behind for what is turned out of the plane.</summary>
    public void DrawOverlay(RenderContext context)
    {
        const float depth = 30000f;
        context.SetMatrices(Mat4.Scaling(new Vector3(1f, 1f, -1f)),
            Mat4.Ortho(0f, canvas.PixelSize.X, 0f, canvas.PixelSize.Y, -depth, depth));
        foreach (var batch in picture.Batches) Draw(context, batch);
    }

    public void Release() => _buffers.Release();

    private void Upload()
    {
        if (_layouts != picture.Layouts) _buffers.Send(picture.Vertices, picture.Indices);
        else if (picture.ChangedVertices.To == 0 && picture.ChangedIndices.To == 0) return;
        else _buffers.Send(picture.Vertices, picture.ChangedVertices, picture.Indices, picture.ChangedIndices);
        _layouts = picture.Layouts;
        picture.ForgetChanges();
    }
}
