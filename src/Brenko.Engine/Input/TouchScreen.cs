using System.Runtime.InteropServices;

namespace Brenko.Engine;

/// <summary>
/// The fingers on the screen. One that is lifted stays in the list for the frame of its end, and every touch is seen to
/// begin before it is seen to end, however short it was.
/// </summary>
public sealed class TouchScreen(string name = "Touchscreen") : InputDevice(name)
{
    private const double SecondTapWithin = 0.3;
    private const float SecondTapNear = 40f;

    private readonly List<Touch> _touches = [];
    private readonly List<Report> _reports = [];
    private Touch _lastTap;

    private readonly record struct Report(int Id, TouchPhase Phase, Vector2 Position, float Pressure)
    {
        public readonly double? At = InputDevices.ReportedAt;
    }

    public IReadOnlyList<Touch> Touches => _touches;

    public void Begin(int id, Vector2 position, float pressure = 1f) =>
        _reports.Add(new Report(id, TouchPhase.Began, position, pressure));

    public void Move(int id, Vector2 position, float pressure = 1f) =>
        _reports.Add(new Report(id, TouchPhase.Moved, position, pressure));

    public void End(int id, Vector2 position) => _reports.Add(new Report(id, TouchPhase.Ended, position, 0f));

    public void Cancel(int id, Vector2 position) => _reports.Add(new Report(id, TouchPhase.Canceled, position, 0f));

    internal override void Freeze()
    {
        base.Freeze();
        _touches.RemoveAll(static t => t.phase is TouchPhase.Ended or TouchPhase.Canceled);
        foreach (ref var touch in CollectionsMarshal.AsSpan(_touches))
        {
            touch.phase = TouchPhase.Stationary;
            touch.delta = Vector2.Zero;
            touch.time = Clock.UnscaledNow;
        }
        var waiting = 0;
        for (var i = 0; i < _reports.Count; i++)
            if (IsWaiting(_reports[i].Id, waiting) || !Apply(_reports[i])) _reports[waiting++] = _reports[i];
        _reports.RemoveRange(waiting, _reports.Count - waiting);
    }

    /// <summary>An earlier report of this finger has to wait, so that this one does too.</summary>
    private bool IsWaiting(int id, int waiting)
    {
        for (var i = 0; i < waiting; i++)
            if (_reports[i].Id == id) return true;
        return false;
    }

    /// <summary>False when the report has to wait: the touch it ends, or follows, was not seen in a frame yet.</summary>
    private bool Apply(in Report report)
    {
        var touches = CollectionsMarshal.AsSpan(_touches);
        var index = IndexOf(report.Id);
        if (report.Phase == TouchPhase.Began)
        {
            if (index >= 0) return false;
            Add(report);
            return true;
        }
        if (index < 0) return true;
        ref var touch = ref touches[index];
        var isEnd = report.Phase is TouchPhase.Ended or TouchPhase.Canceled;
        if (isEnd && touch.phase == TouchPhase.Began) return false;
        touch.delta += report.Position - touch.position;
        touch.position = report.Position;
        if (touch.phase != TouchPhase.Began) touch.phase = report.Phase;
        touch.time = report.At ?? Clock.UnscaledNow;
        if (isEnd) _lastTap = touch;
        else touch.pressure = report.Pressure;
        return true;
    }

    private void Add(in Report report)
    {
        var now = report.At ?? Clock.UnscaledNow;
        var isNext = now - _lastTap.time < SecondTapWithin &&
            Vector2.Distance(report.Position, _lastTap.position) < SecondTapNear;
        _touches.Add(new Touch
        {
            id = report.Id,
            phase = TouchPhase.Began,
            position = report.Position,
            startPosition = report.Position,
            startTime = now,
            time = now,
            tapCount = isNext ? _lastTap.tapCount + 1 : 1,
            pressure = report.Pressure,
        });
    }

    private int IndexOf(int id)
    {
        for (var i = 0; i < _touches.Count; i++)
            if (_touches[i].id == id) return i;
        return -1;
    }
}
