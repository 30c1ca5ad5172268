/*
 * Owns a vertex array with one vertex and one index buffer, laid out for CanvasVertex. Callers
 * bind it, fill it once with the full Send, and may then overwrite ranges with the other. The
 * names belong to the GL context they were made in, so a lost instance must be replaced.
 */
using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>Vertices and triangles as the shaders of canvases read them, on the graphics card.</summary>
internal sealed unsafe class CanvasBuffers
{
    private readonly GL _gl = Window.Gl;
    private readonly uint _vertexArray, _vertexBuffer, _indexBuffer;

    public CanvasBuffers()
    {
        _vertexArray = _gl.GenVertexArray();
        _vertexBuffer = _gl.GenBuffer();
        _indexBuffer = _gl.GenBuffer();
        // Bound first, because the vertex array records the index buffer and the attribute layout
        // that follow.
        GpuDevice.Current.BindVertexArray(_vertexArray);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        _gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indexBuffer);
        Attribute(0, 3, VertexAttribPointerType.Float, false, 0);
        // Four bytes, normalized: 255 reaches the shader as 1.
        Attribute(1, 4, VertexAttribPointerType.UnsignedByte, true, 12);
        // Locations 2 to 5 lie at bytes 16, 32, 48 and 64.
        for (var i = 0; i < 4; i++) Attribute(2 + i, 4, VertexAttribPointerType.Float, false, 16 + 16 * i);
        _gl.EnableVertexAttribArray(6);
        _gl.VertexAttribIPointer(6, 1, VertexAttribIType.UnsignedInt, (uint)sizeof(CanvasVertex), (void*)80);
    }

    /// <summary>Its window was closed.</summary>
    public bool IsLost => !Window.CanDraw || Window.Gl != _gl;

    public void Bind(RenderContext context) => context.BindVertexArray(_vertexArray);

    /// <summary>Replaces everything. Bound before.</summary>
    public void Send(ReadOnlySpan<CanvasVertex> vertices, ReadOnlySpan<int> indices)
    {
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        _gl.BufferData(BufferTargetARB.ArrayBuffer, vertices, BufferUsageARB.DynamicDraw);
        _gl.BufferData(BufferTargetARB.ElementArrayBuffer, indices, BufferUsageARB.DynamicDraw);
    }

    /// <summary>Replaces the parts [from, to). Bound before.</summary>
    public void Send(ReadOnlySpan<CanvasVertex> vertices, (int From, int To) changedVertices, ReadOnlySpan<int> indices, (int From, int To) changedIndices)
    {
        // The vertex array does not remember this binding, but it does remember the index
        // buffer's, which is why only this one is bound again.
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        SendPart(BufferTargetARB.ArrayBuffer, vertices, changedVertices);
        SendPart(BufferTargetARB.ElementArrayBuffer, indices, changedIndices);
    }

    public void Release()
    {
        // The names mean nothing in another context, where they could belong to other objects.
        if (IsLost) return;
        GpuDevice.Current.DeleteVertexArray(_vertexArray);
        _gl.DeleteBuffer(_vertexBuffer);
        _gl.DeleteBuffer(_indexBuffer);
    }

    private void SendPart<T>(BufferTargetARB target, ReadOnlySpan<T> data, (int From, int To) changed) where T : unmanaged
    {
        // Writes into storage that the full Send allocated, so the range must fit it. For ints,
        // (4, 8) writes 16 bytes from byte 16; an empty range sends nothing.
        if (changed.To > changed.From) _gl.BufferSubData(target, changed.From * sizeof(T), data[changed.From..changed.To]);
    }

    private void Attribute(int location, int size, VertexAttribPointerType type, bool normalized, int offset)
    {
        _gl.EnableVertexAttribArray((uint)location);
        _gl.VertexAttribPointer((uint)location, size, type, normalized, (uint)sizeof(CanvasVertex), (void*)offset);
    }
}
