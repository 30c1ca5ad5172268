namespace Brenko.Engine;

/// <summary>
/// A short sound, kept whole in memory at the output's rate, in 16 bits a sample. One that comes from a file is decoded when
/// somebody first asks for it.
/// </summary>
public sealed class AudioClip : EngineObject
{
    private static readonly List<AudioClip> Undecoded = [];

    private readonly Lazy<Stored> _audio;

    static AudioClip() => StaticState.OnReset(Undecoded.Clear);

    public AudioClip(string name, PcmAudio audio)
    {
        Name = name;
        _audio = new Lazy<Stored>(Store(audio));
    }

    internal AudioClip(ContentFile file) => _audio = new Lazy<Stored>(() => Store(Decode(file)));

    public int Frames => Channels == 0 ? 0 : Samples.Length / Channels;

    public int Channels => _audio.Value.Channels;

    public int Frequency => AudioOutput.SampleRate;

    public float Length => Frames / (float)Frequency;

    /// <summary>
    /// All samples, the channels of each frame together. They stay as they are. The audio thread asks only for those that
    /// somebody else has asked for before.
    /// </summary>
    public short[] Samples => _audio.Value.Samples;

    /// <summary>What a sample of 1 stands for.</summary>
    public float Unit => _audio.Value.Unit;

    public bool IsDecoded => _audio.IsValueCreated;

    /// <summary>Decodes a clip ahead of its use, but not before the program has shown its first picture.</summary>
    public void DecodeSoon()
    {
        if (IsDecoded) return;
        if (Undecoded.Count == 0) FrameLoop.Add(FramePhase.Draw, DecodeAll);
        Undecoded.Add(this);
    }

    private static void DecodeAll()
    {
        if (Clock.RenderedFrame == 0) return;
        FrameLoop.Remove(FramePhase.Draw, DecodeAll);
        Jobs.Schedule(new DecodeJob { Clips = [.. Undecoded] });
        Undecoded.Clear();
    }

    private static Stored Store(PcmAudio audio)
    {
        var sound = audio.Resample(AudioOutput.SampleRate).Samples;
        var loudest = 1f;
        foreach (var sample in sound) loudest = Math.Max(loudest, Math.Abs(sample));
        var samples = new short[sound.Length];
        for (var i = 0; i < samples.Length; i++) samples[i] = (short)MathF.Round(sound[i] / loudest * short.MaxValue);
        return new Stored(samples, audio.Channels, loudest / short.MaxValue);
    }

    private static PcmAudio Decode(ContentFile file)
    {
        try
        {
            using var decoder = AudioDecoder.Open(file.ReadBytes());
            return PcmAudio.ReadAll(decoder);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Error($"The sound {file.Path} stays silent: {e.Message}");
            return PcmAudio.Empty;
        }
    }

    private sealed record Stored(short[] Samples, int Channels, float Unit);

    /// <summary>One after the other: the other threads have a menu to load.</summary>
    private struct DecodeJob : IJob
    {
        public AudioClip[] Clips;

        public readonly void Run()
        {
            foreach (var clip in Clips) _ = clip.Samples;
        }
    }
}
