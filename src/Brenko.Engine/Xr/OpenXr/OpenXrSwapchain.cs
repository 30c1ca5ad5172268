/*
 * Gives one eye a swapchain of the headset and copies rendered pictures into it. The constructor
 * checks the colour format, creates the swapchain and wraps its textures in framebuffers; Fill
 * then borrows one texture per picture, and Close ends it all. The GPU device takes back control
 * after calls into the headset's runtime, before the engine uses OpenGL again.
 */
using Silk.NET.OpenGL;
using static Brenko.Engine.OpenXr;

namespace Brenko.Engine;

/// <summary>The textures of the headset into which one eye's pictures go, in turn.</summary>
internal sealed unsafe class OpenXrSwapchain
{
    private const ulong ColorAttachment = 1, Sampled = 0x20;

    private readonly OpenXrFunctions _xr;
    /// <summary>
    /// Framebuffers in the order in which the runtime lists its textures, so an acquired index
    /// picks the right one directly.
    /// </summary>
    private readonly uint[] _frames;

    public OpenXrSwapchain(OpenXrFunctions xr, ulong session, Int2 size)
    {
        (_xr, Size) = (xr, size);
        // Comes first, so that a refused format throws before there is a swapchain to destroy.
        CheckFormat(xr, session);
        var info = new SwapchainCreateInfo
        {
            head = new Head(9), usageFlags = ColorAttachment | Sampled, format = ScreenColorFormat,
            sampleCount = 1, width = (uint)size.x, height = (uint)size.y, faceCount = 1, arraySize = 1, mipCount = 1,
        };
        ulong handle;
        OpenXrInstance.Check(xr.CreateSwapchain(session, &info, &handle), "make room for pictures");
        Handle = handle;
        GpuDevice.Current.TakeBack();
        _frames = MakeFrames();
    }

    public ulong Handle { get; }

    /// <summary>
    /// Fixed for life: for another size the session closes this object and makes a new one.
    /// </summary>
    public Int2 Size { get; }

    /// <summary>Copies a picture of the same size over.</summary>
    public void Fill(RenderTexture picture)
    {
        var plain = new Head(55);
        uint index;
        OpenXrInstance.Check(_xr.AcquireSwapchainImage(Handle, &plain, &index), "lend a picture");
        // Acquiring only names a texture, which the headset may still be reading; writing has to
        // wait until this call returns.
        var wait = new SwapchainImageWaitInfo { head = new Head(56), timeout = NoTimeout };
        OpenXrInstance.Check(_xr.WaitSwapchainImage(Handle, &wait), "free a picture");
        GpuDevice.Current.TakeBack();
        picture.CopyInto(_frames[index]);
        plain = new Head(57);
        OpenXrInstance.Check(_xr.ReleaseSwapchainImage(Handle, &plain), "take a picture");
        GpuDevice.Current.TakeBack();
    }

    public void Close()
    {
        // Framebuffers can only be deleted while the window can draw, but the swapchain goes
        // either way.
        if (Window.CanDraw)
            foreach (var frame in _frames) GpuDevice.Current.DeleteFrame(frame);
        _xr.DestroySwapchain(Handle);
    }

    private static void CheckFormat(OpenXrFunctions xr, ulong session)
    {
        // Asked twice: a capacity of 0 yields only the count, then an array of that length is
        // filled.
        uint count;
        OpenXrInstance.Check(xr.EnumerateSwapchainFormats(session, 0, &count, null), "say which pictures it takes");
        var formats = new long[count];
        fixed (long* first = formats) OpenXrInstance.Check(xr.EnumerateSwapchainFormats(session, count, &count, first), "say which pictures it takes");
        if (!formats.Contains(ScreenColorFormat)) throw new OpenXrException("it takes other pictures", isAboutGraphics: true);
    }

    /// <summary>Something that can be drawn into, for each texture.</summary>
    private uint[] MakeFrames()
    {
        uint count;
        OpenXrInstance.Check(_xr.EnumerateSwapchainImages(Handle, 0, &count, null), "show its pictures");
        var images = new SwapchainImage[count];
        // The runtime reads the type in each element before filling it, so zeroed elements would
        // not do.
        Array.Fill(images, new SwapchainImage { head = new Head(1000023004) });
        fixed (SwapchainImage* first = images) OpenXrInstance.Check(_xr.EnumerateSwapchainImages(Handle, count, &count, first), "show its pictures");
        GpuDevice.Current.TakeBack();
        var gl = Window.Gl;
        var frames = new uint[count];
        for (var i = 0; i < frames.Length; i++)
        {
            frames[i] = gl.GenFramebuffer();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, frames[i]);
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, images[i].image, 0);
        }
        // The loop leaves its last framebuffer bound.
        GpuDevice.Current.ReturnToFrame();
        return frames;
    }
}
