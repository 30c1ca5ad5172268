namespace Zelk.UI;

/// <summary>
/// Up to eight colours that parts of the interface share. Graphics do not carry the colours but their places, so that
/// another palette recolours everything without a mesh being built.
/// </summary>
[StoredType("ColorPalette")]
public class ColorPalette : DataAsset
{
    public const int DefaultColorPaletteIndex = 0;
    public const int CustomsColorPaletteIndex = 1;
    public const int EditModeColorPaletteIndex = 2;

    /// <summary>The most colours that the shared buffer holds of one palette.</summary>
    public const int MostColors = 8;

    public class ColorsArray
    {
        public Color[] colors = [];
    }

    /// <summary>Which of the arrays is in use.</summary>
    public int currentPaletteIndex;
    public ColorsArray[] colorArrays = [];

    /// <summary>Its number in the shared buffer. The colour system gives it.</summary>
    [field: NotStored] public int GlobalPaletteIndex { get; set; }

    public Color[] Colors => colorArrays.GetClampedElementOrDefault(currentPaletteIndex)?.colors ?? [];
}
