namespace Zelk.UI;

/// <summary>
/// Draws a sprite over its rectangle as an ordinary mesh, cut into a grid so that shaders can bend it. Meshes whose looks
/// have changed are built together, at the end of the frame's updates and again of its late updates.
/// </summary>
public partial class SpriteMesh : UIBehaviour, IPaletteColorizer
{
    public static readonly int MainTex = ShaderIds.Of("_MainTex");

    /// <summary>A shader with this property finds the sprite in its texture by itself.</summary>
    public static readonly int MainTexUvs = ShaderIds.Of("_MainTex_UVS");

    private static readonly List<SpriteMesh> _meshesToUpdate = [];

    public int xDivisions = 1, yDivisions = 1;
    public Sprite? sprite;
    [Stored] private Color colorTint = new(1f, 1f, 1f, 0.5f);
    [Stored] private float colorIndex;
    [Stored] private ColorPalette? colorPalette;

    /// <summary>The part of the sprite to show, in shares of it.</summary>
    public Vector2 minUV, maxUV = Vector2.One;

    /// <summary>Hides the renderer while the tint is fully transparent.</summary>
    public bool disableIfNoAlpha;

    [NotStored] private MeshRenderer? _meshRenderer;
    [NotStored] private bool _isInUpdateList;

    static SpriteMesh()
    {
        Hook();
        StaticState.OnReset(static () =>
        {
            _meshesToUpdate.Clear();
            Hook();
        });

        static void Hook()
        {
            LatestExecutionOrder.OnUpdate += UpdateTransforms;
            LatestExecutionOrder.OnLateUpdate += UpdateTransforms;
        }
    }

    public ColorPalette? Palette { get => colorPalette; set => UpdateReference(ref colorPalette, value); }

    public float ColorIndex { get => colorIndex; set => UpdateValue(ref colorIndex, value); }

    public Color ColorTint { get => colorTint; set => UpdateValue(ref colorTint, value); }

    /// <summary>Builds all that wait.</summary>
    public static void UpdateTransforms()
    {
        foreach (var mesh in _meshesToUpdate)
        {
            if (mesh.IsAlive())
                mesh.UpdateMesh();
            mesh._isInUpdateList = false;
        }

        _meshesToUpdate.Clear();
    }

    public void RegisterForUpdate()
    {
        if (_isInUpdateList || !this.IsPartOfScene())
            return;
        _isInUpdateList = true;
        _meshRenderer = _meshRenderer.Alive() ?? Get<MeshRenderer>();
        _meshesToUpdate.Add(this);
    }

    /// <summary>On the renderer's own material.</summary>
    public void SetMaterialVector(int propertyId, Vector4 vector) => _meshRenderer.Alive()?.Material.SetVector(propertyId, vector);

    public void SetMaterialTexture(int propertyId, Texture? texture) => _meshRenderer.Alive()?.Material.SetTexture(propertyId, texture);

    protected override void OnEnable() => RegisterForUpdate();

    protected override void OnRectChanged() => RegisterForUpdate();

    protected override void OnAnimated() => RegisterForUpdate();

    protected override void OnDestroy()
    {
        DestroyNow(_dynamicMesh);
        _dynamicMesh = null;
    }

    private void UpdateReference<T>(ref T? field, T? value) where T : class
    {
        if (Utils.SetIfDifferent(ref field, value))
            RegisterForUpdate();
    }

    private void UpdateValue<T>(ref T field, T value) where T : struct, IEquatable<T>
    {
        if (Utils.UpdateValue(ref field, value))
            RegisterForUpdate();
    }
}
