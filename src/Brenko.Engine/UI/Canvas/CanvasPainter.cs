using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>Draws the pictures of canvases.</summary>
internal sealed unsafe class CanvasPainter
{
    private static readonly int ElementsId = ShaderIds.Of("_CanvasElements");
    private static readonly PropertyBlock Block = new();

    private readonly GL _gl = Window.Gl;
    private readonly Canvas _canvas;
    private readonly CanvasPicture _picture;
    private readonly uint _vertexArray, _vertexBuffer, _indexBuffer;
    private int _layouts = -1;

    public CanvasPainter(Canvas canvas, CanvasPicture picture)
    {
        (_canvas, _picture) = (canvas, picture);
        _vertexArray = _gl.GenVertexArray();
        _vertexBuffer = _gl.GenBuffer();
        _indexBuffer = _gl.GenBuffer();
        GpuDevice.Current.BindVertexArray(_vertexArray);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        _gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indexBuffer);
        Attribute(0, 3, VertexAttribPointerType.Float, false, 0);
        Attribute(1, 4, VertexAttribPointerType.UnsignedByte, true, 12);
        for (var i = 0; i < 4; i++) Attribute(2 + i, 4, VertexAttribPointerType.Float, false, 16 + 16 * i);
        _gl.EnableVertexAttribArray(6);
        _gl.VertexAttribIPointer(6, 1, VertexAttribIType.UnsignedInt, (uint)sizeof(CanvasVertex), (void*)80);
    }

    /// <summary>Its window was closed.</summary>
    public bool IsLost => !Window.CanDraw || Window.Gl != _gl;

    public void Draw(RenderContext context, in CanvasPicture.Batch batch)
    {
        Block.SetBuffer(ElementsId, _picture.Elements);
        if (!context.Use(batch.Material, _canvas.Root.Transform.LocalToWorld, Block, batch.Texture)) return;
        context.BindVertexArray(_vertexArray);
        Upload();
        context.DrawBound(batch.FirstIndex, batch.IndexCount);
    }

    /// <summary>Flat on the screen, with room before and behind for what is turned out of the plane.</summary>
    public void DrawOverlay(RenderContext context)
    {
        const float depth = 30000f;
        context.SetMatrices(Mat4.Scaling(new Vector3(1f, 1f, -1f)),
            Mat4.Ortho(0f, _canvas.PixelSize.X, 0f, _canvas.PixelSize.Y, -depth, depth));
        foreach (var batch in _picture.Batches) Draw(context, batch);
    }

    private void Upload()
    {
        var isNew = _layouts != _picture.Layouts;
        if (!isNew && _picture.ChangedVertices.To == 0 && _picture.ChangedIndices.To == 0) return;
        _layouts = _picture.Layouts;
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        Send(BufferTargetARB.ArrayBuffer, _picture.Vertices, _picture.ChangedVertices, isNew);
        Send(BufferTargetARB.ElementArrayBuffer, _picture.Indices, _picture.ChangedIndices, isNew);
        _picture.ForgetChanges();
    }

    private void Send<T>(BufferTargetARB target, ReadOnlySpan<T> data, (int From, int To) changed, bool isNew) where T : unmanaged
    {
        if (isNew)
        {
            _gl.BufferData(target, data, BufferUsageARB.DynamicDraw);
            return;
        }
        if (changed.To > changed.From)
            _gl.BufferSubData(target, changed.From * sizeof(T), data[changed.From..changed.To]);
    }

    private void Attribute(int location, int size, VertexAttribPointerType type, bool normalized, int offset)
    {
        _gl.EnableVertexAttribArray((uint)location);
        _gl.VertexAttribPointer((uint)location, size, type, normalized, (uint)sizeof(CanvasVertex), (void*)offset);
    }
}
