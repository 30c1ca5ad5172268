namespace Brenko.Engine;

/// <summary>
/// Runs a timeline over its object. Whoever sets <see cref="Time"/> and calls <see cref="Evaluate"/> gets exactly what
/// the timeline shows then, hidden or not, playing or not.
/// </summary>
public sealed class TimelinePlayer : Behaviour
{
    public enum Clocks { Unscaled, Scaled, Manual }

    public enum Ends
    {
        /// <summary>Stops there.</summary>
        Stop,

        /// <summary>Stays at the end, still playing.</summary>
        Hold,
        Loop,
    }

    private struct Binding
    {
        public TimelineTrack track;
        public EngineObject? target;
    }

    [Stored] private Timeline? _asset;
    [Stored] private List<Binding> _bindings = [];

    private readonly List<TrackRun> _tracks = [];
    private bool _isBuilt;
    private HookList.Entry? _entry;

    public Timeline? Asset
    {
        get => _asset;
        set
        {
            if (_asset == value) return;
            _asset = value;
            _isBuilt = false;
        }
    }

    /// <summary>Seconds. Setting it is a jump: what lies between gives no signals.</summary>
    public double Time { get; set; }

    public double Duration => _asset?.Duration ?? 0.0;

    public bool IsPlaying { get; private set; }

    [field: Stored] public bool PlayOnEnable { get; set; } = true;

    [field: Stored] public Clocks Clock { get; set; }

    [field: Stored] public Ends End { get; set; }

    [field: Stored] public float Speed { get; set; } = 1f;

    [field: Stored] public event Action<TimelinePlayer>? Played;

    [field: Stored] public event Action<TimelinePlayer>? Paused;

    /// <summary>Raised at the end, and by <see cref="Stop"/>.</summary>
    [field: Stored] public event Action<TimelinePlayer>? Stopped;

    /// <summary>Lets a track drive something else than what lies at its path; none takes that back.</summary>
    public void SetBinding(TimelineTrack track, EngineObject? target)
    {
        _bindings.RemoveAll(b => b.track == track);
        if (target is not null) _bindings.Add(new Binding { track = track, target = target });
        _isBuilt = false;
    }

    public EngineObject? GetBinding(TimelineTrack track) => _bindings.Find(b => b.track == track).target.Alive();

    /// <summary>Looks up all targets anew and takes note of which tracks are muted.</summary>
    public void RebuildGraph()
    {
        _isBuilt = true;
        _tracks.Clear();
        if (_asset is null) return;
        foreach (var track in _asset.Tracks) Build(track, null);
    }

    /// <summary>Goes on from the present time; after the end, from the start.</summary>
    public void Play()
    {
        if (IsPlaying) return;
        if (Time >= Duration) Time = 0.0;
        IsPlaying = true;
        Played?.Invoke(this);
    }

    public void Pause()
    {
        if (!IsPlaying) return;
        IsPlaying = false;
        Paused?.Invoke(this);
    }

    /// <summary>Ends playing and goes back to time 0, and leaves what was written as it is.</summary>
    public void Stop()
    {
        var wasPlaying = IsPlaying;
        (IsPlaying, Time) = (false, 0.0);
        if (wasPlaying) Stopped?.Invoke(this);
    }

    /// <summary>Writes everything as it is at the present time, now.</summary>
    public void Evaluate()
    {
        if (!_isBuilt) RebuildGraph();
        for (var i = 0; i < _tracks.Count; i++) _tracks[i].Evaluate(Time);
        AnimationStep.TellWritten();
    }

    internal void Show(double time)
    {
        Time = time;
        Evaluate();
    }

    internal void Step()
    {
        if (!IsPlaying || Clock == Clocks.Manual) return;
        var before = Time;
        var delta = (Clock == Clocks.Scaled ? Engine.Clock.Delta : Engine.Clock.UnscaledDelta) * (double)Speed;
        var (length, time) = (Duration, before + delta);
        var isOver = time >= length;
        if (isOver && End == Ends.Loop && length > 0.0) time %= length;
        else if (isOver) time = length;
        Time = time;
        Evaluate();
        Pass(before, time);
        if (!isOver || End != Ends.Stop || !IsPlaying) return;
        IsPlaying = false;
        Stopped?.Invoke(this);
    }

    protected internal override void OnEnable()
    {
        _entry = AnimationStep.Timelines.Add(this);
        if (PlayOnEnable) Play();
    }

    /// <summary>What is hidden does not go on. When it is shown again, it starts anew.</summary>
    protected internal override void OnDisable()
    {
        _entry?.Remove();
        if (IsPlaying) (IsPlaying, Time) = (false, 0.0);
    }

    private void Pass(double before, double time)
    {
        if (time < before)
        {
            Pass(before, Duration);
            before = 0.0;
        }
        if (before <= 0.0) before = -1.0;
        for (var i = 0; i < _tracks.Count; i++) _tracks[i].Pass(before, time);
    }

    private void Build(TimelineTrack track, SceneObject? parentTarget)
    {
        if (track.Muted) return;
        var bound = GetBinding(track);
        var target = (bound as Component)?.SceneObject ?? bound as SceneObject ?? parentTarget ?? Find(track);
        if (target is null) return;
        _tracks.Add(track.Bind(target));
        foreach (var child in track.Children) Build(child, target);
    }

    private SceneObject? Find(TimelineTrack track)
    {
        if (track.Path is null) return null;
        var found = SceneObject.Transform.FindPath(track.Path)?.SceneObject;
        if (found is null) Log.Warning($"{this} finds nothing at '{track.Path}' for {track}.");
        return found;
    }
}
