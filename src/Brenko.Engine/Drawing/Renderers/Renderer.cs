namespace Brenko.Engine;

/// <summary>A component that the cameras see.</summary>
public abstract class Renderer : Behaviour, IDrawable
{
    [Stored] private List<Material?> _materials = [];
    [Stored] private int _sortingLayer;
    [Stored] private int _sortingOrder;
    [Stored] private uint _renderingLayerMask = 1;

    private readonly Dictionary<int, PropertyBlock> _blocks = [];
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
        set
        {
            _ownsMaterial &= value.Count > 0 && value[0] == SharedMaterial;
            _materials = [.. value];
        }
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

    /// <summary>Its materials draw many things at once.</summary>
    internal virtual bool DrawsInstances => false;

    public bool HasBlock => _block is not null;

    /// <summary>Replaces what the given block holds by this renderer's values.</summary>
    /// <param name="materialIndex">The values for one of its materials alone.</param>
    public void GetBlock(PropertyBlock into, int? materialIndex = null)
    {
        into.Clear();
        var own = materialIndex is { } index ? _blocks.GetValueOrDefault(index) : _block;
        if (own is not null) into.CopyPropertiesFrom(own);
    }

    /// <summary>Copies the values; none takes them away.</summary>
    /// <param name="materialIndex">Only for one of its materials, which then has no others.</param>
    public void SetBlock(PropertyBlock? block, int? materialIndex = null)
    {
        if (materialIndex is not { } index) Replace(ref _block, block);
        else
        {
            var own = _blocks.GetValueOrDefault(index);
            Replace(ref own, block);
            if (own is null) _blocks.Remove(index);
            else _blocks[index] = own;
        }
    }

    /// <summary>Writes the values over this renderer's own, and leaves the others.</summary>
    public void AddToBlock(PropertyBlock values) => (_block ??= new PropertyBlock()).CopyPropertiesFrom(values);

    public Material? GetMaterial(int index) => _materials[index];

    public abstract void Draw(RenderContext context, int materialIndex);

    protected internal override void OnEnable() => Drawables.Add(this);

    protected internal override void OnDisable() => Drawables.Remove(this);

    protected internal override void OnDestroy()
    {
        if (_ownsMaterial) DestroyNow(SharedMaterial);
    }

    private protected void SetMaterials(List<Material?> materials)
    {
        _materials.Clear();
        _materials.AddRange(materials);
    }

    /// <summary>What is set for one of the materials, on it alone or on all.</summary>
    private protected PropertyBlock? BlockOf(int materialIndex) =>
        _blocks.Count > 0 && _blocks.TryGetValue(materialIndex, out var own) ? own : _block;

    private static void Replace(ref PropertyBlock? own, PropertyBlock? values)
    {
        if (values is null)
        {
            own = null;
            return;
        }
        own ??= new PropertyBlock();
        own.Clear();
        own.CopyPropertiesFrom(values);
    }
}
