namespace Brenko.Engine;

/// <summary>
/// Tracks that a <see cref="TimelinePlayer"/> runs through. What they show depends on the time alone, so that it can
/// be set to any time, forwards and backwards. All copies of a template share it.
/// </summary>
public sealed class Timeline : EngineObject
{
    private readonly List<TimelineTrack> _tracks = [];
    private double _length;

    public Timeline(string name = "") => Name = name;

    /// <summary>Seconds: up to the end of the longest track, unless something else is set.</summary>
    public double Duration
    {
        get
        {
            if (_length > 0.0) return _length;
            var end = 0.0;
            foreach (var track in _tracks) end = Math.Max(end, track.End);
            return end;
        }
        set => _length = value;
    }

    /// <summary>Later tracks write over what earlier ones have written.</summary>
    public IReadOnlyList<TimelineTrack> Tracks => _tracks;

    public TimelineTrack? Find(string track) => _tracks.Find(t => t.Name == track);

    public T Add<T>(T track) where T : TimelineTrack
    {
        _tracks.Add(track);
        return track;
    }

    /// <summary>Adds a track of clips for the object at that path below the player; "" is the player's own.</summary>
    public ClipTimelineTrack Clips(string? path = "", string name = "") => Add(new ClipTimelineTrack(path, name));

    /// <summary>Adds a track that shows an object at times and hides it otherwise.</summary>
    public ActivationTimelineTrack Activation(string? path, string name = "") => Add(new ActivationTimelineTrack(path, name));

    /// <summary>Adds a track that gives signals to a <see cref="SignalReceiver"/>.</summary>
    public SignalTimelineTrack Signals(string? path = "", string name = "") => Add(new SignalTimelineTrack(path, name));

    /// <summary>Adds a track that drives timelines and animators by its own time.</summary>
    public ControlTimelineTrack Control(string? path, string name = "") => Add(new ControlTimelineTrack(path, name));
}
