namespace Zelk.Rendering;

/// <summary>The palettes towards which saturation and lightness pull.</summary>
public sealed class NeutralSet
{
    public GameplayColorPalette? blackPalette;
    public GameplayColorPalette? whitePalette;
    public GameplayColorPalette? greyPalette;
}
