using System.Buffers.Text;
using System.IO.Compression;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Zelk.Gameplay;

/// <summary>
/// Records of a fixed size as text, with or without compression. One of zeros is the empty text, and text that cannot
/// be read is one of zeros.
/// </summary>
internal static class StoredRecord
{
    private const int BestQuality = 11;
    private const int Window = 22;

    public static string ToText<T>(in T record) where T : unmanaged
    {
        var bytes = BytesOf(in record);
        return bytes.ContainsAnyExcept((byte)0) ? Convert.ToBase64String(bytes) : "";
    }

    public static string ToCompressedText<T>(in T record) where T : unmanaged
    {
        var bytes = BytesOf(in record);
        if (!bytes.ContainsAnyExcept((byte)0)) return "";
        Span<byte> compressed = new byte[BrotliEncoder.GetMaxCompressedLength(bytes.Length)];
        return BrotliEncoder.TryCompress(bytes, compressed, out var length, BestQuality, Window)
            ? Convert.ToBase64String(compressed[..length])
            : "";
    }

    public static T Parse<T>(string? text) where T : unmanaged
    {
        T record = default;
        var bytes = Decode(text);
        bytes[..Math.Min(bytes.Length, Unsafe.SizeOf<T>())].CopyTo(MemoryMarshal.AsBytes(new Span<T>(ref record)));
        return record;
    }

    /// <summary>Records of older versions are shorter: what they lack stays 0.</summary>
    public static T ParseCompressed<T>(string? text) where T : unmanaged
    {
        T record = default;
        var bytes = Decode(text);
        if (bytes.Length > 0)
            BrotliDecoderWrapper.TryDecompress(bytes, MemoryMarshal.AsBytes(new Span<T>(ref record)), out _);
        return record;
    }

    private static ReadOnlySpan<byte> BytesOf<T>(in T record) where T : unmanaged =>
        MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in record));

    private static ReadOnlySpan<byte> Decode(string? text)
    {
        if (string.IsNullOrEmpty(text)) return default;
        var bytes = Encoding.UTF8.GetBytes(text);
        Base64.DecodeFromUtf8InPlace(bytes, out var length);
        return bytes.AsSpan(0, length);
    }
}
