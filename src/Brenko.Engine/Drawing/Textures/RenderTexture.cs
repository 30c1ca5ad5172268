/*
 * Gives the card a frame to draw into, and hands the result on as a texture, as pixels, or as a
 * copy to the window or another frame. MakeReady builds the objects on the card once for each GL
 * context, and BindTarget directs drawing to them and notes that the result has to be resolved.
 * Whoever reads calls MakeReady, then Resolve, and only then touches _frame or _texture. The
 * picture lives on the card alone, so it doesn't outlast its context.
 */
using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>
/// A texture that can be drawn into. With several samples a pixel it is drawn beside and put together when somebody
/// reads it.
/// </summary>
public sealed class RenderTexture : Texture
{
    /// <summary>
    /// Apart from the private field of the same name in Texture, which stays null here because Bind
    /// doesn't call the base. So base.OnDestroy deletes nothing on the card.
    /// </summary>
    private GL? _gl;
    /// <summary>
    /// _frame draws into _texture. _sampledFrame and _samples are used only with several samples a
    /// pixel, and _depth only with HasDepth; otherwise they stay 0.
    /// </summary>
    private uint _texture, _frame, _sampledFrame, _samples, _depth;
    private bool _needsResolve;

    /// <summary>
    /// A side of 0 or less becomes 1, since a frame without area can't be drawn into.
    /// </summary>
    public RenderTexture(int width, int height, TextureFormat format = TextureFormat.Rgba16F, bool hasDepth = false,
        bool mipmaps = false, int sampleCount = 1)
        : base(Math.Max(width, 1), Math.Max(height, 1), format, mipmaps) => (HasDepth, SampleCount) = (hasDepth, sampleCount);

    public bool HasDepth { get; }

    public int SampleCount { get; }

    private RectInt Area => new(0, 0, Width, Height);

    /// <summary>Pixels as they are now, row by row from the bottom. Waits for the card: for tests and pictures.</summary>
    public unsafe Color32[] ReadPixels()
    {
        var device = GpuDevice.Current;
        MakeReady(device);
        Resolve(device);
        device.BindFrame(_frame, Area);
        // The card converts to bytes, whatever the format: values above 1 end as 255.
        var pixels = new Color32[Width * Height];
        fixed (Color32* start = pixels)
            device.Gl.ReadPixels(0, 0, (uint)Width, (uint)Height, PixelFormat.Rgba, PixelType.UnsignedByte, start);
        return pixels;
    }

    /// <summary>Fills the window with a part of it.</summary>
    internal void CopyToWindow(RectInt part)
    {
        var device = GpuDevice.Current;
        MakeReady(device);
        Resolve(device);
        device.CopyToWindow(_frame, part);
    }

    /// <summary>Copies all of it into a texture of the same size that somebody else has made.</summary>
    internal void CopyInto(uint frame)
    {
        var device = GpuDevice.Current;
        MakeReady(device);
        Resolve(device);
        device.CopyFrame(_frame, frame, Area);
    }

    internal override void Bind(GpuDevice device, int unit)
    {
        MakeReady(device);
        Resolve(device);
        device.BindTexture(unit, TextureTarget.Texture2D, _texture);
    }

    /// <summary>Makes it what is drawn into.</summary>
    internal void BindTarget(GpuDevice device)
    {
        MakeReady(device);
        // Set at every bind, since the draws that follow make the copy and the smaller levels
        // stale. With one sample and no mipmaps they go straight into _texture, and nothing is
        // left to do.
        _needsResolve = SampleCount > 1 || HasMipmaps;
        device.BindFrame(SampleCount > 1 ? _sampledFrame : _frame, Area);
    }

    protected internal override void OnDestroy()
    {
        base.OnDestroy();
        if (_gl is null || !Window.CanDraw || Window.Gl != _gl) return;
        GpuDevice.Current.DeleteTexture(_texture);
        GpuDevice.Current.DeleteFrame(_frame);
        GpuDevice.Current.DeleteFrame(_sampledFrame);
        // GL ignores a renderbuffer of 0, so those that were never made need no check.
        _gl.DeleteRenderbuffer(_samples);
        _gl.DeleteRenderbuffer(_depth);
    }

    private void Resolve(GpuDevice device)
    {
        if (!_needsResolve) return;
        _needsResolve = false;
        // Before the mipmaps, which are computed from what this copy puts into _texture.
        if (SampleCount > 1) device.CopyFrame(_sampledFrame, _frame, Area);
        if (!HasMipmaps) return;
        device.BindForChange(TextureTarget.Texture2D, _texture);
        device.Gl.GenerateMipmap(TextureTarget.Texture2D);
    }

    private protected override void MakeReady(GpuDevice device)
    {
        if (_gl == device.Gl) return;
        _gl = device.Gl;
        _texture = _gl.GenTexture();
        device.BindForChange(TextureTarget.Texture2D, _texture);
        // Works on the texture that is bound, hence the bind just before.
        Allocate(_gl);
        _frame = _gl.GenFramebuffer();
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);
        _gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0,
            TextureTarget.Texture2D, _texture, 0);
        // Leaves _sampledFrame bound, so the depth below is attached to the frame that is really
        // drawn into, and the check of the status looks at that one. With one sample, both concern
        // _frame.
        if (SampleCount > 1)
        {
            _sampledFrame = _gl.GenFramebuffer();
            _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _sampledFrame);
            // The same format as the texture, as GL demands when it puts several samples together.
            _samples = Attach(FramebufferAttachment.ColorAttachment0, InnerFormat);
        }
        if (HasDepth) _depth = Attach(FramebufferAttachment.DepthStencilAttachment, InternalFormat.Depth24Stencil8);
        var status = _gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer);
        if (status != GLEnum.FramebufferComplete) Log.Error($"{this} can't be drawn into: {status}.");
        // It may only be read, in the midst of a picture that grows elsewhere.
        device.ReturnToFrame();
    }

    /// <summary>
    /// Attaches to the frame that is bound at the moment. Colour and depth both take SampleCount
    /// from here, because a frame is incomplete if its parts differ in it.
    /// </summary>
    private uint Attach(FramebufferAttachment place, InternalFormat format)
    {
        var buffer = _gl!.GenRenderbuffer();
        _gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        if (SampleCount > 1)
            _gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)SampleCount, format, (uint)Width, (uint)Height);
        else _gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, format, (uint)Width, (uint)Height);
        _gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer);
        return buffer;
    }
}
