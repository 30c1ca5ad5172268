namespace Brenko.Engine;

/// <summary>A short sound, kept whole in memory at the output's rate.</summary>
public sealed class AudioClip : EngineObject
{
    private readonly PcmAudio _audio;

    public AudioClip(string name, PcmAudio audio)
    {
        Name = name;
        _audio = audio.Resample(AudioOutput.SampleRate);
    }

    public int Frames => _audio.Frames;

    public int Channels => _audio.Channels;

    public int Frequency => _audio.SampleRate;

    public float Length => Frames / (float)Frequency;

    /// <summary>All samples, the channels of each frame together. They stay as they are.</summary>
    public float[] Samples => _audio.Samples;
}
