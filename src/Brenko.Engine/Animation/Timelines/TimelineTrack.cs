namespace Brenko.Engine;

/// <summary>One strand of a timeline. What it drives lies below the player, unless the player binds something else.</summary>
public abstract class TimelineTrack : EngineObject
{
    private readonly List<TimelineTrack> _children = [];

    private protected TimelineTrack(string? path, string name) => (Path, Name) = (path, name == "" ? path ?? "" : name);

    /// <summary>From the player's object to the driven one; none for what only a binding says.</summary>
    public string? Path { get; }

    /// <summary>Says nothing, like its children. Counts once the player's graph is rebuilt.</summary>
    public bool Muted { get; set; }

    /// <summary>They drive the same object and write over what this track has written.</summary>
    public IReadOnlyList<TimelineTrack> Children => _children;

    internal abstract double OwnEnd { get; }

    internal double End
    {
        get
        {
            var end = OwnEnd;
            foreach (var child in _children) end = Math.Max(end, child.End);
            return end;
        }
    }

    public T AddChild<T>(T track) where T : TimelineTrack
    {
        _children.Add(track);
        return track;
    }

    internal abstract TrackRun Bind(SceneObject target);
}
