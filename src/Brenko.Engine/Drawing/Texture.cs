/*
 * Keeps a picture in main memory and brings it to the card when it is bound. SetPixels writes into
 * the bytes and widens a range of changed rows. Bind takes over what was painted on another
 * thread, creates the card's texture if there is none for the current GL context, and uploads the
 * changed rows, in that order. Because the bytes stay in memory, a new window gets the whole
 * picture again.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>
/// A picture that the graphics card draws with. Its rows run from the bottom. It reaches the card before the next draw
/// that needs it, so it can be made and changed without a window.
/// </summary>
public class Texture : EngineObject
{
    private static Texture? _white, _black, _clear;

    /// <summary>
    /// Null until somebody reads or writes it; then it starts as zeros.
    /// </summary>
    private byte[]? _pixels;
    private Task<byte[]>? _painting;
    private GL? _gl;
    private uint _handle;
    /// <summary>
    /// Rows from the first up to, but not including, the second. A _changedTo of 0 says that the
    /// card has everything.
    /// </summary>
    private int _changedFrom, _changedTo;

    static Texture() => StaticState.OnReset(static () => _white = _black = _clear = null);

    public Texture(int width, int height, TextureFormat format = TextureFormat.Color, bool mipmaps = false) =>
        (Width, Height, Format, HasMipmaps) = (width, height, format, mipmaps);

    /// <summary>One white pixel, for whatever has no picture.</summary>
    public static Texture White => _white ??= Single("White", Color32.White);

    public static Texture Black => _black ??= Single("Black", new Color32(0, 0, 0, 255));

    /// <summary>One pixel of nothing.</summary>
    public static Texture Clear => _clear ??= Single("Clear", default);

    public int Width { get; }

    public int Height { get; }

    public TextureFormat Format { get; }

    public bool HasMipmaps { get; }

    public FilterMode FilterMode { get; init; }

    public WrapMode WrapMode { get; init; }

    /// <summary>Row by row from the bottom.</summary>
    public ReadOnlySpan<byte> Pixels => Writable;

    private Span<byte> Writable
    {
        get
        {
            FinishPainting();
            // An overflow throws here: 32768 x 16384 pixels of 4 bytes are 2^31, one more than an
            // int holds.
            return _pixels ??= new byte[checked(Width * Height * BytesPerPixel)];
        }
    }

    private int BytesPerPixel => Format switch
    {
        TextureFormat.Single => 1,
        TextureFormat.R16F => 2,
        TextureFormat.Rg32F or TextureFormat.Rgba16F => 8,
        _ => 4,
    };

    /// <summary>
    /// Takes the bytes four at a time, so there is one entry for each pixel only in formats of four
    /// bytes.
    /// </summary>
    public Color32[] GetPixels() => MemoryMarshal.Cast<byte, Color32>(Pixels).ToArray();

    /// <summary>Replaces everything.</summary>
    public void SetPixels<T>(ReadOnlySpan<T> pixels) where T : unmanaged =>
        SetPixels(0, 0, Width, Height, MemoryMarshal.AsBytes(pixels));

    /// <summary>
    /// Replaces everything by what is painted on another thread. Whoever needs the picture before it is done waits for it.
    /// </summary>
    public void SetPixels<T>(Func<T[]> paint) where T : unmanaged =>
        _painting = Task.Run(() => MemoryMarshal.AsBytes(paint().AsSpan()).ToArray());

    /// <summary>Replaces a part, given row by row from the bottom.</summary>
    public void SetPixels(int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        // Each row is copied by itself, as the part may be narrower than the texture. In a texture
        // 4 wide with 4 bytes a pixel, x = 2 and y = 1 begin at byte (1 * 4 + 2) * 4 = 24.
        // Writable finishes a pending painting first, so the part lands on top of it.
        var length = width * BytesPerPixel;
        for (var row = 0; row < height; row++)
            pixels.Slice(row * length, length).CopyTo(Writable[(((y + row) * Width + x) * BytesPerPixel)..]);
        // One range covers all changes: rows 2 and 3, then row 6, give 2 to 7, and rows 4 and 5
        // are sent along with them.
        _changedFrom = _changedTo == 0 ? y : Math.Min(_changedFrom, y);
        _changedTo = Math.Max(_changedTo, y + height);
    }

    /// <summary>Makes the texture the one of a unit, and brings it up to date.</summary>
    internal virtual void Bind(GpuDevice device, int unit)
    {
        // Before the two checks, because a finished painting marks rows as changed.
        FinishPainting();
        // A handle means nothing in another context, so a new window needs a new texture.
        if (_gl != device.Gl) Create(device);
        if (_changedTo != 0) Upload(device);
        device.BindTexture(unit, TextureTarget.Texture2D, _handle);
    }

    /// <summary>Memory on the card for the texture that is bound for a change.</summary>
    private protected unsafe void Allocate(GL gl)
    {
        var (inner, format, type) = Formats();
        // The null reserves memory without filling it; the contents are undefined until something
        // is uploaded or drawn.
        gl.TexImage2D(TextureTarget.Texture2D, 0, inner, (uint)Width, (uint)Height, 0, format, type, null);
        var isPoint = FilterMode == FilterMode.Point;
        Set(TextureParameterName.TextureMagFilter, isPoint ? GLEnum.Nearest : GLEnum.Linear);
        // The mipmap filters need all the smaller levels, which aren't made here but after an
        // upload or a draw.
        Set(TextureParameterName.TextureMinFilter, (HasMipmaps, isPoint) switch
        {
            (false, false) => GLEnum.Linear,
            (false, true) => GLEnum.Nearest,
            (true, false) => GLEnum.LinearMipmapLinear,
            (true, true) => GLEnum.NearestMipmapNearest,
        });
        var wrap = WrapMode == WrapMode.Clamp ? GLEnum.ClampToEdge : GLEnum.Repeat;
        Set(TextureParameterName.TextureWrapS, wrap);
        Set(TextureParameterName.TextureWrapT, wrap);

        void Set(TextureParameterName name, GLEnum value) => gl.TexParameter(TextureTarget.Texture2D, name, (int)value);
    }

    protected internal override void OnDestroy()
    {
        _pixels = null;
        // Once the window has changed, the old handle is gone with its context, and its number may
        // belong to another texture.
        if (_gl is not null && Window.CanDraw && Window.Gl == _gl) GpuDevice.Current.DeleteTexture(_handle);
    }

    private static Texture Single(string name, Color32 color)
    {
        var texture = new Texture(1, 1) { Name = name };
        texture.SetPixels<Color32>([color]);
        return texture;
    }

    private void FinishPainting()
    {
        if (_painting is not { } painting) return;
        // Cleared before SetPixels, which comes back here through Writable and would otherwise
        // never end. If the painting failed, its exception is thrown here once, and later uses go
        // on with the earlier pixels.
        _painting = null;
        SetPixels<byte>(painting.GetAwaiter().GetResult());
    }

    /// <summary>
    /// Marks all rows as changed, so that the upload that follows in Bind fills the new texture
    /// completely.
    /// </summary>
    private void Create(GpuDevice device)
    {
        _gl = device.Gl;
        _handle = _gl.GenTexture();
        device.BindForChange(TextureTarget.Texture2D, _handle);
        Allocate(_gl);
        (_changedFrom, _changedTo) = (0, Height);
    }

    private unsafe void Upload(GpuDevice device)
    {
        device.BindForChange(TextureTarget.Texture2D, _handle);
        var (_, format, type) = Formats();
        // Whole rows are sent, even if only a part of their width has changed, so the bytes can be
        // taken from memory as they lie.
        fixed (byte* start = Writable[(_changedFrom * Width * BytesPerPixel)..])
            device.Gl.TexSubImage2D(TextureTarget.Texture2D, 0, 0, _changedFrom, (uint)Width,
                (uint)(_changedTo - _changedFrom), format, type, start);
        // The smaller levels are computed from the full picture and would go on showing the old
        // one.
        if (HasMipmaps) device.Gl.GenerateMipmap(TextureTarget.Texture2D);
        _changedFrom = _changedTo = 0;
    }

    private protected InternalFormat InnerFormat => Formats().Inner;

    /// <summary>
    /// Inner is how the card stores a pixel; the other two describe the bytes in memory and must
    /// agree with BytesPerPixel. The card turns Color from sRGB to linear when a shader reads it,
    /// while Data arrives unchanged.
    /// </summary>
    private (InternalFormat Inner, PixelFormat Format, PixelType Type) Formats() => Format switch
    {
        TextureFormat.Color => (InternalFormat.Srgb8Alpha8, PixelFormat.Rgba, PixelType.UnsignedByte),
        TextureFormat.Data => (InternalFormat.Rgba8, PixelFormat.Rgba, PixelType.UnsignedByte),
        TextureFormat.Single => (InternalFormat.R8, PixelFormat.Red, PixelType.UnsignedByte),
        TextureFormat.R16F => (InternalFormat.R16f, PixelFormat.Red, PixelType.HalfFloat),
        TextureFormat.Rg16F => (InternalFormat.RG16f, PixelFormat.RG, PixelType.HalfFloat),
        TextureFormat.Rg32F => (InternalFormat.RG32f, PixelFormat.RG, PixelType.Float),
        TextureFormat.R11G11B10F => (InternalFormat.R11fG11fB10f, PixelFormat.Rgb, PixelType.UnsignedInt10f11f11fRev),
        TextureFormat.Rgba16F => (InternalFormat.Rgba16f, PixelFormat.Rgba, PixelType.HalfFloat),
        _ => throw new InvalidOperationException($"There is no texture format {Format}."),
    };
}
