using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>
/// Draws. Passes get one for each camera's picture; what they set (target, matrices) stays until somebody sets it again.
/// </summary>
public sealed unsafe class RenderContext
{
    /// <summary>The most instances that one draw takes.</summary>
    public const int MaxInstances = 1023;

    private readonly GpuDevice _device;
    private readonly InstanceBuffer _instances;
    private readonly uint _noVertices;
    private readonly List<RendererList.Item> _items = [];
    private readonly ProjectionSlot[] _slots = new ProjectionSlot[8];
    private DrawMatrices _matrices;
    private bool _noDepth;

    internal RenderContext(GpuDevice device)
    {
        _device = device;
        _instances = new InstanceBuffer(device.Gl);
        _noVertices = device.Gl.GenVertexArray();
    }

    internal GL Gl => _device.Gl;

    /// <summary>From the world to the eye that draws now.</summary>
    internal Mat4 View => _matrices.View;

    /// <summary>Whose picture this is. None while overlays are drawn without a camera.</summary>
    public Camera? Camera { get; private set; }

    /// <summary>Where the camera's picture grows, as light.</summary>
    public RenderTexture Target { get; private set; } = null!;

    /// <summary>A copy of the picture that one pass leaves for others. Empty at the start of each camera's picture.</summary>
    public RenderTexture? Grabbed { get; set; }

    public int DrawCalls { get; internal set; }

    /// <summary>For this frame; it may be given back earlier.</summary>
    public RenderTexture Borrow(int width, int height, TextureFormat format = TextureFormat.Rgba16F, bool hasDepth = false) =>
        RenderTexturePool.Borrow(width, height, format, hasDepth);

    public void Return(RenderTexture texture) => RenderTexturePool.Return(texture);

    public void SetTarget(RenderTexture target) => target.BindTarget(_device);

    /// <summary>What is drawn next is seen as it is, without further steps.</summary>
    internal void SetWindowTarget() => _device.BindFrame(0, new RectInt(0, 0, Window.Width, Window.Height));

    /// <param name="color">As a screen shows it.</param>
    public void Clear(Color? color, bool depth = false) => _device.Clear(color?.ToLinear(), depth);

    public void SetMatrices(in Mat4 view, in Mat4 projection) => _matrices.See(view, projection);

    /// <summary>Objects whose rendering layer mask names this slot are seen through these matrices.</summary>
    public void SetProjectionSlot(int slot, in Mat4 view, in Mat4 projection) => _slots[slot] = new ProjectionSlot(view, projection);

    /// <summary>Draws what the list asks for, in its order.</summary>
    public void Draw(in RendererList list)
    {
        var eye = _matrices.View.Inverse;
        list.Collect(_items, eye.Position, -new Vector3(eye.m02, eye.m12, eye.m22));
        var camera = _matrices;
        _noDepth = list.NoDepth;
        foreach (var item in _items)
        {
            var slot = (int)(item.Drawable.RenderingLayerMask >> 17 & 7);
            if (slot != 0 && _slots[slot].IsSet) _matrices.See(_slots[slot].View, _slots[slot].Projection);
            try
            {
                item.Drawable.Draw(this, item.MaterialIndex);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"drawing {item.Drawable}");
            }
            if (slot != 0) _matrices = camera;
        }
        _noDepth = false;
    }

    public void DrawMesh(Mesh mesh, in Mat4 matrix, Material material, int part = 0, PropertyBlock? block = null)
    {
        var (type, first, count) = mesh.GetPart(part);
        if (count == 0 || !Use(material, matrix, block)) return;
        mesh.Bind(_device);
        Gl.DrawElements(type, (uint)count, DrawElementsType.UnsignedInt, (void*)(first * sizeof(int)));
        DrawCalls++;
    }

    /// <summary>Draws the mesh once for each matrix. Vector arrays of the block give each instance its own values.</summary>
    public void DrawInstanced(Mesh mesh, ReadOnlySpan<Mat4> matrices, Material material, int part = 0, PropertyBlock? block = null)
    {
        var (type, first, count) = mesh.GetPart(part);
        if (count == 0 || matrices.IsEmpty) return;
        if (matrices.Length > MaxInstances) throw new ArgumentException($"More than {MaxInstances} instances in one draw.");
        if (!Use(material, Mat4.Identity, block, instanced: true)) return;
        mesh.Bind(_device);
        _instances.Attach(matrices, material, block);
        Gl.DrawElementsInstanced(type, (uint)count, DrawElementsType.UnsignedInt, (void*)(first * sizeof(int)), (uint)matrices.Length);
        DrawCalls++;
    }

    /// <summary>One triangle that covers the target; the shader places it by vertex number.</summary>
    public void DrawFullScreen(Material material, PropertyBlock? block = null, Texture? mainTexture = null)
    {
        if (!Use(material, Mat4.Identity, block, mainTexture: mainTexture)) return;
        _device.BindVertexArray(_noVertices);
        Gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        DrawCalls++;
    }

    /// <summary>Draws a picture into a target, through a material that reads it as its main texture.</summary>
    public void Blit(RenderTexture source, RenderTexture target, Material material, PropertyBlock? block = null)
    {
        SetTarget(target);
        DrawFullScreen(material, block, source);
    }

    /// <param name="testsDepth">What lies before it hides it, whatever the shader says.</param>
    /// <returns>False when the material can't draw.</returns>
    internal bool Use(Material material, in Mat4 objectToWorld, PropertyBlock? block = null, Texture? mainTexture = null,
        bool instanced = false, bool testsDepth = false)
    {
        if (material.FindVariant(instanced) is not { } variant) return false;
        _matrices.ObjectToWorld = objectToWorld;
        var state = variant.Shader.State;
        if (testsDepth && state.Depth == DepthMode.Off) state = state with { Depth = DepthMode.Test };
        _device.SetState(_noDepth ? state with { Depth = DepthMode.Off } : state);
        variant.Use(_device, material, block, _matrices, mainTexture);
        return true;
    }

    internal void BindVertexArray(uint vertexArray) => _device.BindVertexArray(vertexArray);

    /// <summary>Draws a part of the index buffer that is bound.</summary>
    internal void DrawBound(int firstIndex, int count)
    {
        Gl.DrawElements(PrimitiveType.Triangles, (uint)count, DrawElementsType.UnsignedInt, (void*)(firstIndex * sizeof(int)));
        DrawCalls++;
    }

    internal void Begin(Camera? camera, RenderTexture target)
    {
        (Camera, Target, Grabbed) = (camera, target, null);
        Array.Clear(_slots);
        if (camera is not null) SetMatrices(camera.View, camera.Projection);
        SetTarget(target);
    }

    private readonly record struct ProjectionSlot(Mat4 View, Mat4 Projection)
    {
        public bool IsSet => Projection.m00 != 0f;
    }
}
