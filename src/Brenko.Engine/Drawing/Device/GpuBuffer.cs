using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>
/// Records that shaders read by number, with texelFetch from a samplerBuffer. A texel holds four floats where the
/// record's size is a multiple of 16 bytes, two where it is one of 8, and else one.
/// </summary>
/// <param name="stride">Bytes of one record, a multiple of 4.</param>
public sealed class GpuBuffer(int stride = 16) : EngineObject
{
    private byte[] _data = [];
    private GL? _gl;
    private uint _buffer, _texture;
    private int _size, _capacity, _changedFrom, _changedTo;

    public int Stride => stride;

    public int Count => _size / stride;

    /// <summary>Replaces everything.</summary>
    public void SetData<T>(ReadOnlySpan<T> records) where T : unmanaged
    {
        _size = 0;
        SetData(records, 0);
    }

    /// <summary>Replaces some records, and grows when they reach past the end.</summary>
    public void SetData<T>(ReadOnlySpan<T> records, int firstRecord) where T : unmanaged
    {
        var bytes = MemoryMarshal.AsBytes(records);
        int from = firstRecord * stride, to = from + bytes.Length;
        if (_data.Length < to) Array.Resize(ref _data, Math.Max(to, _data.Length * 2));
        bytes.CopyTo(_data.AsSpan(from));
        _size = Math.Max(_size, to);
        _changedFrom = _changedTo == 0 ? from : Math.Min(_changedFrom, from);
        _changedTo = Math.Max(_changedTo, to);
    }

    internal unsafe void Bind(GpuDevice device, int unit)
    {
        if (_gl != device.Gl)
        {
            _gl = device.Gl;
            _buffer = _gl.GenBuffer();
            _texture = _gl.GenTexture();
            _capacity = 0;
            _changedTo = _size;
        }
        if (_changedTo != 0) Upload(device);
        device.BindTexture(unit, TextureTarget.TextureBuffer, _texture);
    }

    protected internal override void OnDestroy()
    {
        if (_gl is null || !Window.CanDraw || Window.Gl != _gl) return;
        GpuDevice.Current.DeleteTexture(_texture);
        _gl.DeleteBuffer(_buffer);
    }

    private unsafe void Upload(GpuDevice device)
    {
        var gl = device.Gl;
        gl.BindBuffer(BufferTargetARB.TextureBuffer, _buffer);
        if (_capacity < _data.Length)
        {
            _capacity = _data.Length;
            fixed (byte* start = _data)
                gl.BufferData(BufferTargetARB.TextureBuffer, (nuint)_capacity, start, BufferUsageARB.DynamicDraw);
            device.BindForChange(TextureTarget.TextureBuffer, _texture);
            gl.TexBuffer(TextureTarget.TextureBuffer, Texel, _buffer);
        }
        else
        {
            fixed (byte* start = &_data[_changedFrom])
                gl.BufferSubData(BufferTargetARB.TextureBuffer, _changedFrom, (nuint)(_changedTo - _changedFrom), start);
        }
        _changedFrom = _changedTo = 0;
    }

    private SizedInternalFormat Texel => (stride % 16, stride % 8) switch
    {
        (0, _) => SizedInternalFormat.Rgba32f,
        (_, 0) => SizedInternalFormat.RG32f,
        _ => SizedInternalFormat.R32f,
    };
}
