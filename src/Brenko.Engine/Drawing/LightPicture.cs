/*
 * Draws the frame into a floating-point texture of the window's size, then onto the window through
 * the "present" shader. Begin comes before the scene's draws and Present after them. The objects
 * belong to the context that was current at construction, so once IsLost is true a new instance is
 * needed.
 */
using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>
/// The frame while it is drawn, as light without an upper end. Its last step turns it into what the screen shows.
/// </summary>
internal sealed class LightPicture
{
    private readonly GL _gl = Window.Gl;
    private readonly uint _frame, _color, _corners;
    private readonly Material _present = new(ContentStore.Load<Shader>("shaders", "present"));
    private Int2 _size;

    public LightPicture()
    {
        _frame = _gl.GenFramebuffer();
        _color = _gl.GenTexture();
        _corners = _gl.GenVertexArray();
    }

    /// <summary>Its window was closed.</summary>
    public bool IsLost => !Window.CanDraw || Window.Gl != _gl;

    public void Begin(Color background)
    {
        if (_size != Window.Size) Resize(Window.Size);
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);
        _gl.Viewport(0, 0, (uint)_size.x, (uint)_size.y);
        // The clear colour is converted because the texture holds linear light.
        var light = background.ToLinear();
        _gl.ClearColor(light.r, light.g, light.b, light.a);
        _gl.Clear(ClearBufferMask.ColorBufferBit);
        Gpu.ScreenSize = _size;
    }

    public void Present()
    {
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        if (!Gpu.Use(_gl, _present)) return;
        _gl.ActiveTexture(TextureUnit.Texture0);
        _gl.BindTexture(TextureTarget.Texture2D, _color);
        // No attributes are set up, so the shader must place the three corners itself; core OpenGL
        // still demands a bound vertex array.
        _gl.BindVertexArray(_corners);
        _gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    private unsafe void Resize(Int2 size)
    {
        _size = size;
        _gl.BindTexture(TextureTarget.Texture2D, _color);
        _gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba16f, (uint)size.x, (uint)size.y, 0, PixelFormat.Rgba, PixelType.HalfFloat, null);
        // The default minifying filter expects mipmaps, and with level 0 alone the texture would
        // be incomplete.
        _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Nearest);
        _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Nearest);
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);
        _gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, _color, 0);
    }
}
