using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>A picture that the graphics card draws with. Its rows run from the bottom.</summary>
public class Texture : EngineObject
{
    private static Texture? _white;

    private readonly byte[] _pixels;
    private GL? _gl;
    private uint _handle;
    private int _changedFrom, _changedTo;

    static Texture() => StaticState.OnReset(static () => _white = null);

    public Texture(int width, int height) : this(width, height, TextureFormat.Color) { }

    public Texture(int width, int height, TextureFormat format)
    {
        (Width, Height, Format) = (width, height, format);
        _pixels = new byte[checked(width * height * BytesPerPixel)];
        _changedTo = height;
    }

    /// <summary>One white pixel, for whatever has no picture.</summary>
    public static Texture White
    {
        get
        {
            if (_white is not null) return _white;
            _white = new Texture(1, 1) { Name = "White" };
            _white.SetPixels(0, 0, 1, 1, [255, 255, 255, 255]);
            return _white;
        }
    }

    public int Width { get; }

    public int Height { get; }

    public TextureFormat Format { get; }

    private int BytesPerPixel => Format == TextureFormat.Single ? 1 : 4;

    /// <summary>Row by row from the bottom.</summary>
    public ReadOnlySpan<byte> Pixels => _pixels;

    /// <summary>Replaces a part, given row by row from the bottom.</summary>
    public void SetPixels(int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        var length = width * BytesPerPixel;
        for (var row = 0; row < height; row++)
            pixels.Slice(row * length, length).CopyTo(_pixels.AsSpan(((y + row) * Width + x) * BytesPerPixel));
        _changedFrom = _changedTo == 0 ? y : Math.Min(_changedFrom, y);
        _changedTo = Math.Max(_changedTo, y + height);
    }

    /// <summary>Makes the texture the one of a unit, and brings it up to date.</summary>
    internal unsafe void Bind(GL gl, int unit)
    {
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        if (_gl != gl) Create(gl);
        gl.BindTexture(TextureTarget.Texture2D, _handle);
        if (_changedTo == 0) return;
        var (format, rowLength) = (Format == TextureFormat.Single ? PixelFormat.Red : PixelFormat.Rgba, Width * BytesPerPixel);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        fixed (byte* start = &_pixels[_changedFrom * rowLength])
            gl.TexSubImage2D(TextureTarget.Texture2D, 0, 0, _changedFrom, (uint)Width, (uint)(_changedTo - _changedFrom),
                format, PixelType.UnsignedByte, start);
        _changedFrom = _changedTo = 0;
    }

    protected internal override void OnDestroy()
    {
        if (_gl is not null && Window.CanDraw && Window.Gl == _gl) _gl.DeleteTexture(_handle);
    }

    private unsafe void Create(GL gl)
    {
        _gl = gl;
        _handle = gl.GenTexture();
        (_changedFrom, _changedTo) = (0, Height);
        gl.BindTexture(TextureTarget.Texture2D, _handle);
        var inside = Format switch
        {
            TextureFormat.Single => InternalFormat.R8,
            TextureFormat.Data => InternalFormat.Rgba8,
            _ => InternalFormat.Srgb8Alpha8,
        };
        gl.TexImage2D(TextureTarget.Texture2D, 0, inside, (uint)Width, (uint)Height, 0,
            Format == TextureFormat.Single ? PixelFormat.Red : PixelFormat.Rgba, PixelType.UnsignedByte, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
    }
}
