namespace Zelk.UI;

/// <summary>A polygon of equal sides with round corners, filled or as a ring. Between two numbers of sides it morphs.</summary>
public class RoundedPolygon : PaletteGraphic
{
    [Stored] private float _sides;
    [Stored] private float _cornerRadius;
    [Stored] private float _outerOffset;
    [Stored] private float _innerRadius;
    [Stored] private float _innerRadiusFillAmount;

    public float Sides { get => _sides; set => this.UpdateShapeValue(ref _sides, value); }

    public float CornerRadius { get => _cornerRadius; set => this.UpdateShapeValue(ref _cornerRadius, value); }

    /// <summary>How far it grows beyond its rectangle.</summary>
    public float OuterOffset { get => _outerOffset; set => this.UpdateShapeValue(ref _outerOffset, value); }

    /// <summary>How thick the border is when it is a ring.</summary>
    public float InnerRadius { get => _innerRadius; set => this.UpdateShapeValue(ref _innerRadius, value); }

    /// <summary>From the ring at 0 to the filled polygon at 1.</summary>
    public float InnerRadiusFillAmount { get => _innerRadiusFillAmount; set => this.UpdateShapeValue(ref _innerRadiusFillAmount, value); }

    public override Material? DefaultMaterial => GraphicsSystem.Settings?.roundedPolygonMaterial;

    protected override void OnPopulateMesh(MeshBuilder mesh)
    {
        var size = GetPixelAdjustedRect().Size;
        var extent = (size.X < size.Y ? size.X : size.Y) / 2f;
        var radius = MathF.Min(_cornerRadius, extent);
        var border = _innerRadius + (size.Y / 2f + MathF.Max(_outerOffset, 0f) - _innerRadius) * _innerRadiusFillAmount.Clamp01();

        var vertex = MakeVertex();
        vertex.uv2 = new Vector4(_sides, extent - radius, _outerOffset + radius, border);

        var corner = size / 2f + new Vector2(_outerOffset);
        var rise = FindRise(radius, extent);
        Add(-corner.X, -corner.Y);
        Add(-corner.X, corner.Y);
        Add(corner.X, corner.Y);
        Add(corner.X, -corner.Y);
        mesh.AddQuad(0, 1, 2, 3);

        void Add(float x, float y) =>
            mesh.AddVertex(vertex.WithPositionAndUV(new Vector3(x, y + rise, 0f), new Vector4(x, y, size.X, size.Y)));
    }

    /// <summary>Halfway between triangle and square the middle of the picture lies low; this lifts it.</summary>
    private float FindRise(float radius, float extent)
    {
        var roundness = radius / MathF.Max(extent, 0.01f);
        roundness = roundness > 0f ? MathF.Min(roundness, 1f) : 0f;
        var fromHalfway = (MathF.Abs(_sides - 3.5f) * 2f).Clamp(0f, 1f);
        return (1f - roundness) * extent * 0.2f * (1f - fromHalfway);
    }
}
