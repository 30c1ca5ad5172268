namespace Brenko.Engine;

/// <summary>Behaves like a headset without being one: it plays a table of poses and presses.</summary>
public sealed class ScriptedXrRuntime : IXrRuntime
{
    /// <summary>Somebody who stands upright, with both hands before them.</summary>
    public static readonly XrMoment Standing = new(0.0,
        new Pose(new Vector3(0f, 1.7f, 0f), Quaternion.Identity),
        new Pose(new Vector3(-0.2f, 1.2f, 0.3f), Quaternion.Identity),
        new Pose(new Vector3(0.2f, 1.2f, 0.3f), Quaternion.Identity));

    private const float HalfEyeDistance = 0.032f;

    private string[] _held = [];
    private double _startedAt;
    private int _framesToStart;

    public ScriptedXrRuntime()
    {
        LeftHand = new HandController(HandSide.Left) { SendPulse = (strength, seconds) => Pulses.Add((HandSide.Left, strength, seconds)) };
        RightHand = new HandController(HandSide.Right) { SendPulse = (strength, seconds) => Pulses.Add((HandSide.Right, strength, seconds)) };
    }

    public string Name => "Scripted";

    public XrState State { get; private set; }

    public XrOrigin Origin { get; private set; }

    public XrOrigin WantedOrigin { get; set; }

    public float PictureScale { get; set; } = 1f;

    public Headset Headset { get; } = new();

    public HandController LeftHand { get; }

    public HandController RightHand { get; }

    public event Action? ViewReset;

    /// <summary>In order of time. After the last one everything stays as it is.</summary>
    public List<XrMoment> Moments { get; } = [Standing];

    /// <summary>Forgets the table: this is how it stays.</summary>
    public XrMoment Now
    {
        set
        {
            Moments.Clear();
            Moments.Add(value);
        }
    }

    /// <summary>How long it takes to start, in frames.</summary>
    public int StartFrames { get; set; } = 3;

    /// <summary>False for a headset that is switched off: its start ends in nothing.</summary>
    public bool CanStart { get; set; } = true;

    public Int2 PictureSize { get; set; } = new(512, 512);

    /// <summary>What the hands have felt.</summary>
    public List<(HandSide Hand, float Strength, float Seconds)> Pulses { get; } = [];

    /// <summary>What the player sees.</summary>
    public RenderTexture? LeftPicture { get; private set; }

    public RenderTexture? RightPicture { get; private set; }

    /// <summary>Seconds since the headset began to run, as the table counts them.</summary>
    public double Time => Clock.UnscaledNow - _startedAt;

    public int ShownFrames { get; private set; }

    public void Start()
    {
        if (State != XrState.Off) return;
        State = XrState.Starting;
        _framesToStart = StartFrames;
    }

    public void Stop() => State = XrState.Off;

    /// <summary>The cable is pulled out.</summary>
    public void Lose() => State = XrState.Off;

    public void ResetView() => ViewReset?.Invoke();

    public void BeginFrame()
    {
        Origin = WantedOrigin;
        if (State == XrState.Starting && --_framesToStart <= 0)
        {
            State = CanStart ? XrState.Running : XrState.Off;
            _startedAt = Clock.UnscaledNow;
        }
        if (State == XrState.Running) Play(Time);
    }

    public bool TryGetEyes(out XrEye left, out XrEye right)
    {
        var (head, _, _) = FindPoses(Time);
        var size = new Int2((int)(PictureSize.x * PictureScale), (int)(PictureSize.y * PictureScale));
        left = See(-1f);
        right = See(1f);
        return State == XrState.Running;

        XrEye See(float side) => new(
            new Pose(head.position + Vector3.Transform(new Vector3(HalfEyeDistance * side, 0f, 0f), head.rotation), head.rotation),
            side < 0f ? Rect.MinMax(-1.1f, -1f, 0.9f, 1f) : Rect.MinMax(-0.9f, -1f, 1.1f, 1f), size);
    }

    public void Show(RenderTexture left, RenderTexture right)
    {
        (LeftPicture, RightPicture) = (left, right);
        ShownFrames++;
    }

    private void Play(double time)
    {
        var (head, left, right) = FindPoses(time);
        Headset.Report(head);
        LeftHand.Report(left);
        RightHand.Report(right);
        var held = Moments[FindMoment(time)].Held;
        if (held == _held) return;
        // Other buttons belong to whoever presses them by hand.
        foreach (var button in _held) Find(button).Release();
        foreach (var button in held) Find(button).Press();
        _held = held;
    }

    /// <param name="path">With the hand, as in "RightHand/trigger".</param>
    private ButtonControl Find(string path)
    {
        var hand = path.StartsWith(LeftHand.Name, StringComparison.Ordinal) ? LeftHand : RightHand;
        return (ButtonControl)hand.Find(path[hand.Name.Length..])!;
    }

    private (Pose Head, Pose Left, Pose Right) FindPoses(double time)
    {
        var index = FindMoment(time);
        var from = Moments[index];
        var to = Moments[Math.Min(index + 1, Moments.Count - 1)];
        var length = to.Time - from.Time;
        var t = length > 0.0 ? Numbers.Clamp01((float)((time - from.Time) / length)) : 0f;
        return (Between(from.Head, to.Head, t), Between(from.LeftHand, to.LeftHand, t), Between(from.RightHand, to.RightHand, t));
    }

    private int FindMoment(double time)
    {
        var index = 0;
        while (index + 1 < Moments.Count && Moments[index + 1].Time <= time) index++;
        return index;
    }

    private static Pose Between(in Pose from, in Pose to, float t) =>
        new(Vector3.Lerp(from.position, to.position, t), Rotation.Slerp(from.rotation, to.rotation, t));
}
