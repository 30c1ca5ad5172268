namespace Brenko.Utility;

/// <summary>
/// Lets objects of the world that stand among the interface end at its masks and fade with its groups. Their shaders cut
/// them off between two pairs of planes through the camera.
/// </summary>
public class ClippableMeshRenderer : UIBehaviour, IClippable
{
    /// <summary>So far away that nothing is cut off.</summary>
    private const float Unclipped = 10000f;
    private const float SmallestSide = 0.01f;

    private static readonly int _ClipPlaneMin = ShaderIds.Of("_ClipPlaneMin");
    private static readonly int _ClipPlaneMax = ShaderIds.Of("_ClipPlaneMax");
    private static readonly int _ClipPlane2Min = ShaderIds.Of("_ClipPlane2Min");
    private static readonly int _ClipPlane2Max = ShaderIds.Of("_ClipPlane2Max");
    private static readonly int _Alpha = ShaderIds.Of("_Alpha");
    private static readonly int _BaseColor = ShaderIds.Of("_BaseColor");
    private static readonly PropertyBlock Values = new();

    public float alpha = 1f;
    public float alphaMultipler = 1f;

    /// <summary>Those whose shader fades by a number of its own.</summary>
    public List<Renderer> meshRenderers = [];

    /// <summary>Those that fade by the alpha of their colour.</summary>
    public List<Renderer> meshRenderersWithBaseColorAlpha = [];

    private RectMask? _parentMask;
    private Canvas? _canvas;
    private LocalComponentGetter<CanvasRenderer> _canvasRenderer;
    private Rect? _currentClipRect;

    public Canvas? Canvas => _canvas = _canvas.Alive() ?? FindCanvas();

    /// <summary>The smallest rectangle along the axes of the outermost canvas that holds this one.</summary>
    public Rect RootCanvasRect
    {
        get
        {
            var toCanvas = Canvas?.Root.Transform.WorldToLocal ?? Mat4.Identity;
            var rect = RectTransform.Rect;
            var bounds = new Bounds(new Vector3(rect.Center, 0f), new Vector3(rect.Size, 0f)).Transformed(toCanvas * Transform.LocalToWorld);
            return new Rect(bounds.Min.X, bounds.Min.Y, bounds.Size.X, bounds.Size.Y);
        }
    }

    /// <summary>The plane through the camera and an edge between two corners.</summary>
    public static Vector4 GetPlane(in Mat4 matrix, Camera camera, Vector2 corner0, Vector2 corner1)
    {
        var p0 = matrix.MultiplyPoint(new Vector3(corner0, 0f));
        var p1 = matrix.MultiplyPoint(new Vector3(corner1, 0f));
        var normal = Rotation.Normalize(Vector3.Cross(p1 - p0, camera.Transform.Position - p0));
        return new Vector4(normal, -Vector3.Dot(normal, p0));
    }

    public void RecalculateClipping()
    {
        var mask = IsActiveAndEnabled ? RectMask.FindFor(this) : null;
        if (_parentMask.IsAlive() && _parentMask != mask)
            _parentMask.Unregister(this);
        // The old mask has said its last word.
        _currentClipRect = null;
        mask?.Register(this);
        _parentMask = mask;
    }

    public void Cull(Rect clipRect, bool validRect) { }

    public void SetClipRect(Rect clipRect, bool validRect)
    {
        _currentClipRect = clipRect;
        UpdateRenderers();
    }

    public void SetClipSoftness(Vector2 clipSoftness) { }

    /// <summary>Its renderers are cut off, and never left out as a whole.</summary>
    public void UpdateCull(bool cull) { }

    public void UpdateRenderers()
    {
        Values.Clear();
        var isShown = SetPlanes();
        var shownAlpha = alpha.Clamp01() * alphaMultipler.Clamp01();
        if (_canvasRenderer.TryGetValue(this, out var canvasRenderer))
            shownAlpha *= canvasRenderer.GetInheritedAlpha();

        Values.SetFloat(_Alpha, shownAlpha);
        foreach (var renderer in meshRenderers)
            Apply(renderer, isShown);
        foreach (var renderer in meshRenderersWithBaseColorAlpha)
        {
            if (renderer.SharedMaterial.Alive() is not { } material)
                continue;
            var color = material.GetColor(_BaseColor);
            Values.SetColor(_BaseColor, color.WithAlpha(color.a * shownAlpha));
            Apply(renderer, isShown);
        }
    }

    protected override void OnEnable() => RecalculateClipping();

    protected override void OnDisable() => RecalculateClipping();

    protected override void OnLateUpdate() => UpdateRenderers();

    /// <returns>False when the mask leaves nothing.</returns>
    private bool SetPlanes()
    {
        if (Canvas?.Root is not { } root || _currentClipRect is not { } r || root.EventCamera is not { } camera)
        {
            SetPlanes(new Vector4(1f, 0f, 0f, -Unclipped), new Vector4(1f, 0f, 0f, Unclipped),
                new Vector4(0f, 1f, 0f, -Unclipped), new Vector4(0f, 1f, 0f, Unclipped));
            return true;
        }

        var toWorld = root.Transform.LocalToWorld;
        Vector2 low = r.Min, high = r.Max, upperLeft = new(r.xMin, r.yMax), lowerRight = new(r.xMax, r.yMin);
        SetPlanes(GetPlane(toWorld, camera, low, upperLeft), GetPlane(toWorld, camera, lowerRight, high),
            GetPlane(toWorld, camera, low, lowerRight), GetPlane(toWorld, camera, upperLeft, high));
        return r.width > SmallestSide && r.height > SmallestSide;
    }

    private static void SetPlanes(Vector4 left, Vector4 right, Vector4 bottom, Vector4 top)
    {
        Values.SetVector(_ClipPlaneMin, left);
        Values.SetVector(_ClipPlaneMax, right);
        Values.SetVector(_ClipPlane2Min, bottom);
        Values.SetVector(_ClipPlane2Max, top);
    }

    /// <summary>What the renderer has of its own stays.</summary>
    private static void Apply(Renderer renderer, bool isShown)
    {
        renderer.AddToBlock(Values);
        renderer.Enabled = isShown;
    }
}
