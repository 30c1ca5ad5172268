namespace Brenko.Engine;

/// <summary>Plays single clips on its object, or shows them at a time that somebody else keeps.</summary>
public sealed class ClipPlayer : Behaviour
{
    [Stored] private List<Clip> _clips = [];

    private readonly Dictionary<Clip, ClipMixer> _mixers = [];
    private Clip? _playing;
    private HookList.Entry? _entry;

    /// <summary>What can be played by name; the first one is played when none is named.</summary>
    public List<Clip> Clips => _clips;

    [field: Stored] public bool PlayOnEnable { get; set; }

    [field: Stored] public bool UnscaledTime { get; set; }

    [field: Stored] public float Speed { get; set; } = 1f;

    /// <summary>Raised when a clip that does not repeat has reached its end.</summary>
    [field: Stored] public event Action<ClipPlayer>? Stopped;

    public bool IsPlaying => _playing is not null;

    /// <summary>Running seconds of the clip that plays.</summary>
    public float Time { get; set; }

    public Clip? Find(string name) => _clips.Find(c => c.Name == name);

    public void Play(string? name = null) => Play(name is null ? _clips.Count > 0 ? _clips[0] : null : Find(name));

    public void Play(Clip? clip) => (_playing, Time) = (clip, 0f);

    public void Stop() => _playing = null;

    /// <summary>Writes the clip's values as they are at this time, now. Calls are not made.</summary>
    public void Sample(Clip clip, float time, ClipWrap wrap = ClipWrap.Default)
    {
        if (!_mixers.TryGetValue(clip, out var mixer))
        {
            var values = new ClipValues();
            values.PlacesOf(clip);
            _mixers[clip] = mixer = new ClipMixer(SceneObject, values);
        }
        mixer.Add(clip, clip.WrapTime(time, wrap), 1f);
        mixer.EndLayer(1f);
        mixer.Write();
        AnimationStep.TellWritten();
    }

    internal void Step()
    {
        if (_playing is not { } clip) return;
        var before = Time;
        Time += (UnscaledTime ? Clock.UnscaledDelta : Clock.Delta) * Speed;
        Sample(clip, Time);
        clip.Pass(SceneObject, before, Time);
        if (clip.Loop || Time < clip.Length || _playing != clip) return;
        _playing = null;
        Stopped?.Invoke(this);
    }

    protected internal override void OnEnable()
    {
        _entry = AnimationStep.Clips.Add(this);
        if (PlayOnEnable) Play();
    }

    protected internal override void OnDisable() => _entry?.Remove();
}
