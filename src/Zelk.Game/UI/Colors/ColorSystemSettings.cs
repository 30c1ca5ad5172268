namespace Zelk.UI;

[StoredType("ColorSystemSettings")]
public partial class ColorSystemSettings : DataAsset
{
    /// <summary>Of the interface. The first one is the default.</summary>
    public ColorPalette[] ColorPalettes = [];
    public ColorPalette? whitePalette;
    public ColorPalette? accuracyPalette;
}
