using System.Buffers.Binary;
using System.IO.Compression;

namespace Glyphs;

internal static class PngFile
{
    /// <summary>Writes white pixels of the given alpha, row by row from the top.</summary>
    public static void Write(string path, int width, int height, byte[] alpha)
    {
        using var file = File.Create(path);
        file.Write([137, 80, 78, 71, 13, 10, 26, 10]);
        var head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, width);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), height);
        (head[8], head[9]) = (8, 4); // eight bits of grey, eight of alpha
        WriteChunk(file, "IHDR"u8, head);
        WriteChunk(file, "IDAT"u8, Pack(width, height, alpha));
        WriteChunk(file, "IEND"u8, []);
    }

    private static byte[] Pack(int width, int height, byte[] alpha)
    {
        using var bytes = new MemoryStream();
        using (var packed = new ZLibStream(bytes, CompressionLevel.SmallestSize))
        {
            var row = new byte[1 + width * 2];
            for (var y = 0; y < height; y++)
            {
                for (var x = 0; x < width; x++) (row[1 + x * 2], row[2 + x * 2]) = (255, alpha[y * width + x]);
                packed.Write(row);
            }
        }
        return bytes.ToArray();
    }

    private static void WriteChunk(Stream file, ReadOnlySpan<byte> type, byte[] data)
    {
        byte[] chunk = [.. type, .. data];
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
