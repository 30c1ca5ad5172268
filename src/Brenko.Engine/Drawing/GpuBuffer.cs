/*
 * Keeps a copy of the data in memory and uploads it to a texture buffer the next time Bind is
 * called. SetData needs no graphics context: it copies bytes and sets _changed, so several calls
 * before one Bind cost a single upload. Bind creates the card's objects for the context it is
 * given, and leaves the texture bound to the chosen unit.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>Data that shaders read by number, as vectors of four floats.</summary>
public sealed class GpuBuffer : EngineObject
{
    private byte[] _data = [];
    private GL? _gl;
    private uint _buffer, _texture;
    private int _size, _capacity;
    private bool _changed;

    /// <summary>Replaces everything.</summary>
    public void SetData<T>(ReadOnlySpan<T> data) where T : unmanaged
    {
        var bytes = MemoryMarshal.AsBytes(data);
        // Growth at least doubles: from 100 bytes, a need of 120 gives 200. Smaller data keeps the
        // array, and _size tells how much counts.
        if (_data.Length < bytes.Length) _data = new byte[Math.Max(bytes.Length, _data.Length * 2)];
        bytes.CopyTo(_data);
        _size = bytes.Length;
        _changed = true;
    }

    internal unsafe void Bind(GL gl, int unit)
    {
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        if (_gl != gl)
        {
            _gl = gl;
            _buffer = gl.GenBuffer();
            _texture = gl.GenTexture();
            _capacity = 0;
            _changed = true;
        }
        gl.BindTexture(TextureTarget.TextureBuffer, _texture);
        if (!_changed) return;
        _changed = false;
        gl.BindBuffer(BufferTargetARB.TextureBuffer, _buffer);
        fixed (byte* start = _data)
        {
            // Capacity follows the whole array, so data growing within it needs only
            // BufferSubData.
            if (_capacity < _data.Length)
            {
                _capacity = _data.Length;
                gl.BufferData(BufferTargetARB.TextureBuffer, (nuint)_capacity, start, BufferUsageARB.DynamicDraw);
                gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, _buffer);
            }
            else gl.BufferSubData(BufferTargetARB.TextureBuffer, 0, (nuint)_size, start);
        }
    }

    protected internal override void OnDestroy()
    {
        if (_gl is null || !Window.CanDraw || Window.Gl != _gl) return;
        _gl.DeleteTexture(_texture);
        _gl.DeleteBuffer(_buffer);
    }
}
