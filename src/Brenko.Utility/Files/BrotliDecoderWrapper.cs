using System.IO.Compression;

namespace Brenko.Utility;

public static class BrotliDecoderWrapper
{
    /// <returns>
    /// Whether the whole stream was sound and fitted. What was decoded until then stands in the destination.
    /// </returns>
    public static bool TryDecompress(ReadOnlySpan<byte> source, Span<byte> destination, out int bytesWritten) =>
        BrotliDecoder.TryDecompress(source, destination, out bytesWritten);
}
