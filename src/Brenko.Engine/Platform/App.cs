using System.Globalization;
using System.Runtime.InteropServices;

namespace Brenko.Engine;

/// <summary>The running program, from its start to its end.</summary>
public static class App
{
    private static bool _quitAsked, _quitForced;
    private static string? _failure;

    /// <summary>Heard from before the window opens: whoever sees it can ask for the end.</summary>
    private static PosixSignalRegistration[] _signals = [];

    static App() => StaticState.OnReset(static () =>
    {
        _quitAsked = _quitForced = false;
        _failure = null;
        QuitRequested = null;
        Quitting = null;
        FocusChanged = null;
        ArgumentsReceived = null;
        HasFocus = WindowHasFocus = true;
        TargetFrameRate = 0;
        Arguments = [];
        Version = BuiltVersion;
        PlayerCulture = CultureInfo.CurrentCulture;
    });

    /// <summary>Asked before the program ends by the player's wish; one false keeps it running.</summary>
    public static event Func<bool>? QuitRequested;

    /// <summary>The program ends: the last moment at which everything still works. Raised once.</summary>
    public static event Action? Quitting;

    public static event Action<bool>? FocusChanged;

    /// <summary>The program was started a second time: with what, as one line.</summary>
    public static event Action<string>? ArgumentsReceived;

    /// <summary>What the program was started with, without its own path.</summary>
    public static IReadOnlyList<string> Arguments { get; private set; } = [];

    /// <summary>Of the program, in three numbers.</summary>
    public static string Version { get; set; } = BuiltVersion;

    private static string BuiltVersion => typeof(App).Assembly.GetName().Version!.ToString(3);

    /// <summary>How the player writes dates and numbers. The program itself runs in the invariant culture.</summary>
    public static CultureInfo PlayerCulture { get; set; } = CultureInfo.CurrentCulture;

    /// <summary>The language of the player's system.</summary>
    public static CultureInfo SystemLanguage { get; } = CultureInfo.CurrentUICulture;

    /// <summary>What the player does goes to this program: by the window, or by the headset while they have one on.</summary>
    public static bool HasFocus { get; private set; } = true;

    /// <summary>Keys and clicks go to this program.</summary>
    public static bool WindowHasFocus { get; private set; } = true;

    /// <summary>Frames a second at most while the window does not wait for the screen; 0 for no limit.</summary>
    public static int TargetFrameRate { get; set; }

    /// <summary>Makes this the main thread and opens the window and the sound. Everything else comes after it.</summary>
    /// <returns>False when the program runs already: that run has come to the front, and this one has nothing to do.</returns>
    public static bool Start(string organisation, string name, string[] arguments)
    {
        PlayerCulture = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        MainThread.Claim();
        ContentStore.ReadFolders();
        Arguments = arguments;
        SdlSystem.ProgramName = name;
        Paths.Data = SdlSystem.DataFolder(organisation, name);
        if (!OnlyRun.Claim(Paths.Data, string.Join(' ', arguments.Select(static a => a.Contains(' ') ? $"\"{a}\"" : a))))
            return OnlyRun.OtherHasHeard ? false : throw new PlatformException($"{name} is running already.");
        // The last one: its terminal was closed.
        _signals = [.. new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP }
            .Select(static s => PosixSignalRegistration.Create(s, EndBySignal))];
        LogFile.Begin(Path.Combine(Paths.Data, "Logs"));
        // Before the window: a headset wants a context of another kind.
        Xr.Runtime = OpenXrRuntime.Find();
        Window.Open(name, new Int2(1280, 720));
        AudioOutput.Open();
        return true;
    }

    /// <summary>Runs frame after frame until the program is to end.</summary>
    /// <returns>The exit code: 0 for an end in order.</returns>
    public static int Run()
    {
        var pacer = new FramePacer();
        while (!MayEnd())
        {
            FrameLoop.RunFrame();
            Window.Driver.Present();
            pacer.Wait();
        }
        Shutdown();
        return _failure is null ? 0 : Fail(_failure);
    }

    /// <summary>Ends the program after this frame, unless somebody objects.</summary>
    public static void Quit() => _quitAsked = true;

    /// <summary>Ends the program after this frame, whoever objects. The player is told the first reason that was given.</summary>
    public static void QuitBecause(string failure)
    {
        _failure ??= failure;
        _quitForced = true;
    }

    /// <summary>Ends the program in order before this returns: the system waits for nothing else.</summary>
    internal static void EndNow()
    {
        Shutdown();
        Log.Info("Ended with the player's session.");
        Environment.Exit(0);
    }

    /// <summary>Tells the player why the program cannot run: in the log, and in a window where the system has one.</summary>
    /// <returns>The exit code.</returns>
    public static int Fail(string reason)
    {
        Log.Error(reason);
        // Nobody looks at them any longer: the system ends a program that only shows its message.
        foreach (var signal in _signals) signal.Dispose();
        Window.End();
        SdlSystem.ShowMessage(reason);
        return 1;
    }

    /// <summary>Said by the window, and by tests in its place.</summary>
    public static void ReportFocus(bool hasFocus)
    {
        WindowHasFocus = hasFocus;
        CheckFocus();
    }

    /// <summary>Who wears a headset does not care which window lies in front.</summary>
    internal static void CheckFocus()
    {
        var hasFocus = Xr.IsInUse ? Xr.Runtime!.HasFocus : WindowHasFocus;
        if (HasFocus != hasFocus) ChangeFocus(hasFocus);
    }

    private static void ChangeFocus(bool hasFocus)
    {
        HasFocus = hasFocus;
        FocusChanged?.Invoke(hasFocus);
        Scene.Broadcast(c => c.OnApplicationFocus(hasFocus));
    }

    internal static void ReportArguments(string line) => ArgumentsReceived?.Invoke(line);

    private static void EndBySignal(PosixSignalContext signal)
    {
        // The main thread ends the program in order; the system must not do it before.
        signal.Cancel = true;
        Volatile.Write(ref _quitForced, true);
    }

    /// <summary>Whether the program is to end now: who is asked may still object, a signal is obeyed.</summary>
    private static bool MayEnd()
    {
        if (Volatile.Read(ref _quitForced)) return true;
        if (!_quitAsked) return false;
        _quitAsked = false;
        foreach (var agrees in Delegate.EnumerateInvocationList(QuitRequested))
            if (!agrees()) return false;
        return true;
    }

    private static void Shutdown()
    {
        // Whoever makes the sound ends with the rest.
        AudioOutput.FadeOut();
        foreach (var hook in Delegate.EnumerateInvocationList(Quitting))
        {
            try
            {
                hook();
            }
            catch (Exception e)
            {
                Log.Exception(e, "a quit hook");
            }
        }
        Scene.Broadcast(static c => c.OnApplicationQuit());
        Preferences.Save(isLast: true);
        AudioOutput.Close();
        Window.End();
        OnlyRun.End();
    }
}
