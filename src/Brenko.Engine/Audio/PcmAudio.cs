namespace Brenko.Engine;

/// <summary>Decoded sound: plain data that any thread may make. The channels of each frame lie together.</summary>
public sealed record PcmAudio(float[] Samples, int Channels, int SampleRate)
{
    // Half an hour of stereo: what is longer is streamed, and what claims to be longer is damaged.
    private const long MostSamples = 48_000L * 2 * 60 * 30;

    public static readonly PcmAudio Empty = new([], 0, 0);

    public int Frames => Channels == 0 ? 0 : Samples.Length / Channels;

    public static PcmAudio ReadAll(IAudioDecoder decoder)
    {
        var samples = decoder.Frames * decoder.Channels;
        if (samples > MostSamples) throw new InvalidDataException("The sound is too long to be kept in memory.");
        var all = new float[samples];
        var read = decoder.Read(all) * decoder.Channels;
        return new PcmAudio(read == samples ? all : all[..read], decoder.Channels, decoder.SampleRate);
    }

    /// <summary>The same sound at another rate; itself when it has that rate already.</summary>
    public PcmAudio Resample(int sampleRate)
    {
        if (SampleRate == sampleRate || Frames == 0) return this with { SampleRate = sampleRate };
        return new PcmAudio(Resampler.Convert(Samples, Channels, SampleRate, sampleRate), Channels, sampleRate);
    }
}
