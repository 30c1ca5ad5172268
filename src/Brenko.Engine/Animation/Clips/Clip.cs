namespace Brenko.Engine;

/// <summary>
/// Curves that write values of an object and of what lies below it. A clip belongs to a template's code, not to one
/// object: it names its targets by path ("Wheel/Rim", "" for the object itself), and all copies share it.
/// </summary>
public sealed class Clip : EngineObject
{
    private readonly List<ClipTrack> _tracks = [];
    private readonly List<ClipEvent> _events = [];

    public Clip(string name = "", bool loop = false)
    {
        Name = name;
        Loop = loop;
    }

    /// <summary>Seconds: up to the last key or event, unless something longer is set.</summary>
    public float Length { get; set; }

    public bool Loop { get; set; }

    /// <summary>In order of time.</summary>
    public IReadOnlyList<ClipEvent> Events => _events;

    internal IReadOnlyList<ClipTrack> Tracks => _tracks;

    /// <summary>Writes a number of a component on the object itself.</summary>
    /// <param name="get">With it the value can fade and return to what it was before.</param>
    public Clip Curve<T>(Action<T, float> set, Curve curve, Func<T, float>? get = null) where T : class =>
        Curve("", set, curve, get);

    /// <summary>Writes a number of a component on the object at that path.</summary>
    public Clip Curve<T>(string path, Action<T, float> set, Curve curve, Func<T, float>? get = null) where T : class =>
        Curve(path, new NumberChannel<T>(set, get), curve);

    /// <summary>Writes one of the <see cref="Channels"/>, with a curve for each of its numbers.</summary>
    public Clip Curve(Channel channel, params Curve[] curves) => Curve("", channel, curves);

    public Clip Curve(string path, Channel channel, params Curve[] curves) => Add(new ClipTrack(path, channel, curves));

    /// <summary>Writes a colour, from the gradient's start to its end in so many seconds.</summary>
    public Clip Colors(string path, Channel channel, Gradient gradient, float seconds) =>
        Add(new ClipTrack(path, channel, [], gradient, seconds));

    /// <summary>Calls a component of the object itself when the time passes.</summary>
    public Clip Event<T>(float time, Action<T> call) where T : class
    {
        var place = _events.FindIndex(e => e.Time > time);
        _events.Insert(place < 0 ? _events.Count : place, new ClipEvent(time, root =>
        {
            if (root.Get<T>() is { } target) call(target);
        }));
        Length = Math.Max(Length, time);
        return this;
    }

    /// <summary>Makes the calls after the first time, up to and with the second.</summary>
    public void SendEvents(SceneObject root, float after, float upTo)
    {
        foreach (var e in _events)
            if (e.Time > after && e.Time <= upTo) e.Send(root);
    }

    /// <summary>Makes the calls between two running times, over the clip's end where it repeats.</summary>
    internal void Pass(SceneObject root, float from, float to)
    {
        if (_events.Count == 0 || !(to > from)) return;
        // A clip that starts makes the calls of time 0 too.
        if (from <= 0f) from = -1f;
        if (!Loop || to < Length)
        {
            SendEvents(root, from, to);
            return;
        }
        float start = from < 0f ? from : WrapTime(from), end = WrapTime(to);
        if (start <= end) SendEvents(root, start, end);
        else
        {
            SendEvents(root, start, Length);
            SendEvents(root, -1f, end);
        }
    }

    /// <summary>The place in the clip that a running time stands for.</summary>
    public float WrapTime(float time, ClipWrap wrap = ClipWrap.Default)
    {
        if (!(Length > 0f)) return 0f;
        if (wrap == ClipWrap.Default) wrap = Loop ? ClipWrap.Loop : ClipWrap.Hold;
        return wrap switch
        {
            ClipWrap.Loop => Numbers.Wrap(time, Length),
            ClipWrap.PingPong => Length - MathF.Abs(Numbers.Wrap(time, 2f * Length) - Length),
            _ => Numbers.Clamp(time, 0f, Length),
        };
    }

    private Clip Add(ClipTrack track)
    {
        _tracks.Add(track);
        Length = Math.Max(Length, track.Length);
        return this;
    }
}
