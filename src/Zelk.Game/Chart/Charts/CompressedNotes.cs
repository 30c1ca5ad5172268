using System.Buffers;
using System.Buffers.Binary;
using System.Buffers.Text;
using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Text;

namespace Zelk.Chart;

/// <summary>
/// Notes as one text: Base64 of a header and a Brotli stream of eight-byte records. The text may come from anywhere, so
/// nothing is allocated on its word.
/// </summary>
internal static class CompressedNotes
{
    private const int HeaderSize = 32;
    private const int Version = 1;
    private const uint MagicNumber = 0x4B4C455A; // "ZELK"

    private const int Quality = 2;
    private const int Window = 16;

    /// <summary>A million notes. What claims to be longer is no chart.</summary>
    private const int LongestContent = 8 << 20;

    private const int FirstBufferSize = 16 << 10;

    public static string Write(List<Note> notes)
    {
        var records = new Note.BinaryFormat[notes.Count];
        for (var i = 0; i < records.Length; i++) records[i] = new Note.BinaryFormat(notes[i]);
        var content = MemoryMarshal.AsBytes(records.AsSpan());

        var blob = new byte[HeaderSize + BrotliEncoder.GetMaxCompressedLength(content.Length)];
        if (!BrotliEncoder.TryCompress(content, blob.AsSpan(HeaderSize), out var compressedByteCount, Quality, Window))
            throw new InvalidOperationException($"{notes.Count} notes could not be compressed.");

        BinaryPrimitives.WriteUInt32LittleEndian(blob, MagicNumber);
        BinaryPrimitives.WriteInt32LittleEndian(blob.AsSpan(4), Version);
        BinaryPrimitives.WriteInt32LittleEndian(blob.AsSpan(8), compressedByteCount);
        BinaryPrimitives.WriteInt32LittleEndian(blob.AsSpan(12), content.Length);
        return Convert.ToBase64String(blob, 0, HeaderSize + compressedByteCount);
    }

    /// <summary>The records of a text; null for one that is damaged. Of the header only the length of the content counts.</summary>
    public static Note.BinaryFormat[]? Read(string text)
    {
        var blob = ArrayPool<byte>.Shared.Rent(Base64.GetMaxDecodedFromUtf8Length(text.Length) + 3);
        try
        {
            // A stream that ends before the damage is whole, so what follows it does not matter.
            Base64.DecodeFromUtf8(Encoding.UTF8.GetBytes(text), blob, out _, out var byteCount);
            if (byteCount < HeaderSize) return null;
            var contentLength = BinaryPrimitives.ReadInt32LittleEndian(blob.AsSpan(12));
            if (contentLength is < 0 or > LongestContent) return null;
            // The decoder asks for more room than none, even for nothing.
            if (contentLength == 0) return [];
            return Decompress(blob.AsSpan(HeaderSize, byteCount - HeaderSize), contentLength);
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(blob);
        }
    }

    private static Note.BinaryFormat[]? Decompress(ReadOnlySpan<byte> stream, int contentLength)
    {
        var decoder = new BrotliDecoder();
        var content = ArrayPool<byte>.Shared.Rent(Math.Min(contentLength, FirstBufferSize));
        var length = 0;
        try
        {
            while (true)
            {
                var room = Math.Min(content.Length, contentLength) - length;
                var status = decoder.Decompress(stream, content.AsSpan(length, room), out var read, out var written);
                stream = stream[read..];
                length += written;
                if (status == OperationStatus.Done) return ToRecords(content.AsSpan(0, length));
                if (status != OperationStatus.DestinationTooSmall || length == contentLength) return null;
                Grow(ref content, length);
            }
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(content);
            decoder.Dispose();
        }
    }

    private static void Grow(ref byte[] content, int length)
    {
        var larger = ArrayPool<byte>.Shared.Rent(content.Length * 2);
        content.AsSpan(0, length).CopyTo(larger);
        ArrayPool<byte>.Shared.Return(content);
        content = larger;
    }

    private static Note.BinaryFormat[] ToRecords(ReadOnlySpan<byte> content) =>
        MemoryMarshal.Cast<byte, Note.BinaryFormat>(content[..(content.Length - content.Length % Note.BinaryFormat.ByteCount)])
            .ToArray();
}
