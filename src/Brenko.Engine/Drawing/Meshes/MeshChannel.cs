/*
 * Holds one attribute's floats in memory and in a buffer on the card. Set or Take marks them
 * changed, and Upload sends them and describes them to the bound vertex array. Forget drops the
 * array but keeps Length, so TakeBack knows how much to read; until then Data cannot be read.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>One kind of value for all corners of a mesh, in a buffer of its own: what is missing costs nothing.</summary>
internal sealed class MeshChannel(uint location, int components)
{
    private float[] _data = [];
    private GL? _gl;
    private uint _buffer;
    private int _capacity;
    private bool _changed;

    /// <summary>In floats.</summary>
    public int Length { get; private set; }

    public bool IsUsed => Length > 0;

    public Span<float> Data => _data.AsSpan(0, Length);

    public void Set<T>(ReadOnlySpan<T> values) where T : unmanaged
    {
        var floats = MemoryMarshal.Cast<T, float>(values);
        if (_data.Length < floats.Length) _data = new float[floats.Length];
        floats.CopyTo(_data);
        Length = floats.Length;
        _changed = true;
    }

    /// <summary>
    /// Keeps the array itself, where Set copies, so whoever made it must not write to it
    /// afterwards.
    /// </summary>
    public void Take(float[] values) => (_data, Length, _changed) = (values, values.Length, true);

    /// <summary>Leaves what was sent to the card to it alone.</summary>
    public void Forget() => _data = [];

    public unsafe void TakeBack()
    {
        // An array that is long enough still has the values, perhaps newer than the card's. 100
        // corners of 3 floats give Length 300, or 1200 bytes to read.
        if (_gl is not { } gl || _data.Length >= Length) return;
        _data = new float[Length];
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffer);
        fixed (float* first = _data) gl.GetBufferSubData(BufferTargetARB.ArrayBuffer, 0, (nuint)(Length * 4), first);
    }

    /// <summary>With the mesh's vertex array bound.</summary>
    public unsafe void Upload(GL gl)
    {
        // Skipping is right because the vertex array remembers the attribute from last time.
        if (!_changed && _gl == gl) return;
        _changed = false;
        if (_gl != gl)
        {
            _gl = gl;
            _buffer = gl.GenBuffer();
            _capacity = 0;
        }
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffer);
        fixed (float* first = _data)
        {
            if (_capacity < Length)
            {
                _capacity = Length;
                gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(Length * 4), first, BufferUsageARB.DynamicDraw);
            }
            else if (Length > 0) gl.BufferSubData(BufferTargetARB.ArrayBuffer, 0, (nuint)(Length * 4), first);
        }
        if (IsUsed)
        {
            gl.EnableVertexAttribArray(location);
            gl.VertexAttribPointer(location, components, VertexAttribPointerType.Float, false, 0, null);
        }
        else gl.DisableVertexAttribArray(location);
    }

    public void Release(GL gl)
    {
        if (_gl == gl) gl.DeleteBuffer(_buffer);
        _gl = null;
    }
}
