using System.Buffers.Binary;
using System.IO.Compression;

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

    /// <summary>Writes it as "pictures/name.png" beside the tests.</summary>
    public Picture Save(string name)
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "pictures");
        Directory.CreateDirectory(folder);
        using var file = File.Create(Path.Combine(folder, name + ".png"));
        file.Write([137, 80, 78, 71, 13, 10, 26, 10]);
        var head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, Width);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), Height);
        (head[8], head[9]) = (8, 2);
        WriteChunk(file, "IHDR", head);
        WriteChunk(file, "IDAT", Compress());
        WriteChunk(file, "IEND", []);
        return this;
    }

    private byte[] Compress()
    {
        using var bytes = new MemoryStream();
        using (var packed = new ZLibStream(bytes, CompressionLevel.Fastest))
        {
            var row = new byte[1 + Width * 3];
            for (var y = Height - 1; y >= 0; y--)
            {
                for (var x = 0; x < Width; x++)
                    (row[1 + x * 3], row[2 + x * 3], row[3 + x * 3]) = (this[x, y].r, this[x, y].g, this[x, y].b);
                packed.Write(row);
            }
        }
        return bytes.ToArray();
    }

    private static void WriteChunk(Stream file, string type, byte[] data)
    {
        var chunk = new byte[4 + data.Length];
        System.Text.Encoding.ASCII.GetBytes(type, chunk);
        data.CopyTo(chunk, 4);
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(chunk);
        BinaryPrimitives.WriteUInt32BigEndian(number, Checksum(chunk));
        file.Write(number);
    }

    private static uint Checksum(ReadOnlySpan<byte> data)
    {
        var sum = uint.MaxValue;
        foreach (var b in data)
        {
            sum ^= b;
            for (var i = 0; i < 8; i++) sum = sum >> 1 ^ ((sum & 1) * 0xEDB88320);
        }
        return ~sum;
    }
}
