/*
 * Builds a PNG from the signature and three chunks: the header, the packed pixels and the end
 * mark. Write fixes that order, Compress prepares the rows, and WriteChunk frames each block with
 * its length and a Checksum.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Composer.Art;

/// <summary>Writes pictures as PNG.</summary>
public static class PngFile
{
    /// <param name="pixels">Row by row from the top, a byte each for red, green and blue, or for grey and alpha.</param>
    public static void Write(string path, int width, int height, byte[] pixels, CompressionLevel level = CompressionLevel.SmallestSize)
    {
        const byte colors = 2, greyAndAlpha = 4;
        // The row length decides the format: 300 bytes for a width of 100 means colours, and any
        // other length is written as grey and alpha. A height of 0 throws here, before the file is
        // created.
        var rowLength = pixels.Length / height;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = File.Create(path);
        // The first byte stands apart because u8 would encode it as two bytes.
        file.Write([0x89, .. "PNG\r\n\x1a\n"u8]);
        var head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, width);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), height);
        (head[8], head[9]) = (8, rowLength == width * 3 ? colors : greyAndAlpha);
        WriteChunk(file, "IHDR", head);
        WriteChunk(file, "IDAT", Compress(rowLength, pixels, level));
        WriteChunk(file, "IEND", []);
    }

    private static byte[] Compress(int rowLength, byte[] pixels, CompressionLevel level)
    {
        using var packed = new MemoryStream();
        // This stream must be closed before ToArray, since closing writes the last of the packed
        // data.
        using (var zlib = new ZLibStream(packed, level))
        {
            var row = new byte[rowLength + 1];
            for (var start = 0; start < pixels.Length; start += rowLength)
            {
                // Each byte as its difference from the one above it, which repeats more.
                row[0] = 2;
                // The cast wraps round: 10 under 250 is stored as 16, and 250 + 16 gives 10 again
                // in a byte. The first row counts as having 0 above it.
                for (var i = 0; i < rowLength; i++)
                    row[i + 1] = (byte)(pixels[start + i] - (start > 0 ? pixels[start + i - rowLength] : 0));
                zlib.Write(row);
            }
        }
        return packed.ToArray();
    }

    private static void WriteChunk(Stream file, string kind, byte[] data)
    {
        var number = new byte[4];
        byte[] content = [.. Encoding.ASCII.GetBytes(kind), .. data];
        // The length counts the data alone, while the checksum covers the kind as well.
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(content);
        BinaryPrimitives.WriteUInt32BigEndian(number, Checksum(content));
        file.Write(number);
    }

    /// <summary>
    /// CRC-32 taken bit by bit, lowest bit first, starting from all ones and inverted at the end,
    /// as PNG readers expect.
    /// </summary>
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
