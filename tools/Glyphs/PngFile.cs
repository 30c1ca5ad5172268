/*
 * Writes PNG files with eight bits per channel. Both public methods choose a colour type and go
 * through the private Write, which puts down the signature and then the header, the packed rows
 * and the end mark, in the order the format asks for.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Glyphs;

internal static class PngFile
{
    /// <summary>Writes white pixels of the given alpha, row by row from the top.</summary>
    public static void Write(string path, int width, int height, byte[] alpha)
    {
        var greyAndAlpha = new byte[alpha.Length * 2];
        for (var i = 0; i < alpha.Length; i++) (greyAndAlpha[i * 2], greyAndAlpha[i * 2 + 1]) = (255, alpha[i]);
        Write(path, width, height, greyAndAlpha, colorType: 4);
    }

    /// <summary>Writes red, green and blue, row by row from the top.</summary>
    public static void WriteColors(string path, int width, int height, byte[] pixels) => Write(path, width, height, pixels, colorType: 2);

    /// <summary>
    /// An existing file is replaced. The last three bytes of the header stay zero: the standard
    /// packing and filtering, and no interlacing.
    /// </summary>
    private static void Write(string path, int width, int height, byte[] pixels, byte colorType)
    {
        using var file = File.Create(path);
        file.Write([137, 80, 78, 71, 13, 10, 26, 10]);
        var head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, width);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), height);
        (head[8], head[9]) = (8, colorType);
        WriteChunk(file, "IHDR"u8, head);
        WriteChunk(file, "IDAT"u8, Pack(height, pixels));
        WriteChunk(file, "IEND"u8, []);
    }

    private static byte[] Pack(int height, byte[] pixels)
    {
        using var bytes = new MemoryStream();
        // The packing stream has to be closed before ToArray, because only then are its last bytes
        // written.
        using (var packed = new ZLibStream(bytes, CompressionLevel.SmallestSize))
            for (var y = 0; y < height; y++)
            {
                // Each row begins with the number of its filter; 0 means that the bytes follow
                // unchanged.
                packed.WriteByte(0);
                packed.Write(pixels, pixels.Length / height * y, pixels.Length / height);
            }
        return bytes.ToArray();
    }

    /// <summary>
    /// The length counts the data alone, while the checksum covers the type as well.
    /// </summary>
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

    /// <summary>
    /// The CRC-32 of the PNG format, worked out bit by bit without a table.
    /// </summary>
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
