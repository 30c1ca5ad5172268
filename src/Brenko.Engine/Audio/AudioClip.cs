namespace Brenko.Engine;

/// <summary>
/// A short sound, kept whole in memory at the output's rate. One that comes from a file is decoded when somebody first asks
/// for it.
/// </summary>
public sealed class AudioClip : EngineObject
{
    private static readonly List<AudioClip> Undecoded = [];

    private readonly Lazy<PcmAudio> _audio;

    static AudioClip() => StaticState.OnReset(Undecoded.Clear);

    public AudioClip(string name, PcmAudio audio)
    {
        Name = name;
        _audio = new Lazy<PcmAudio>(audio.Resample(AudioOutput.SampleRate));
    }

    internal AudioClip(ContentFile file) => _audio = new Lazy<PcmAudio>(() => Decode(file));

    public int Frames => _audio.Value.Frames;

    public int Channels => _audio.Value.Channels;

    public int Frequency => _audio.Value.SampleRate;

    public float Length => Frames / (float)Frequency;

    /// <summary>
    /// All samples, the channels of each frame together. They stay as they are. The audio thread asks only for those that
    /// somebody else has asked for before.
    /// </summary>
    public float[] Samples => _audio.Value.Samples;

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

    private static PcmAudio Decode(ContentFile file)
    {
        try
        {
            using var decoder = AudioDecoder.Open(file.ReadBytes());
            return PcmAudio.ReadAll(decoder).Resample(AudioOutput.SampleRate);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Error($"The sound {file.Path} stays silent: {e.Message}");
            return PcmAudio.Empty;
        }
    }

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
