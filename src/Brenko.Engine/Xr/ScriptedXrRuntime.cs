namespace Brenko.Engine;

/// <summary>
/// Behaves like a headset without being one: it plays a table of poses and presses. Like a real one it measures from where
/// the head was at the start until the floor is wanted, hears hands only while the game has its focus, and loses them.
/// </summary>
public sealed class ScriptedXrRuntime : IXrRuntime
{
    /// <summary>Somebody in a corner of the room who looks another way than it does, as people do when they put it on.</summary>
    public static readonly XrMoment Standing = StandAt(new Vector3(0.9f, 0f, -0.6f), turn: 130f);

    private const float HalfEyeDistance = 0.032f;
    private const int FramesWithoutFocus = 2;

    private string[] _held = [];
    private Pose _headAtStart = new(Vector3.Zero, Quaternion.Identity);
    private double _startedAt;
    private int _framesToStart, _framesRunning;

    public ScriptedXrRuntime()
    {
        LeftHand = new HandController(HandSide.Left) { SendPulse = (strength, seconds) => Pulses.Add((HandSide.Left, strength, seconds)) };
        RightHand = new HandController(HandSide.Right) { SendPulse = (strength, seconds) => Pulses.Add((HandSide.Right, strength, seconds)) };
    }

    public string Name => "Scripted";

    public XrState State { get; private set; }

    public bool HasFocus => State == XrState.Running && !ShowsOwnMenu && _framesRunning > FramesWithoutFocus;

    public bool LacksGraphics { get; set; }

    public XrOrigin Origin { get; private set; }

    public XrOrigin WantedOrigin { get; set; }

    public float PictureScale { get; set; } = 1f;

    public Headset Headset { get; } = new();

    public HandController LeftHand { get; }

    public HandController RightHand { get; }

    public event Action? ViewReset;

    /// <summary>On the floor of the room, in order of time. After the last one everything stays as it is.</summary>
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

    /// <summary>False while it lies on a table.</summary>
    public bool IsWorn { get; set; } = true;

    /// <summary>The player has opened the menu of the headset, and sees the game behind it.</summary>
    public bool ShowsOwnMenu { get; set; }

    /// <summary>Hands that it does not see now.</summary>
    public HashSet<HandSide> LostHands { get; } = [];

    /// <summary>What happens while it waits for the next picture.</summary>
    public Action? Waiting { get; set; }

    public Int2 PictureSize { get; set; } = new(512, 512);

    /// <summary>What the hands have felt.</summary>
    public List<(HandSide Hand, float Strength, float Seconds)> Pulses { get; } = [];

    /// <summary>What the player sees.</summary>
    public RenderTexture? LeftPicture { get; private set; }

    public RenderTexture? RightPicture { get; private set; }

    /// <summary>Seconds since the headset began to run, as the table counts them.</summary>
    public double Time => Clock.RealNow - _startedAt;

    public int ShownFrames { get; private set; }

    /// <summary>Upright, with both hands before them.</summary>
    public static XrMoment StandAt(Vector3 place, float turn)
    {
        var rotation = Rotation.Euler(0f, turn, 0f);
        return new XrMoment(0.0, Put(0f, 1.7f, 0f), Put(-0.2f, 1.2f, 0.3f), Put(0.2f, 1.2f, 0.3f));

        Pose Put(float x, float y, float z) => new(place + Vector3.Transform(new Vector3(x, y, z), rotation), rotation);
    }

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
        if (State == XrState.Starting) TryToRun();
        else State = IsWorn ? XrState.Running : XrState.Resting;
        if (State != XrState.Running)
        {
            Headset.IsTracked.Release();
            LetGo();
            return;
        }
        Waiting?.Invoke();
        Origin = WantedOrigin;
        _framesRunning++;
        Play(Time);
    }

    public bool TryGetEyes(out XrEye left, out XrEye right)
    {
        var head = Measure(FindPoses(Time).Head);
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

    private void TryToRun()
    {
        if (--_framesToStart > 0) return;
        State = CanStart ? XrState.Running : XrState.Off;
        (_startedAt, _framesRunning) = (Clock.RealNow, 0);
        var head = Moments[0].Head;
        _headAtStart = new Pose(head.position, Rotation.Look(Vector3.Transform(Vector3.UnitZ, head.rotation) with { Y = 0f }));
    }

    /// <summary>From the floor into what it measures by now.</summary>
    private Pose Measure(in Pose pose)
    {
        if (Origin == XrOrigin.Floor) return pose;
        var back = Quaternion.Conjugate(_headAtStart.rotation);
        return new Pose(Vector3.Transform(pose.position - _headAtStart.position, back), back * pose.rotation);
    }

    private void Play(double time)
    {
        var (head, left, right) = FindPoses(time);
        Headset.Report(Measure(head));
        LeftHand.Report(Measure(left), HasFocus && !LostHands.Contains(HandSide.Left));
        RightHand.Report(Measure(right), HasFocus && !LostHands.Contains(HandSide.Right));
        if (HasFocus) Hold(Moments[FindMoment(time)].Held);
        else LetGo();
    }

    private void Hold(string[] held)
    {
        if (held == _held) return;
        // Other buttons belong to whoever presses them by hand.
        foreach (var button in _held) Find(button).Release();
        foreach (var button in held) Find(button).Press();
        _held = held;
    }

    private void LetGo()
    {
        LeftHand.LetGo();
        RightHand.LetGo();
        _held = [];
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
