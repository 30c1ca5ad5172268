namespace Brenko.Engine;

/// <summary>A component that the cameras see.</summary>
public abstract class Renderer : Behaviour, IDrawable
{
    [Stored] private List<Material?> _materials = [];
    [Stored] private int _sortingLayer;
    [Stored] private int _sortingOrder;
    [Stored] private uint _renderingLayerMask = 1;

    private PropertyBlock? _block;
    private bool _ownsMaterial;

    public int Layer => SceneObject.Layer;

    public uint RenderingLayerMask { get => _renderingLayerMask; set => _renderingLayerMask = value; }

    public int SortingLayer { get => _sortingLayer; set => _sortingLayer = value; }

    public int SortingOrder { get => _sortingOrder; set => _sortingOrder = value; }

    int IDrawable.CanvasOrder => 0;

    public virtual Vector3 Center => Transform.Position;

    public int MaterialCount => _materials.Count;

    /// <summary>One for each part of the mesh. They may be shared with other renderers.</summary>
    public IReadOnlyList<Material?> SharedMaterials
    {
        get => _materials;
        set => _materials = [.. value];
    }

    public Material? SharedMaterial
    {
        get => _materials.Count > 0 ? _materials[0] : null;
        set
        {
            _ownsMaterial = false;
            if (_materials.Count == 0) _materials.Add(value);
            else _materials[0] = value;
        }
    }

    /// <summary>This renderer's own: copied from the shared one when it is first asked for.</summary>
    public Material Material
    {
        get
        {
            if (_ownsMaterial && SharedMaterial is { } own) return own;
            var copy = new Material(SharedMaterial ?? new Material());
            SharedMaterial = copy;
            _ownsMaterial = true;
            return copy;
        }
        set => SharedMaterial = value;
    }

    public bool HasBlock => _block is not null;

    private protected PropertyBlock? Block => _block;

    /// <summary>Replaces what the given block holds by this renderer's values.</summary>
    public void GetBlock(PropertyBlock into)
    {
        into.Clear();
        if (_block is not null) into.CopyPropertiesFrom(_block);
    }

    /// <summary>Copies the values; none takes them away.</summary>
    public void SetBlock(PropertyBlock? block)
    {
        if (block is null)
        {
            _block = null;
            return;
        }
        _block ??= new PropertyBlock();
        _block.Clear();
        _block.CopyPropertiesFrom(block);
    }

    /// <summary>Writes the values over this renderer's own, and leaves the others.</summary>
    public void AddToBlock(PropertyBlock values) => (_block ??= new PropertyBlock()).CopyPropertiesFrom(values);

    private protected void SetMaterials(List<Material?> materials)
    {
        _materials.Clear();
        _materials.AddRange(materials);
    }

    public Material? GetMaterial(int index) => _materials[index];

    public abstract void Draw(RenderContext context, int materialIndex);

    protected internal override void OnEnable() => Drawables.Add(this);

    protected internal override void OnDisable() => Drawables.Remove(this);

    protected internal override void OnDestroy()
    {
        if (_ownsMaterial) DestroyNow(SharedMaterial);
    }
}
