/*
 * Converts between Ogg Vorbis files and stereo buffers. Write puts the three header packets into
 * the stream first, then feeds the encoder block by block; after each block, Drain moves finished
 * packets into the stream and Flush writes the pages they fill to the file.
 */
using Brenko.Engine;
using OggVorbisEncoder;

namespace Composer;

/// <summary>Sound as Ogg Vorbis.</summary>
public static class OggFile
{
    public static StereoBuffer Read(string path)
    {
        using var file = AudioDecoder.Open(File.ReadAllBytes(path));
        var samples = PcmAudio.ReadAll(file).Samples;
        // Samples are taken as alternating left and right, so the file must have two channels.
        var sound = new StereoBuffer(samples.Length / 2);
        for (var i = 0; i < sound.Length; i++)
            (sound.Left[i], sound.Right[i]) = (samples[2 * i], samples[2 * i + 1]);
        return sound;
    }

    public static void Write(string path, StereoBuffer sound, float quality, uint serial)
    {
        using var file = File.Create(path);
        var info = VorbisInfo.InitVariableBitRate(2, StereoBuffer.Rate, quality);
        var stream = new OggStream((int)serial);
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        // Forced out even though the page isn't full, because Vorbis audio has to begin on a fresh
        // page.
        Flush(stream, file, true);

        var state = ProcessingState.Create(info);
        const int Block = 1024;
        var channels = new[] { new float[Block], new float[Block] };
        // The encoder loses its first block: without a silent one before it, the music would start 21 ms too early.
        state.WriteData(channels, Block, 0);
        for (var at = 0; at < sound.Length; at += Block)
        {
            // The last block may be shorter; the count keeps the encoder from reading what the
            // previous block left behind it in the arrays.
            var count = Min(Block, sound.Length - at);
            Array.Copy(sound.Left, at, channels[0], 0, count);
            Array.Copy(sound.Right, at, channels[1], 0, count);
            state.WriteData(channels, count, 0);
            Drain(state, stream, file);
        }
        // Has to come before the last Drain, which then collects what the encoder still held back.
        state.WriteEndOfStream();
        Drain(state, stream, file);
        Flush(stream, file, true);
    }

    private static void Drain(ProcessingState state, OggStream stream, Stream file)
    {
        while (!stream.Finished && state.PacketOut(out var packet))
        {
            stream.PacketIn(packet);
            Flush(stream, file, false);
        }
    }

    private static void Flush(OggStream stream, Stream file, bool force)
    {
        // Without force, only pages that are full enough come out, and the rest waits for more
        // packets.
        while (stream.PageOut(out var page, force))
        {
            file.Write(page.Header, 0, page.Header.Length);
            file.Write(page.Body, 0, page.Body.Length);
        }
    }
}
