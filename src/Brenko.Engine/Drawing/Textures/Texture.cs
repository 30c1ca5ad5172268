using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>
/// A picture that the graphics card draws with. Its rows run from the bottom. It reaches the card before the next draw
/// that needs it, so it can be made and changed without a window. From then on only the card has it, and is asked by whoever
/// wants to see its pixels.
/// </summary>
public class Texture : EngineObject, ICardMemory
{
    private static Texture? _white, _black, _clear;

    private readonly List<Patch> _patches = [];
    private byte[]? _pixels;
    private Func<byte[]>? _paint;
    private Task<byte[]>? _painting;
    private GL? _gl;
    private uint _handle;
    private bool _isChanged;
    private bool _isOnlyOnCard;

    static Texture() => StaticState.OnReset(static () => _white = _black = _clear = null);

    public Texture(int width, int height, TextureFormat format = TextureFormat.Color, bool mipmaps = false) =>
        (Width, Height, Format, HasMipmaps) = (width, height, format, mipmaps);

    /// <summary>One white pixel, for whatever has no picture.</summary>
    public static Texture White => _white ??= Single("White", Color32.White);

    public static Texture Black => _black ??= Single("Black", new Color32(0, 0, 0, 255));

    /// <summary>One pixel of nothing.</summary>
    public static Texture Clear => _clear ??= Single("Clear", default);

    /// <summary>A part that has changed since the card was given the rest.</summary>
    private readonly record struct Patch(int X, int Y, int Width, int Height, byte[] Pixels);

    public int Width { get; }

    public int Height { get; }

    public TextureFormat Format { get; }

    public bool HasMipmaps { get; }

    public FilterMode FilterMode { get; init; }

    public WrapMode WrapMode { get; init; }

    /// <summary>Row by row from the bottom. Waits for the card where that alone has them.</summary>
    public ReadOnlySpan<byte> Pixels
    {
        get
        {
            FinishPainting();
            return _pixels ?? (IsOnCard ? ReadFromCard() : _pixels = new byte[Size]);
        }
    }

    private bool IsOnCard => _gl is not null && Window.CanDraw && Window.Gl == _gl;

    private int Size => checked(Width * Height * BytesPerPixel);

    private int BytesPerPixel => Format switch
    {
        TextureFormat.Single => 1,
        TextureFormat.R16F => 2,
        TextureFormat.Rg32F or TextureFormat.Rgba16F => 8,
        _ => 4,
    };

    public Color32[] GetPixels() => MemoryMarshal.Cast<byte, Color32>(Pixels).ToArray();

    /// <summary>Replaces everything.</summary>
    public void SetPixels<T>(ReadOnlySpan<T> pixels) where T : unmanaged => SetPixels(MemoryMarshal.AsBytes(pixels).ToArray());

    /// <summary>Replaces everything by pixels that are the texture's from now on.</summary>
    public void SetPixels(byte[] pixels)
    {
        (_paint, _painting) = (null, null);
        Take(pixels);
    }

    /// <summary>
    /// Replaces everything by what is painted on another thread. Whoever needs the picture before it is done waits for it.
    /// </summary>
    public void SetPixels<T>(Func<T[]> paint) where T : unmanaged
    {
        _paint = () => paint() is var pixels && pixels is byte[] bytes ? bytes : MemoryMarshal.AsBytes(pixels.AsSpan()).ToArray();
        _painting = Task.Run(_paint);
    }

    /// <summary>Takes no memory until somebody needs the picture again. Only one that was painted can do so.</summary>
    public void GiveUp()
    {
        if (_paint is null) return;
        Release();
        (_painting, _gl, _isOnlyOnCard) = (null, null, false);
    }

    /// <summary>Starts to paint anew what was given up.</summary>
    public void PaintSoon()
    {
        if (_paint is not null && _painting is null && _pixels is null && !IsOnCard) _painting = Task.Run(_paint);
    }

    /// <summary>Replaces a part, given row by row from the bottom.</summary>
    public void SetPixels(int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        FinishPainting();
        _paint = null;
        if (_pixels is null && IsOnCard)
        {
            _patches.Add(new Patch(x, y, width, height, pixels.ToArray()));
            return;
        }
        _pixels ??= new byte[Size];
        var length = width * BytesPerPixel;
        for (var row = 0; row < height; row++)
            pixels.Slice(row * length, length).CopyTo(_pixels.AsSpan(((y + row) * Width + x) * BytesPerPixel));
        _isChanged = true;
    }

