/*
 * Makes test sounds from formulas and packs them into Ogg Vorbis in memory. Make asks a function
 * for each sample by its time and channel, Tones is a ready recipe for it, and ToOgg encodes the
 * outcome, with Write carrying finished packets and pages into the file.
 */
using OggVorbisEncoder;

namespace Zelk.Tests.Audio;

/// <summary>Sounds made of numbers, of which a test knows every sample.</summary>
public static class TestSignals
{
    public static float Sine(double seconds, double frequency) =>
        0.5f * (float)Math.Sin(2 * Math.PI * frequency * seconds);

    public static PcmAudio Make(double seconds, int channels, int sampleRate, Func<double, int, float> sampleAt)
    {
        // The frames are cut to a whole number before the channels come in, so no frame is left
        // incomplete.
        var samples = new float[(int)(seconds * sampleRate) * channels];
        // Channels alternate: in stereo, sample 5 is frame 2 on channel 1.
        for (var i = 0; i < samples.Length; i++) samples[i] = sampleAt(i / channels / (double)sampleRate, i % channels);
        return new PcmAudio(samples, channels, sampleRate);
    }

    /// <summary>Two tones per side, with a beat in them that makes every moment its own.</summary>
    public static PcmAudio Tones(double seconds, int channels = 2, int sampleRate = AudioOutput.SampleRate) =>
        Make(seconds, channels, sampleRate,
            static (t, channel) => Sine(t, 220 + 110 * channel) * 0.8f + Sine(t, 0.5 + t) * Sine(t, 1000));

    public static byte[] ToOgg(PcmAudio sound)
    {
        var file = new MemoryStream();
        var info = VorbisInfo.InitVariableBitRate(sound.Channels, sound.SampleRate, 0.5f);
        var stream = new OggStream(1);
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        var state = ProcessingState.Create(info);
        // The encoder loses its first block: that is a silent one.
        for (var at = -1024; at < sound.Frames; at += 1024)
        {
            // The last block may be short: 2,500 frames make a silent block and then blocks of
            // 1024, 1024 and 452.
            var count = Math.Min(1024, sound.Frames - at);
            var block = new float[sound.Channels][];
            for (var c = 0; c < block.Length; c++)
            {
                block[c] = new float[count];
                for (var i = 0; at >= 0 && i < count; i++) block[c][i] = sound.Samples[(at + i) * sound.Channels + c];
            }
            state.WriteData(block, count);
            Write(state, stream, file);
        }
        // The encoder holds sound back until it knows the end, so packets have to be fetched once
        // more.
        state.WriteEndOfStream();
        Write(state, stream, file);
        return file.ToArray();
    }

    private static void Write(ProcessingState state, OggStream stream, Stream file)
    {
        while (!stream.Finished && state.PacketOut(out var packet)) stream.PacketIn(packet);
        // Forcing puts out pages before they are full, so no packet waits in the stream.
        while (stream.PageOut(out var page, force: true))
        {
            file.Write(page.Header);
            file.Write(page.Body);
        }
    }
}
