namespace Zelk.UI;

/// <summary>A shape of the interface that takes its colour from a palette.</summary>
public abstract class PaletteGraphic : MaskableGraphic, IPaletteColorizer
{
    [Stored] private ColorPalette? _palette;
    [Stored] private float _colorIndex;

    public ColorPalette? Palette { get => _palette; set => this.UpdateReferenceAndMakeDirty(ref _palette, value); }

    public float ColorIndex { get => _colorIndex; set => this.UpdateValueAndMakeDirty(ref _colorIndex, value); }

    /// <summary>A corner in the shape's colour.</summary>
    protected UiVertex MakeVertex() => UiVertex.Default with { color = GetColor(_colorIndex) };

    protected Color32 GetColor(float index)
    {
        var color = VertexColor;
        color.ApplyColorPaletteIndex(_palette.GetGlobalPaletteCoords(index));
        return color;
    }
}