    /// <summary>Brings it to the card now: in the midst of a picture that would have to wait for it.</summary>
    public void MakeReady()
    {
        if (Window.CanDraw) MakeReady(GpuDevice.Current);
    }

    /// <summary>Makes the texture the one of a unit, and brings it up to date.</summary>
    internal virtual void Bind(GpuDevice device, int unit)
    {
        MakeReady(device);
        device.BindTexture(unit, TextureTarget.Texture2D, _handle);
    }

    private protected virtual void MakeReady(GpuDevice device)
    {
        FinishPainting();
        if (_gl != device.Gl) Create(device);
        if (_isChanged || _patches.Count > 0) Upload(device);
    }

    /// <summary>Memory on the card for the texture that is bound for a change.</summary>
    private protected unsafe void Allocate(GL gl)
    {
        var (inner, format, type) = Formats();
        // Said before, else some drivers take memory for the picture alone, and again when its smaller ones come.
        Set(TextureParameterName.TextureMaxLevel, (GLEnum)(HasMipmaps ? BitOperations.Log2((uint)Math.Max(Width, Height)) : 0));
        gl.TexImage2D(TextureTarget.Texture2D, 0, inner, (uint)Width, (uint)Height, 0, format, type, null);
        var isPoint = FilterMode == FilterMode.Point;
        Set(TextureParameterName.TextureMagFilter, isPoint ? GLEnum.Nearest : GLEnum.Linear);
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
        _paint = null;
        Release();
    }

    private void Release()
    {
        _pixels = null;
        _patches.Clear();
        if (_isOnlyOnCard) CardMemory.Remove(this);
        if (IsOnCard) GpuDevice.Current.DeleteTexture(_handle);
    }

    private static Texture Single(string name, Color32 color)
    {
        var texture = new Texture(1, 1) { Name = name };
        texture.SetPixels<Color32>([color]);
        return texture;
    }

    private void FinishPainting()
    {
        PaintSoon();
        if (_painting is not { } painting) return;
        _painting = null;
        Take(painting.GetAwaiter().GetResult());
    }

    private void Take(byte[] pixels)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(pixels.Length, Size);
        _pixels = pixels;
        _patches.Clear();
        _isChanged = true;
    }

    private void Create(GpuDevice device)
    {
        _gl = device.Gl;
        _handle = _gl.GenTexture();
        device.BindForChange(TextureTarget.Texture2D, _handle);
        Allocate(_gl);
        _isChanged = true;
    }

    private void Upload(GpuDevice device)
    {
        if (_isChanged) Send(device, new Patch(0, 0, Width, Height, _pixels ?? new byte[Size]));
        foreach (var patch in _patches) Send(device, patch);
        if (HasMipmaps) device.Gl.GenerateMipmap(TextureTarget.Texture2D);
        (_pixels, _isChanged) = (null, false);
        _patches.Clear();
        if (!_isOnlyOnCard) CardMemory.Add(this);
        _isOnlyOnCard = true;
    }

    private unsafe void Send(GpuDevice device, in Patch patch)
    {
        device.BindForChange(TextureTarget.Texture2D, _handle);
        var (_, format, type) = Formats();
        fixed (byte* start = patch.Pixels)
            device.Gl.TexSubImage2D(TextureTarget.Texture2D, 0, patch.X, patch.Y, (uint)patch.Width, (uint)patch.Height, format, type, start);
    }

    void ICardMemory.TakeBack()
    {
        // In this order: what still waits for the card goes there first, and the card's list must not change meanwhile.
        if (IsOnCard) _pixels ??= ReadFromCard();
        _isOnlyOnCard = false;
    }

    private unsafe byte[] ReadFromCard()
    {
        var device = GpuDevice.Current;
        if (_patches.Count > 0) Upload(device);
        device.BindForChange(TextureTarget.Texture2D, _handle);
        var (_, format, type) = Formats();
        var pixels = new byte[Size];
        fixed (byte* start = pixels) device.Gl.GetTexImage(TextureTarget.Texture2D, 0, format, type, start);
        return pixels;
    }

    private protected InternalFormat InnerFormat => Formats().Inner;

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
