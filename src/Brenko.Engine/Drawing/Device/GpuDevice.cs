using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>
/// The one place that tells OpenGL what to draw with. It knows what is bound already and leaves out what changes
/// nothing.
/// </summary>
internal sealed class GpuDevice
{
    private const int Units = 16;
    private const uint Unknown = uint.MaxValue;

    private static GpuDevice? _current;

    private readonly uint[] _textures = new uint[Units];
    private uint _program, _vertexArray, _frame;
    private int _unit;
    private DrawState? _state;
    private RectInt _viewport;

    private GpuDevice(GL gl)
    {
        Gl = gl;
        SetWhatNeverChanges();
    }

    /// <summary>The device of the open window. Another window brings another context, in which nothing is known yet.</summary>
    public static GpuDevice Current
    {
        get
        {
            var gl = Window.Gl;
            return _current is { } device && device.Gl == gl ? device : _current = new GpuDevice(gl);
        }
    }

    public GL Gl { get; }

    public void UseProgram(uint program)
    {
        if (_program == program) return;
        _program = program;
        Gl.UseProgram(program);
    }

    public void BindVertexArray(uint vertexArray)
    {
        if (_vertexArray == vertexArray) return;
        _vertexArray = vertexArray;
        Gl.BindVertexArray(vertexArray);
    }

    public void BindTexture(int unit, TextureTarget target, uint texture)
    {
        if (_textures[unit] == texture) return;
        _textures[unit] = texture;
        SelectUnit(unit);
        Gl.BindTexture(target, texture);
    }

    /// <summary>On the last unit, which no shader reads. Changes reach the texture of the selected unit, whatever was bound before.</summary>
    public void BindForChange(TextureTarget target, uint texture)
    {
        BindTexture(Units - 1, target, texture);
        SelectUnit(Units - 1);
    }

    /// <summary>What is drawn from now on goes into this frame buffer; 0 is the window's.</summary>
    public void BindFrame(uint frame, RectInt viewport)
    {
        if (_frame != frame) Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        _frame = frame;
        if (_viewport == viewport) return;
        _viewport = viewport;
        Gl.Viewport(viewport.x, viewport.y, (uint)viewport.width, (uint)viewport.height);
    }

    public void CopyFrame(uint from, uint to, RectInt area)
    {
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        Gl.BlitFramebuffer(0, 0, area.width, area.height, 0, 0, area.width, area.height,
            ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        ReturnToFrame();
    }

    public void CopyToWindow(uint from, RectInt part)
    {
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        Gl.BlitFramebuffer(part.x, part.y, part.x + part.width, part.y + part.height, 0, 0, Window.Width, Window.Height,
            ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
        ReturnToFrame();
    }

    /// <summary>For who had to bind another frame buffer: what is drawn goes on into the one that it went into.</summary>
    public void ReturnToFrame() => Gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);

    /// <summary>After others have used the context: nothing has to be as it was left.</summary>
    public void TakeBack()
    {
        (_program, _vertexArray, _unit, _state, _viewport) = (Unknown, Unknown, -1, null, new RectInt(0, 0, -1, -1));
        Array.Fill(_textures, Unknown);
        foreach (var foreign in (ReadOnlySpan<EnableCap>)
            [EnableCap.ScissorTest, EnableCap.StencilTest, EnableCap.FramebufferSrgb, EnableCap.PolygonOffsetFill, EnableCap.RasterizerDiscard])
            Gl.Disable(foreign);
        Gl.ColorMask(true, true, true, true);
        Gl.BlendEquation(BlendEquationModeEXT.FuncAdd);
        Gl.BindBuffer(BufferTargetARB.PixelPackBuffer, 0);
        Gl.BindBuffer(BufferTargetARB.PixelUnpackBuffer, 0);
        for (var unit = 0u; unit < Units; unit++) Gl.BindSampler(unit, 0);
        SetWhatNeverChanges();
        ReturnToFrame();
    }

    /// <summary>The name may be given out again, and is unknown then.</summary>
    public void DeleteTexture(uint texture)
    {
        for (var i = 0; i < Units; i++)
            if (_textures[i] == texture) _textures[i] = 0;
        Gl.DeleteTexture(texture);
    }

    public void DeleteVertexArray(uint vertexArray)
    {
        if (_vertexArray == vertexArray) _vertexArray = 0;
        Gl.DeleteVertexArray(vertexArray);
    }

    public void DeleteFrame(uint frame)
    {
        if (frame == 0) return;
        if (_frame == frame) _frame = 0;
        Gl.DeleteFramebuffer(frame);
    }

    public void SetState(in DrawState state)
    {
        if (_state == state) return;
        if (_state?.Blend != state.Blend) SetBlend(state.Blend);
        if (_state?.Depth != state.Depth) SetDepth(state.Depth);
        if (_state?.Cull != state.Cull) SetCull(state.Cull);
        _state = state;
    }

    /// <summary>Colour as light. The depth is set to far, where there is one.</summary>
    public void Clear(Color? color, bool depth)
    {
        var mask = (ClearBufferMask)0;
        if (color is { } light)
        {
            Gl.ClearColor(light.r, light.g, light.b, light.a);
            mask |= ClearBufferMask.ColorBufferBit;
        }
        if (depth)
        {
            // The card clears only what may be written.
            SetState(new DrawState(BlendMode.None, DepthMode.Write, CullMode.Off));
            mask |= ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit;
        }
        Gl.Clear(mask);
    }

    private void SetWhatNeverChanges()
    {
        Gl.FrontFace(FrontFaceDirection.CW);
        Gl.DepthFunc(DepthFunction.Lequal);
        Gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        Gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
    }

    private void SelectUnit(int unit)
    {
        if (_unit == unit) return;
        _unit = unit;
        Gl.ActiveTexture(TextureUnit.Texture0 + unit);
    }

    private void SetBlend(BlendMode blend)
    {
        if (blend == BlendMode.None)
        {
            Gl.Disable(EnableCap.Blend);
            return;
        }
        Gl.Enable(EnableCap.Blend);
        var (source, destination) = blend switch
        {
            BlendMode.Add => (BlendingFactor.SrcAlpha, BlendingFactor.One),
            BlendMode.Premultiplied => (BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha),
            BlendMode.Multiply => (BlendingFactor.DstColor, BlendingFactor.Zero),
            _ => (BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha),
        };
        // What is seen through stays in the alpha of the picture, for pictures that are drawn into others.
        Gl.BlendFuncSeparate(source, destination, BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
    }

    private void SetDepth(DepthMode depth)
    {
        if (depth == DepthMode.Off) Gl.Disable(EnableCap.DepthTest);
        else Gl.Enable(EnableCap.DepthTest);
        Gl.DepthMask(depth == DepthMode.Write);
    }

    private void SetCull(CullMode cull)
    {
        if (cull == CullMode.Off) Gl.Disable(EnableCap.CullFace);
        else Gl.Enable(EnableCap.CullFace);
        if (cull != CullMode.Off) Gl.CullFace(cull == CullMode.Back ? TriangleFace.Back : TriangleFace.Front);
    }
}
