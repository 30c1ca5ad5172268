/*
 * Checks that decoding is exact in position and robust against bad input. A complete pass through
 * PcmAudio.ReadAll is the measure for reads after a seek, and formulas of known tones are the
 * measure for timing and resampling. Load provides the files, partly encoded on the spot and
 * partly from embedded resources.
 */
namespace Zelk.Tests.Audio;

public sealed class AudioDecoderTests
{
    /// <summary>
    /// Room for 3000 frames of two channels. It is shared and overwritten by each read, so a result
    /// must be compared before the next read.
    /// </summary>
    private static readonly float[] Buffer = new float[6000];

    [Theory]
    [InlineData("stereo.ogg")]
    [InlineData("mono.ogg")]
    [InlineData("chirp.mp3")]
    public void Every_frame_is_the_same_however_it_is_reached(string name)
    {
        var file = Load(name);
        using var decoder = AudioDecoder.Open(file);
        var whole = PcmAudio.ReadAll(decoder);
        Assert.Equal(decoder.Frames, whole.Frames);

        // The fixed seed gives the same frames in each run, so a failure can be repeated.
        var random = new Random(1);
        var frames = Enumerable.Range(0, 60).Select(_ => random.Next(whole.Frames));
        // The edges come first: the last frame, the jump back to the start, and the position just
        // past the end, where nothing is left to read. The random frames then jump both ways.
        foreach (var frame in (int[])[whole.Frames - 1, 0, 1, 100, 5000, whole.Frames - 1, whole.Frames, .. frames])
        {
            decoder.Seek(frame);
            var wanted = Math.Min(3000, whole.Frames - frame);
            Assert.Equal(wanted, decoder.Read(Buffer.AsSpan(0, 3000 * decoder.Channels)));
            Assert.Equal(
                whole.Samples.AsSpan(frame * decoder.Channels, wanted * decoder.Channels),
                Buffer.AsSpan(0, wanted * decoder.Channels));
        }
    }

    [Fact]
    public void Sound_starts_where_it_started_before_it_was_encoded()
    {
        using var decoder = AudioDecoder.Open(Load("chirp.mp3"));
        var sound = PcmAudio.ReadAll(decoder);
        Assert.Equal((44_100, 1, 44_100), (sound.SampleRate, sound.Channels, sound.Frames));
        // The tone rises from 200 to 1100 Hz within a second. Near its end a shift by one sample
        // already changes the value by about 0.07, more than the tolerance. Both ends are left
        // out, where lossy coding is least exact.
        for (var i = 1000; i < 43_000; i++)
        {
            var t = i / 44_100.0;
            Assert.Equal(0.488 * Math.Sin(2 * Math.PI * (200 * t + 450 * t * t)), sound.Samples[i], 0.05);
        }
    }

    [Fact]
    public void Damage_costs_only_the_damaged_part()
    {
        foreach (var name in (string[])["stereo.ogg", "chirp.mp3"])
        {
            var file = Load(name);
            // Each decoder gets a copy, because the array is changed in place on the next line
            // while this one is still to be read.
            using var whole = AudioDecoder.Open([.. file]);
            for (var i = file.Length / 2; i < file.Length / 2 + 400; i++) file[i] ^= 0x5A;
            using var damaged = AudioDecoder.Open([.. file]);
            Assert.InRange(damaged.Frames, whole.Frames * 9 / 10, whole.Frames);
            // The beginning lies well before the damaged bytes in the middle and must come out
            // sample for sample the same.
            Assert.Equal(PcmAudio.ReadAll(whole).Samples[..8000], PcmAudio.ReadAll(damaged).Samples[..8000]);

            // The first third ends before the damaged bytes, so only the missing rest matters. The
            // range is wide because bytes are not spread evenly over time.
            using var cut = AudioDecoder.Open(file[..(file.Length / 3)]);
            Assert.InRange(PcmAudio.ReadAll(cut).Frames, whole.Frames / 5, whole.Frames / 2);
        }
    }

    [Fact]
    public void What_is_no_sound_is_refused()
    {
        var ogg = Load("mono.ogg");
        // Nothing at all, a bare signature, headers without sound, zeros, and a tag that breaks
        // off: each must end in the same exception.
        foreach (var file in (byte[][])[[], "OggS"u8.ToArray(), ogg[..200], new byte[5000], [.. "ID3"u8, 1, 2, 3, 4]])
            Assert.Throws<InvalidDataException>(() => AudioDecoder.Open(file));
    }

    [Fact]
    public void Another_rate_keeps_the_tone()
    {
        // Two rates are raised and one is lowered. The 5000 Hz tone lies below half of each rate,
        // so it can survive the change; the ends are skipped, as the filter lacks neighbours
        // there.
        foreach (var rate in (int[])[22_050, 44_100, 96_000])
        {
            var sound = TestSignals.Make(0.5, 1, rate, static (t, _) => TestSignals.Sine(t, 5000)).Resample(48_000);
            Assert.Equal(24_000, sound.Frames);
            for (var i = 1000; i < 23_000; i++)
                Assert.Equal(TestSignals.Sine(i / 48_000.0, 5000), sound.Samples[i], 0.001f);
        }
    }

    internal static byte[] Load(string name)
    {
        if (name == "stereo.ogg") return TestSignals.ToOgg(TestSignals.Tones(4));
        if (name == "mono.ogg") return TestSignals.ToOgg(TestSignals.Tones(3, 1, 44_100));
        using var resource = typeof(AudioDecoderTests).Assembly.GetManifestResourceStream(name)!;
        var bytes = new byte[resource.Length];
        // Fills the whole array or throws, where a plain Read might return fewer bytes.
        resource.ReadExactly(bytes);
        return bytes;
    }
}
