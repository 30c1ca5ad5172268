namespace Zelk.Tests;

/// <summary>
/// The engine without a window: a clock that stands until the test moves it, a data folder of its own, and fresh static
/// state. An error that was logged and not expected fails the test when the host is disposed.
/// </summary>
public sealed class TestHost : IDisposable
{
    private readonly List<string> _errors = [];
    private readonly Action<double> _moveClock;
    private double _now = 100.0, _frameStart;
    private bool _expectsErrors;

    /// <param name="graphics">Opens a window that no screen shows, with a real context current on this thread.</param>
    public TestHost(bool graphics = false)
    {
        _moveClock = passed => _now = _frameStart + passed;
        StaticState.ResetAll();
        Log.Written += Collect;
        Clock.Use(() => _now += SecondsPerLook);
        MainThread.Claim();
        Paths.Data = Directory.CreateTempSubdirectory("zelk-test-").FullName;
        if (graphics) Window.OpenOffscreen(new Int2(640, 360));
    }

    /// <summary>Errors logged since the start or the last <see cref="ExpectErrors"/>.</summary>
    public IReadOnlyList<string> Errors => _errors;

    public string DataFolder => Paths.Data;

    /// <summary>What is heard while frames are stepped.</summary>
    public OfflineSound Sound { get; } = new();

    /// <summary>Devices without hardware: what they are told counts from the next frame on.</summary>
    public Keyboard Keyboard => Plugged(InputDevices.Keyboard);
    public Mouse Mouse => Plugged(InputDevices.Mouse);
    public TouchScreen TouchScreen => Plugged(InputDevices.TouchScreen);

    /// <summary>
    /// Without a graphics card, drawing takes nearly all the time of a test. Off, a frame is drawn twice a second, after a
    /// wait, and when somebody reads what the window shows.
    /// </summary>
    public bool DrawsAll { get; set; } = true;

    /// <summary>
    /// Passes whenever somebody looks at the clock, as on a slow machine: what stops when its share of a frame is over does so.
    /// </summary>
    public double SecondsPerLook { get; set; }

    /// <summary>Runs whole frames, each so many seconds long.</summary>
    public void Step(int frames = 1, double seconds = 1.0 / 60.0)
    {
        for (var i = 0; i < frames; i++)
        {
            RenderPipeline.DrawsFrames = DrawsAll || Clock.Frame % 30 == 0 || (frames > 3 && i == frames - 1);
            _frameStart = _now;
            Sound.Advance(seconds, _moveClock);
            _now = _frameStart + seconds;
            FrameLoop.RunFrame();
        }
    }

    /// <summary>Something in the frame takes its time.</summary>
    public void Pass(double seconds) => _now += seconds;

    /// <summary>
    /// Steps until the condition holds. Fails when it does not within so many frames; where none are said, other threads may
    /// have a part in it, and get their time after many frames.
    /// </summary>
    public void StepUntil(Func<bool> condition, int? atMost = null, double seconds = 1.0 / 60.0)
    {
        for (var i = 0; i < (atMost ?? 600) && !condition(); i++) Step(1, seconds);
        if (atMost is null) StepWhileLoading(condition, seconds);
        else Assert.True(condition(), $"Not reached within {atMost} frames.");
    }

    /// <summary>
    /// Steps while other threads read or write files, however busy the machine is. Frames alone do not wait for them, and where
    /// frames take long, a minute alone is too short.
    /// </summary>
    /// <param name="tell">What there is instead.</param>
    public void StepWhileLoading(Func<bool> condition, double seconds = 1.0 / 60.0, Func<string>? tell = null)
    {
        var start = Environment.TickCount64;
        for (var i = 0; !condition() && (i < 6000 || Environment.TickCount64 - start < 60_000); i++)
        {
            Step(1, seconds);
            Thread.Sleep(1);
        }
        Assert.True(condition(), tell?.Invoke() ?? "Not reached within a minute.");
    }

    /// <summary>Says that errors belong to this test.</summary>
    public void ExpectErrors() => _expectsErrors = true;

    public void Dispose()
    {
        Log.Written -= Collect;
        var folder = Paths.Data;
        StaticState.ResetAll();
        SynchronizationContext.SetSynchronizationContext(null);
        Delete(folder);
        if (!_expectsErrors) Assert.Empty(_errors);
    }

    /// <summary>A save that was begun in the background may still come to its end.</summary>
    private static void Delete(string folder)
    {
        for (var attempt = 0; ; attempt++)
            try
            {
                Directory.Delete(folder, recursive: true);
                return;
            }
            catch (IOException) when (attempt < 50)
            {
                Thread.Sleep(10);
            }
    }

    private static T Plugged<T>(T? device) where T : InputDevice
    {
        if (device is null) InputDevices.Add(device = (T)Activator.CreateInstance(typeof(T), typeof(T).Name)!);
        return device;
    }

    private void Collect(LogLevel level, string text)
    {
        if (level == LogLevel.Error) lock (_errors) _errors.Add(text);
    }
}
