namespace Zelk.UI;

/// <summary>Covers the whole screen except for a window with round corners.</summary>
public class RoundedMaskGraphic : MaskableGraphic
{
    /// <summary>How far the cover reaches, and how deep with a headset, in which one can look past its edge.</summary>
    private const float Reach = 10000f;
    private const float Depth = -20000f;

    private static readonly IndexedSet<RoundedMaskGraphic> masks = new();
    private static bool _firstEnable;

    [Stored] private float _cornerRadius;
    [Stored] private float _softness;
    [Stored] private float _cuttoutAlpha;

    static RoundedMaskGraphic() => StaticState.OnReset(static () =>
    {
        masks.Clear();
        _firstEnable = false;
    });

    public float CornerRadius { get => _cornerRadius; set => this.UpdateShapeValue(ref _cornerRadius, value); }

    /// <summary>The width of the edge between cover and window.</summary>
    public float Softness { get => _softness; set => this.UpdateShapeValue(ref _softness, value); }

    /// <summary>How much of the cover lies over the window too: 0 shows what is behind it, 1 leaves no window.</summary>
    public float CuttoutAlpha { get => _cuttoutAlpha; set => this.UpdateShapeValue(ref _cuttoutAlpha, value); }

    public override Material? DefaultMaterial => GraphicsSystem.Settings?.roundedMaskMaterial ?? base.DefaultMaterial;

    public static void DirtAll()
    {
        for (var i = 0; i < masks.Count; i++)
            masks[i].SetVerticesDirty();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (!_firstEnable)
        {
            _firstEnable = true;
            XRSystem.OnConnectionChanged += static _ => DirtAll();
        }

        masks.AddUnique(this);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        masks.Remove(this);
    }

    protected override void OnPopulateMesh(MeshBuilder mesh)
    {
        var rect = GetPixelAdjustedRect();
        var vertex = UiVertex.Default;
        vertex.color = VertexColor;
        vertex.uv2 = new Vector4(_cuttoutAlpha, _cornerRadius, _softness, 0f);

        AddSquare(0f);
        mesh.AddQuad(0, 1, 2, 3);
        if (!XRSystem.Connected)
            return;
        AddSquare(Depth);
        // The back has the left corners' places in its right ones, so that no part of it lies in the window.
        mesh.AddVertex(mesh.GetVertex(6) with { uv0 = mesh.GetVertex(4).uv0 });
        mesh.AddVertex(mesh.GetVertex(7) with { uv0 = mesh.GetVertex(5).uv0 });
        mesh.AddQuad(0, 1, 5, 4);
        mesh.AddQuad(1, 2, 6, 5);
        mesh.AddQuad(2, 3, 7, 6);
        mesh.AddQuad(3, 0, 4, 7);
        mesh.AddQuad(9, 8, 5, 4);

        void AddSquare(float z)
        {
            Add(-Reach, -Reach, z);
            Add(-Reach, Reach, z);
            Add(Reach, Reach, z);
            Add(Reach, -Reach, z);
        }

        void Add(float x, float y, float z)
        {
            var place = rect.Min + new Vector2(x, y);
            mesh.AddVertex(vertex.WithPositionAndUV(new Vector3(place, z), new Vector4(place - rect.Center, rect.width, rect.height)));
        }
    }
}
