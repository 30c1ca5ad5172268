/*
 * Packs the matrices of a draw and up to four values per instance into one byte array, uploads it,
 * and points vertex attributes at it. The matrices come first, then one full run for each value.
 * The pointers are recorded in the bound vertex array, so the mesh must be bound before Attach.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>Matrices and values of the instances of one draw, as vertex attributes that move on once an instance.</summary>
internal sealed class InstanceBuffer(GL gl)
{
    private const int MostValues = 4;

    private readonly uint _buffer = gl.GenBuffer();
    /// <summary>
    /// Room for the largest draw with all values, so a draw may not bring more than MaxInstances
    /// matrices.
    /// </summary>
    private readonly byte[] _data = new byte[RenderContext.MaxInstances * (Unsafe.SizeOf<Mat4>() + MostValues * Unsafe.SizeOf<Vector4>())];

    /// <summary>Joins them to the mesh that is bound.</summary>
    public unsafe void Attach(ReadOnlySpan<Mat4> matrices, Material material, PropertyBlock? block)
    {
        var instanced = material.Shader!.Instanced;
        var matrixBytes = MemoryMarshal.AsBytes(matrices);
        // Instanced properties after the fourth are not sent.
        var values = Math.Min(instanced.Count, MostValues);
        var valueLength = matrices.Length * sizeof(Vector4);
        var length = matrixBytes.Length + values * valueLength;
        matrixBytes.CopyTo(_data);
        for (var i = 0; i < values; i++)
            Fill(_data.AsSpan(matrixBytes.Length + i * valueLength, valueLength), material.FindFor(instanced[i], block));

        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffer);
        fixed (byte* start = _data) gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)length, start, BufferUsageARB.StreamDraw);
        // A matrix attribute takes four locations, one for each column, at offsets 0, 16, 32 and
        // 48. With 10 instances of 64 bytes the first value then starts at byte 640.
        for (var i = 0; i < 4; i++) Point(ShaderVariant.InstanceLocation + i, sizeof(Mat4), i * sizeof(Vector4));
        for (var i = 0; i < values; i++)
            Point(ShaderVariant.InstanceLocation + 4 + i, sizeof(Vector4), matrixBytes.Length + i * valueLength);
    }

    /// <summary>
    /// An array gives each instance its own entry, in the order of the matrices; anything else is
    /// repeated for all.
    /// </summary>
    private static void Fill(Span<byte> into, in PropertyTable.Value value)
    {
        var target = MemoryMarshal.Cast<byte, Vector4>(into);
        if (value.Object is Vector4[] each) each.AsSpan(0, Math.Min(each.Length, target.Length)).CopyTo(target);
        else target.Fill(value.Numbers);
    }

    /// <summary>
    /// The offset counts within the buffer bound at this moment, so the upload's binding must still
    /// stand.
    /// </summary>
    private unsafe void Point(int location, int stride, int offset)
    {
        gl.EnableVertexAttribArray((uint)location);
        gl.VertexAttribPointer((uint)location, 4, VertexAttribPointerType.Float, false, (uint)stride, (void*)offset);
        gl.VertexAttribDivisor((uint)location, 1);
    }
}
