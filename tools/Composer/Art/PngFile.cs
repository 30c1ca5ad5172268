using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Composer.Art;

/// <summary>Writes pictures as PNG, three bytes a pixel.</summary>
public static class PngFile
{
    public static void Write(string path, int size, byte[] pixels)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = File.Create(path);
        file.Write([0x89, .. "PNG\r\n\x1a\n"u8]);
        var head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, size);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), size);
        (head[8], head[9]) = (8, 2);
        WriteChunk(file, "IHDR", head);
        WriteChunk(file, "IDAT", Compress(size, pixels));
        WriteChunk(file, "IEND", []);
    }

    private static byte[] Compress(int size, byte[] pixels)
    {
        using var packed = new MemoryStream();
        using (var zlib = new ZLibStream(packed, CompressionLevel.SmallestSize))
        {
            var row = new byte[size * 3 + 1];
            for (var y = 0; y < size; y++)
            {
                // Each byte as its difference from the one above it, which repeats more.
                row[0] = 2;
                for (var x = 0; x < size * 3; x++)
                    row[x + 1] = (byte)(pixels[y * size * 3 + x] - (y > 0 ? pixels[(y - 1) * size * 3 + x] : 0));
                zlib.Write(row);
            }
        }
        return packed.ToArray();
    }

    private static void WriteChunk(Stream file, string kind, byte[] data)
    {
        var number = new byte[4];
        byte[] content = [.. Encoding.ASCII.GetBytes(kind), .. data];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(content);
        BinaryPrimitives.WriteUInt32BigEndian(number, Checksum(content));
        file.Write(number);
    }

    private static uint Checksum(ReadOnlySpan<byte> data)
    {
        var sum = ~0u;
        foreach (var b in data)
        {
            sum ^= b;
            for (var bit = 0; bit < 8; bit++)
                sum = (sum & 1) != 0 ? sum >> 1 ^ 0xEDB88320 : sum >> 1;
        }
        return ~sum;
    }
}
