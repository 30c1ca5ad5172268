namespace Zelk.UI;

/// <summary>Something that takes its colour from a palette.</summary>
public interface IPaletteColorizer
{
    /// <summary>Without one, the default palette.</summary>
    ColorPalette? Palette { get; set; }

    /// <summary>The whole part names a colour, the fraction blends into the next one.</summary>
    float ColorIndex { get; set; }
}
