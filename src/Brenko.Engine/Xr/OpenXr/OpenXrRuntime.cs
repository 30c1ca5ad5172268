namespace Brenko.Engine;

/// <summary>The headset that the player has set up, whoever made it: all of them speak the OpenXR standard.</summary>
/// <param name="findNegotiation">
/// Finds the function with which every conversation begins. It may load libraries, and runs beside the game.
/// </param>
public sealed class OpenXrRuntime : IXrRuntime
{
    private readonly Func<nint> _findNegotiation;
    private Task<OpenXrInstance?>? _opening;
    private OpenXrInstance? _instance;
    private OpenXrSession? _session;

    public OpenXrRuntime(Func<nint> findNegotiation)
    {
        _findNegotiation = findNegotiation;
        LeftHand = MakeHand(HandSide.Left);
        RightHand = MakeHand(HandSide.Right);
    }

    public string Name => "OpenXR";

    public XrState State { get; private set; }

    public bool HasFocus => State == XrState.Running && _session is { HasFocus: true };

    public bool LacksGraphics { get; private set; }

    public XrOrigin Origin => _session?.Origin ?? XrOrigin.Device;

    public XrOrigin WantedOrigin { get; set; }

    public float PictureScale { get; set; } = 1f;

    public Headset Headset { get; } = new();

    public HandController LeftHand { get; }

    public HandController RightHand { get; }

    public event Action? ViewReset;

    /// <summary>Only looks for the file that names it: nothing of the headset is started.</summary>
    /// <returns>None on a computer without one.</returns>
    public static OpenXrRuntime? Find() =>
        OpenXrManifest.FindFile() is { } file ? new OpenXrRuntime(() => OpenXrManifest.Load(file)) : null;

    public void Start()
    {
        if (State != XrState.Off) return;
        (State, LacksGraphics) = (XrState.Starting, false);
        // Programs of the headset may take many seconds, or for ever: the game goes on.
        _opening = Task.Run(Open);
    }

    public void Stop()
    {
        // A conversation that comes too late is ended by whoever finds it.
        _opening?.ContinueWith(static late => late.Result?.Close(), TaskScheduler.Default);
        _opening = null;
        Try(() => _session?.Close());
        Try(() => _instance?.Close());
        (_session, _instance, State) = (null, null, XrState.Off);
    }

    public void BeginFrame()
    {
        if (_session is null && !TryBegin()) return;
        try
        {
            Step(_session!);
        }
        catch (OpenXrException e)
        {
            Tell(e);
            Stop();
        }
    }

    public bool TryGetEyes(out XrEye left, out XrEye right)
    {
        (left, right) = (default, default);
        if (_session is not { IsRunning: true } session) return false;
        try
        {
            return session.TryGetEyes(PictureScale, out left, out right);
        }
        catch (OpenXrException e)
        {
            Tell(e);
            Stop();
            return false;
        }
    }

    public void Show(RenderTexture left, RenderTexture right)
    {
        try
        {
            _session?.Show(left, right);
        }
        catch (OpenXrException e)
        {
            Tell(e);
            Stop();
        }
    }

    private OpenXrInstance? Open()
    {
        try
        {
            return new OpenXrInstance(_findNegotiation());
        }
        catch (Exception e)
        {
            // Whatever is wrong with its files or its programs, the game can do without.
            Tell(e);
            return null;
        }
    }

    /// <returns>Whether there is a session now.</returns>
    private bool TryBegin()
    {
        if (_opening is not { IsCompleted: true } opening) return false;
        _opening = null;
        _instance = opening.Result;
        if (_instance is not null && Window.CanDraw && Try(() => _session = new OpenXrSession(_instance, LeftHand, RightHand))) return true;
        Stop();
        return false;
    }

    private void Step(OpenXrSession session)
    {
        session.HandleEvents();
        if (session.HasEnded)
        {
            Stop();
            return;
        }
        State = session is { IsRunning: true, IsUnseen: false } ? XrState.Running : session.HasRun ? XrState.Resting : XrState.Starting;
        session.Origin = WantedOrigin;
        if (session.IsRunning && session.BeginFrame(Headset)) ViewReset?.Invoke();
        if (State == XrState.Running) return;
        Headset.IsTracked.Release();
        LeftHand.LetGo();
        RightHand.LetGo();
    }

    private HandController MakeHand(HandSide side) => new(side)
    {
        SendPulse = (strength, seconds) =>
        {
            if (_session is { IsRunning: true } session) session.Hands.Pulse(side, strength, seconds);
        },
    };

    private bool Try(Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (OpenXrException e)
        {
            Tell(e);
            return false;
        }
    }

    private void Tell(Exception e)
    {
        LacksGraphics |= e is OpenXrException { IsAboutGraphics: true };
        Log.Warning($"The headset is left alone: {e.Message}");
    }
}
