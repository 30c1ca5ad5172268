namespace Brenko.Engine;

/// <summary>Finds the decoder for a file by its first bytes.</summary>
public static class AudioDecoder
{
    /// <param name="file">The decoder's from now on: it changes what is in it.</param>
    /// <exception cref="InvalidDataException">The file is damaged, empty or of another kind.</exception>
    public static IAudioDecoder Open(byte[] file) =>
        file.AsSpan().StartsWith("OggS"u8) ? new VorbisDecoder(file) : new Mp3Decoder(file);
}
