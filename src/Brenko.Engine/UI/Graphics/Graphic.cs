namespace Brenko.Engine;

/// <summary>
/// Something visible on a canvas: it builds a mesh when it has changed, and is drawn with a material. Every change only
/// marks what has to be made again, which happens once, at the end of the frame.
/// </summary>
public abstract partial class Graphic : UIBehaviour, ICanvasElement
{
    private static readonly MeshBuilder Builder = new();

    [Stored] private Color _color = Color.White;
    [Stored] private Material? _material;
    [Stored] private bool _raycastTarget = true;

    private Canvas? _canvas;
    private CanvasRenderer? _renderer;
    private bool _verticesDirty, _materialDirty;

    /// <summary>May exceed 1 where light is meant.</summary>
    public virtual Color Color
    {
        get => _color;
        set
        {
            if (_color == value) return;
            _color = value;
            SetVerticesDirty();
        }
    }

    public virtual Material? Material
    {
        get => _material.Alive() ?? DefaultMaterial;
        set
        {
            if (_material == value) return;
            _material = value;
            SetMaterialDirty();
        }
    }

    public virtual Material? DefaultMaterial => UiMaterials.Image;

    public virtual Texture? MainTexture => null;

    /// <summary>Pointers hit it.</summary>
    public bool RaycastTarget { get => _raycastTarget; set => _raycastTarget = value; }

    /// <summary>Parts of the rectangle's edge that pointers do not hit: left, bottom, right, top. Negative ones widen it.</summary>
    [field: Stored] public Vector4 RaycastPadding { get; set; }

    public Canvas? Canvas
    {
        get
        {
            if (_canvas is not { IsActiveAndEnabled: true }) _canvas = FindCanvas();
            return _canvas;
        }
    }

    public CanvasRenderer CanvasRenderer
    {
        get
        {
            if (_renderer.IsAlive()) return _renderer;
            _renderer = SceneObject.GetOrAdd<CanvasRenderer>();
            _renderer.Graphic = this;
            return _renderer;
        }
    }

    /// <summary>
    /// The colour as vertices carry it: bytes end at 1, so light beyond that travels beside them, in the renderer's colour.
    /// </summary>
    protected Color32 VertexColor => (Color32)(_color * new Color(1f / Brightness, 1f / Brightness, 1f / Brightness));

    private float Brightness => MathF.Max(1f, _color.MaxComponent);

    public void SetAllDirty()
    {
        SetLayoutDirty();
        SetMaterialDirty();
        SetVerticesDirty();
    }

    public virtual void SetVerticesDirty()
    {
        if (!IsActiveAndEnabled) return;
        _verticesDirty = true;
        CanvasUpdates.RegisterForGraphics(this);
    }

    public virtual void SetMaterialDirty()
    {
        if (!IsActiveAndEnabled) return;
        _materialDirty = true;
        CanvasUpdates.RegisterForGraphics(this);
    }

    public virtual void SetLayoutDirty()
    {
        if (IsActiveAndEnabled) LayoutRebuilder.MarkForRebuild(RectTransform);
    }

    /// <summary>The rectangle that the mesh shall fill.</summary>
    public Rect GetPixelAdjustedRect() => RectTransform.Rect;

    public virtual void Rebuild(CanvasPhase phase)
    {
        if (phase != CanvasPhase.Graphics || !IsActiveAndEnabled) return;
        if (_verticesDirty) UpdateGeometry();
        if (_materialDirty) UpdateMaterial();
        _verticesDirty = _materialDirty = false;
    }

    /// <summary>Fills an empty mesh.</summary>
    protected virtual void OnPopulateMesh(MeshBuilder mesh) =>
        mesh.AddQuad(GetPixelAdjustedRect(), VertexColor, new Rect(0f, 0f, 1f, 1f));

    protected virtual void UpdateGeometry()
    {
        Builder.Clear();
        OnPopulateMesh(Builder);
        ApplyMeshEffects(Builder);
        CanvasRenderer.SetMesh(Builder);
        ApplyTint();
    }

    protected virtual void UpdateMaterial()
    {
        CanvasRenderer.Material = GetModifiedMaterial(Material);
        CanvasRenderer.Texture = MainTexture;
    }

    protected void ApplyMeshEffects(MeshBuilder mesh)
    {
        var components = SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is IMeshEffect effect and not Behaviour { Enabled: false }) effect.ModifyMesh(mesh);
    }

    /// <summary>What it would be drawn with as it is now.</summary>
    internal Material? FindMaterial() => GetModifiedMaterial(Material);

    protected Material? GetModifiedMaterial(Material? material)
    {
        var components = SceneObject.Components;
        for (var i = 0; i < components.Count && material is not null; i++)
            if (components[i] is IMaterialModifier modifier and not Behaviour { Enabled: false })
                material = modifier.GetModifiedMaterial(material);
        return material;
    }

    /// <summary>Something above it has changed: another canvas, another mask, another place.</summary>
    internal virtual void OnOrderChanged() => _canvas = null;

    /// <summary>Whether a pointer at this point of the screen would hit it, if nothing lay before it.</summary>
    internal bool IsHitAt(Vector2 screenPoint, Camera? camera)
    {
        if (!_raycastTarget || !IsActiveAndEnabled || CanvasRenderer.Cull) return false;
        if (!ScreenSpace.ToLocalPoint(RectTransform, screenPoint, camera, out var local)) return false;
        var (rect, padding) = (RectTransform.Rect, RaycastPadding);
        return local.X >= rect.xMin + padding.X && local.X < rect.xMax - padding.Z
            && local.Y >= rect.yMin + padding.Y && local.Y < rect.yMax - padding.W
            && (CanvasRenderer.Group?.LetsPointersHit() ?? true) && IsShownAt(screenPoint, camera);
    }

    /// <summary>False where a mask hides it.</summary>
    internal virtual bool IsShownAt(Vector2 screenPoint, Camera? camera) => true;

    private protected virtual void PrepareRenderer() => _ = CanvasRenderer;

    protected internal override void OnEnable()
    {
        _canvas = null;
        PrepareRenderer();
        SetAllDirty();
    }

    protected internal override void OnDisable()
    {
        _renderer.Alive()?.Clear();
        LayoutRebuilder.MarkForRebuild(RectTransform);
    }

    protected internal override void OnRectChanged()
    {
        SetVerticesDirty();
        if (!CanvasUpdates.IsRebuildingLayout) SetLayoutDirty();
    }

    protected internal override void OnParentChanged()
    {
        _canvas = null;
        SetLayoutDirty();
    }

    protected internal override void OnAnimated() => SetAllDirty();
}
