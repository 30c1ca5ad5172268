using StbImageSharp;

namespace Brenko.Engine;

/// <summary>A decoded picture: plain data that any thread may make. Its rows run from the bottom.</summary>
public sealed class PictureData
{
    /// <summary>Enough for any screen. Who hands on a photograph from a camera does not think of memory.</summary>
    public const int LongestUsefulSide = 2048;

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
            throw new FormatException($"The picture is damaged: {e.Message.Replace("\0", "")}", e);
        }
    }

    /// <summary>No side longer than this; each side is shrunk by itself.</summary>
    public PictureData Shrink(int longestSide)
    {
        var (width, height) = (Math.Min(Width, longestSide), Math.Min(Height, longestSide));
        if (width == Width && height == Height) return this;
        var pixels = new byte[width * height * 4];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
                Average(x * Width / width, (x + 1) * Width / width, y * Height / height, (y + 1) * Height / height,
                    pixels.AsSpan((y * width + x) * 4, 4));
        return new PictureData(width, height, pixels);
    }

    private void Average(int left, int right, int bottom, int top, Span<byte> into)
    {
        Span<int> sums = stackalloc int[4];
        for (var y = bottom; y < top; y++)
            for (var at = (y * Width + left) * 4; at < (y * Width + right) * 4; at++) sums[at & 3] += Pixels[at];
        var count = (right - left) * (top - bottom);
        for (var i = 0; i < 4; i++) into[i] = (byte)((sums[i] + count / 2) / count);
    }

    private static byte[] FromBottom(byte[] pixels, int rowLength)
    {
        var turned = new byte[pixels.Length];
        for (var row = 0; row < pixels.Length; row += rowLength)
            pixels.AsSpan(row, rowLength).CopyTo(turned.AsSpan(pixels.Length - row - rowLength));
        return turned;
    }
}
