namespace Brenko.Engine;

/// <summary>
/// One element of a canvas's picture: a mesh, its material, and values that each draw can change without touching the
/// mesh. A <see cref="Graphic"/> brings its own.
/// </summary>
public sealed class CanvasRenderer : Component
{
    private UiVertex[] _vertices = [];
    private int[] _indices = [];

    /// <summary>Multiplies the light of every pixel. It may exceed 1.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>Outside the masks above it: nothing is drawn.</summary>
    public bool Cull { get; set; }

    public Material? Material { get; set; }

    /// <summary>Takes the place of the material's main texture.</summary>
    public Texture? Texture { get; set; }

    public int VertexCount { get; private set; }

    public int IndexCount { get; private set; }

    /// <summary>In the space of the root canvas. None where no mask lies above.</summary>
    public Rect? ClipRect { get; set; }

    /// <summary>The width over which the edges of the mask fade.</summary>
    public Vector2 ClipSoftness { get; set; }

    internal ReadOnlySpan<UiVertex> Vertices => _vertices.AsSpan(0, VertexCount);

    internal ReadOnlySpan<int> Indices => _indices.AsSpan(0, IndexCount);

    /// <summary>Grows with every new mesh.</summary>
    internal int MeshVersion { get; private set; }

    /// <summary>The nearest group above it, as of the canvas's last order.</summary>
    internal CanvasGroup? Group { get; set; }

    internal Graphic? Graphic { get; set; }

    /// <summary>The product of the groups above it.</summary>
    public float GetInheritedAlpha() => CanvasGroup.FindAbove(Transform)?.GetInheritedAlpha() ?? 1f;

    public void SetMesh(MeshBuilder mesh)
    {
        VertexCount = mesh.VertexCount;
        IndexCount = mesh.IndexCount;
        if (_vertices.Length < VertexCount) _vertices = new UiVertex[RoomFor(VertexCount)];
        if (_indices.Length < IndexCount) _indices = new int[RoomFor(IndexCount)];
        mesh.Vertices.CopyTo(_vertices);
        mesh.Indices.CopyTo(_indices);
        MeshVersion++;
        CanvasUpdates.MeshesBuilt++;
    }

    public void Clear()
    {
        VertexCount = IndexCount = 0;
        MeshVersion++;
    }

    protected internal override void OnEnable() => Canvas.MarkOrderChanged();

    protected internal override void OnDisable() => Canvas.MarkOrderChanged();

    // Texts grow and shrink by a letter: a little room spares them a new array each time.
    private static int RoomFor(int count) => (count + 15) & ~15;
}
