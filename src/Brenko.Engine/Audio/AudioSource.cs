namespace Brenko.Engine;

/// <summary>Plays a clip, flat and in stereo: a place in the scene makes no difference.</summary>
public sealed class AudioSource : Behaviour
{
    [Stored] private AudioClip? _clip;
    [Stored] private AudioMixerGroup? _outputGroup;
    [Stored] private float _volume = 1f;
    [Stored] private float _pitch = 1f;
    [Stored] private bool _loop;
    [Stored] private bool _playOnAwake;

    private int _samplePosition;
    private AudioVoice? _voice;
    private int _turn;

    public AudioClip? Clip
    {
        get => _clip;
        set => _clip = value;
    }

    /// <summary>Takes effect with the next play.</summary>
    public AudioMixerGroup? OutputGroup
    {
        get => _outputGroup;
        set => _outputGroup = value;
    }

    /// <summary>Starts as soon as it is enabled.</summary>
    public bool PlayOnAwake
    {
        get => _playOnAwake;
        set => _playOnAwake = value;
    }

    public float Volume
    {
        get => _volume;
        set
        {
            _volume = value;
            if (Playing is { } voice) voice.Volume = value;
        }
    }

    /// <summary>Speed and height together; 1 is as recorded.</summary>
    public float Pitch
    {
        get => _pitch;
        set
        {
            _pitch = value;
            if (Playing is { } voice) voice.Pitch = value;
        }
    }

    public bool Loop
    {
        get => _loop;
        set
        {
            _loop = value;
            if (Playing is { } voice) voice.Loops = value;
        }
    }

    /// <summary>The frame that sounds; set, the one at which the next play starts.</summary>
    public int SamplePosition
    {
        get => Playing?.Position ?? _samplePosition;
        set => _samplePosition = value;
    }

    /// <summary>From the call to play until the clip has ended or was stopped.</summary>
    public bool IsPlaying => Playing != null;

    private AudioVoice? Playing => _voice is { IsFree: false } voice && voice.Turn == _turn ? voice : null;

    public void Play() => PlayScheduled(0.0);

    /// <summary>Starts exactly at a time of <see cref="AudioOutput.Clock"/>; at once when that has passed.</summary>
    public void PlayScheduled(double time)
    {
        Stop();
        if (!IsActiveAndEnabled || _clip.Alive() is not { } clip) return;
        if (AudioOutput.FindFreeVoice() is not { } voice)
        {
            Log.Warning($"'{clip.Name}' is not heard: too many sounds play at once.");
            return;
        }
        (voice.Volume, voice.Pitch, voice.Loops) = (_volume, _pitch, _loop);
        voice.Start(clip, _samplePosition, _outputGroup.Alive(), (long)(time * AudioOutput.SampleRate));
        (_voice, _turn) = (voice, voice.Turn);
        _samplePosition = 0;
    }

    /// <summary>Ends what plays at a time of <see cref="AudioOutput.Clock"/>, unless its clip ends before.</summary>
    public void StopScheduled(double time) => Playing?.StopAt((long)(time * AudioOutput.SampleRate));

    public void Stop()
    {
        Playing?.Stop();
        _voice = null;
    }

    protected internal override void OnEnable()
    {
        if (_playOnAwake) Play();
    }

    protected internal override void OnDisable() => Stop();
}
