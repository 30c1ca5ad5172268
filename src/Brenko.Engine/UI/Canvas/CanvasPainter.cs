using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>Draws the pictures of canvases.</summary>
internal sealed unsafe class CanvasPainter
{
    private static readonly int ElementsId = ShaderIds.Of("_CanvasElements");
    private static readonly PropertyBlock Block = new();

    private readonly GL _gl = Window.Gl;
    private readonly uint _vertexArray, _vertexBuffer, _indexBuffer;
    private int _layouts = -1;

    public CanvasPainter()
    {
        _vertexArray = _gl.GenVertexArray();
        _vertexBuffer = _gl.GenBuffer();
        _indexBuffer = _gl.GenBuffer();
        _gl.BindVertexArray(_vertexArray);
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

    public void Draw(Canvas canvas, CanvasPicture picture)
    {
        Upload(picture);
        Gpu.ObjectToWorld = canvas.Root.Transform.LocalToWorld;
        Gpu.ViewProjection = FindView(canvas);
        Block.SetBuffer(ElementsId, picture.Elements);
        foreach (var batch in picture.Batches)
            if (Gpu.Use(_gl, batch.Material, Block, batch.Texture))
                _gl.DrawElements(PrimitiveType.Triangles, (uint)batch.IndexCount, DrawElementsType.UnsignedInt, (void*)(batch.FirstIndex * sizeof(int)));
    }

    private static Mat4 FindView(Canvas canvas)
    {
        if (canvas.EventCamera is { } camera) return camera.Projection * camera.View;
        // Flat on the screen, with room before and behind for what is turned out of the plane.
        const float depth = 30000f;
        var flat = Mat4.Ortho(0f, canvas.PixelSize.X, 0f, canvas.PixelSize.Y, -depth, depth);
        return flat * Mat4.Scaling(new Vector3(1f, 1f, -1f));
    }

    private void Upload(CanvasPicture picture)
    {
        _gl.BindVertexArray(_vertexArray);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        var isNew = _layouts != picture.Layouts;
        _layouts = picture.Layouts;
        Send(BufferTargetARB.ArrayBuffer, picture.Vertices, picture.ChangedVertices, isNew);
        Send(BufferTargetARB.ElementArrayBuffer, picture.Indices, picture.ChangedIndices, isNew);
        picture.ForgetChanges();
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
