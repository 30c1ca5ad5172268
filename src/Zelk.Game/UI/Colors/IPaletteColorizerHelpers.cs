/*
 * Turns a colorizer's palette and index into the number that vertices carry, and sets one index on
 * a whole branch of objects. A missing colorizer gives place 0, while a colorizer without a
 * palette uses the default one. Setting indexes goes through the interface's setter, so each
 * implementation can refresh itself.
 */
namespace Zelk.UI;

public static class IPaletteColorizerHelpers
{
    /// <summary>What goes into the colour of every vertex, see <see cref="ColorPaletteExtensions"/>.</summary>
    public static int GetGlobalPalettePixelPos(this IPaletteColorizer? colorizer) =>
        colorizer?.Palette.GetGlobalPaletteCoords(colorizer.ColorIndex) ?? 0;

    /// <summary>Of the object itself too.</summary>
    public static void SetPaletteIndexOnAllChildren(this Transform? transform, int colorIndex)
    {
        using var colorizers = ListPool<IPaletteColorizer>.GetBorrowBlock();
        foreach (var child in transform.AllChildrenTransformsRecursive())
        {
            child!.SceneObject.GetAll(colorizers.List);
            foreach (var colorizer in colorizers.List)
                colorizer.ColorIndex = colorIndex;
        }
    }

    public static bool ShouldScreenGrab(this IPaletteColorizer? colorizer) => false;
}
