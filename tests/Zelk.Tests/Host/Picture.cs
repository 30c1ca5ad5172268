using System.IO.Compression;
using Composer.Art;

namespace Zelk.Tests;

/// <summary>What the window shows, to be asked about and kept for a person to look at.</summary>
internal sealed class Picture
{
    private readonly Color32[] _pixels;

    public Picture() : this(Window.ReadPicture(), Window.Width, Window.Height) { }

    /// <summary>What was drawn beside the window, such as the view of an eye in a headset.</summary>
    public Picture(RenderTexture drawn) : this(drawn.ReadPixels(), drawn.Width, drawn.Height) { }

    private Picture(Color32[] pixels, int width, int height) => (_pixels, Width, Height) = (pixels, width, height);

    public int Width { get; }

    public int Height { get; }

    /// <summary>From the lower left corner.</summary>
    public Color32 this[int x, int y] => _pixels[y * Width + x];

    /// <summary>The share of pixels in a part of the picture that are brighter than black.</summary>
    public float LitIn(int x, int y, int width, int height)
    {
        var lit = 0;
        for (var row = y; row < y + height; row++)
            for (var column = x; column < x + width; column++)
                if (this[column, row] is var p && p.r + p.g + p.b > 60) lit++;
        return (float)lit / (width * height);
    }

    /// <summary>Saves what the window shows for a person to look at, where PICTURES asks for it: no test judges it.</summary>
    public static void Keep(string name)
    {
        if (Environment.GetEnvironmentVariable("PICTURES") != null) new Picture().Save(name);
    }

    /// <summary>Writes it as "pictures/name.png" beside the tests.</summary>
    public Picture Save(string name)
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "pictures");
        var pixels = new byte[Width * Height * 3];
        var next = 0;
        for (var y = Height - 1; y >= 0; y--)
            for (var x = 0; x < Width; x++, next += 3)
                (pixels[next], pixels[next + 1], pixels[next + 2]) = (this[x, y].r, this[x, y].g, this[x, y].b);
        PngFile.Write(Path.Combine(folder, name + ".png"), Width, Height, pixels, CompressionLevel.Fastest);
        return this;
    }
}
