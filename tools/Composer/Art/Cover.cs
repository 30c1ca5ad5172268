/*
 * Turns a paint function into a square picture file by averaging nine points a pixel, with rows
 * worked on in parallel, so the function must bear being called from several threads at once.
 */
using System.Numerics;

namespace Composer.Art;

/// <summary>Paints album covers.</summary>
public static class Cover
{
    private const int Size = 512;

    /// <summary>Points a pixel, each way.</summary>
    private const int Fine = 3;

    public static void Write(string path, Func<Vector2, Vector3> paint)
    {
        var pixels = new byte[Size * Size * 3];
        Parallel.For(0, Size, y =>
        {
            for (var x = 0; x < Size; x++)
            {
                var sum = Vector3.Zero;
                for (var i = 0; i < Fine * Fine; i++)
                {
                    // Takes the middle of each ninth of a pixel. The first point of pixel 0 gives
                    // x = 0.333 / 512 - 1, about -0.999, and y is flipped because rows run
                    // downwards.
                    var at = new Vector2(x + (i % Fine + 0.5f) / Fine, y + (i / Fine + 0.5f) / Fine) * 2 / Size;
                    sum += Vector3.Clamp(paint(new Vector2(at.X - 1, 1 - at.Y)), Vector3.Zero, Vector3.One);
                }
                // A little grain keeps soft skies free of bands.
                var grain = (Brush.Random(x, y) - 0.5f) * 0.012f;
                // The root undoes the squaring in Brush.Hex, after the average was taken.
                var color = Vector3.SquareRoot(sum / (Fine * Fine)) + new Vector3(grain);
                color = Vector3.Clamp(color, Vector3.Zero, Vector3.One) * 255;
                var at3 = (y * Size + x) * 3;
                (pixels[at3], pixels[at3 + 1], pixels[at3 + 2]) =
                    ((byte)Round(color.X), (byte)Round(color.Y), (byte)Round(color.Z));
            }
        });
        PngFile.Write(path, Size, Size, pixels);
    }
}
