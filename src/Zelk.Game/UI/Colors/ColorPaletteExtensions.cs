namespace Zelk.UI;

public static class ColorPaletteExtensions
{
    /// <summary>
    /// The place of a colour in the shared buffer: palette and slot in the low byte, and in the next one how far to blend
    /// into the following slot. Without a palette, one of the default palette.
    /// </summary>
    public static int GetGlobalPaletteCoords(this ColorPalette? palette, float index)
    {
        palette = palette.Alive() ?? ColorSystem.Settings?.ColorPalettes.GetFirstElementOrDefault();
        var top = palette == null ? 0 : (palette.Colors.Length - 1).Clamp(0, ColorPalette.MostColors - 1);
        index = index.Clamp(0f, top);
        var whole = (int)index;
        return (palette?.GlobalPaletteIndex ?? 0) * ColorPalette.MostColors + whole + ((int)((index - whole) * 256f) << 8);
    }

    /// <summary>Puts the place into red and green. Blue and alpha are left to the graphic.</summary>
    public static void ApplyColorPaletteIndex(this ref Color32 color, int globalColorIndex)
    {
        color.r = (byte)globalColorIndex;
        color.g = (byte)(globalColorIndex / 256);
    }
}
