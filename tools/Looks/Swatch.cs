using Brenko.Engine;
using Composer.Art;

namespace Looks;

/// <summary>The colours of a menu in slanted stripes, the ground widest.</summary>
internal static class Swatch
{
    /// <summary>Places in the palette: the ground, what is selected, its text, then good news and warmth.</summary>
    private static readonly (int Color, float Until)[] Stripes = [(0, 0.34f), (7, 0.42f), (3, 0.7f), (2, 0.76f), (4, 0.88f), (5, 9f)];

    public static void Paint(string path, int size, Color[] palette)
    {
        var pixels = new byte[size * size * 3];
        for (var i = 0; i < size * size; i++)
        {
            var across = (i % size * 0.8f + i / size * 0.35f) / size;
            var color = (Color32)palette[Array.Find(Stripes, stripe => across < stripe.Until).Color];
            (pixels[i * 3], pixels[i * 3 + 1], pixels[i * 3 + 2]) = (color.r, color.g, color.b);
        }
        PngFile.Write(path, size, size, pixels);
    }
}
