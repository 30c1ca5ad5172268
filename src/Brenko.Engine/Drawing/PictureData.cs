using StbImageSharp;

namespace Brenko.Engine;

/// <summary>A decoded picture: plain data that any thread may make. Its rows run from the bottom.</summary>
public sealed class PictureData
{
    /// <summary>What every graphics card can hold.</summary>
    private const int LargestSide = 8192;

    private PictureData(int width, int height, byte[] pixels) => (Width, Height, Pixels) = (width, height, pixels);

    public int Width { get; }

    public int Height { get; }

    /// <summary>Red, green, blue and alpha of each pixel.</summary>
    public byte[] Pixels { get; }

    /// <summary>Reads a PNG or JPEG file, which may come from anywhere.</summary>
    /// <exception cref="FormatException">It is neither, is damaged, or is far too large.</exception>
    public static PictureData Decode(byte[] file)
    {
        try
        {
            // The head first: a file of a few bytes can ask for gigabytes.
            if (ImageInfo.FromStream(new MemoryStream(file)) is not { } info) throw new FormatException("This is no picture.");
            if (info.Width > LargestSide || info.Height > LargestSide)
                throw new FormatException($"A picture of {info.Width} x {info.Height} pixels is too large.");
            var image = ImageResult.FromMemory(file, ColorComponents.RedGreenBlueAlpha);
            return new PictureData(image.Width, image.Height, FromBottom(image.Data, image.Width * 4));
        }
        catch (Exception e) when (e is not (FormatException or OutOfMemoryException))
        {
            throw new FormatException($"The picture is damaged: {e.Message}", e);
        }
    }

    private static byte[] FromBottom(byte[] pixels, int rowLength)
    {
        var turned = new byte[pixels.Length];
        for (var row = 0; row < pixels.Length; row += rowLength)
            pixels.AsSpan(row, rowLength).CopyTo(turned.AsSpan(pixels.Length - row - rowLength));
        return turned;
    }
}
