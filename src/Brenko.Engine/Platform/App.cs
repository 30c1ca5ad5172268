using System.Globalization;
using System.Runtime.InteropServices;

namespace Brenko.Engine;

/// <summary>The running program, from its start to its end.</summary>
public static class App
{
    private static bool _quitAsked, _quitForced;

    static App() => StaticState.OnReset(static () =>
    {
        _quitAsked = _quitForced = false;
        QuitRequested = null;
        Quitting = null;
        Arguments = [];
    });

    /// <summary>Asked before the program ends by the player's wish; one false keeps it running.</summary>
    public static event Func<bool>? QuitRequested;

    /// <summary>The program ends: the last moment at which everything still works. Raised once.</summary>
    public static event Action? Quitting;

    /// <summary>What the program was started with, without its own path.</summary>
    public static IReadOnlyList<string> Arguments { get; private set; } = [];

    /// <summary>Makes this the main thread and opens the window. Everything else comes after it.</summary>
    public static void Start(string organisation, string name, string[] arguments)
    {
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        MainThread.Claim();
        Arguments = arguments;
        Paths.Data = SDL.SDL3.SDL_GetPrefPath(organisation, name) ??
            throw new PlatformException($"There is no place for the player's data: {SDL.SDL3.SDL_GetError()}");
        Window.Open(name, new Int2(1280, 720));
    }

    /// <summary>Runs frame after frame until the program is to end.</summary>
    public static void Run()
    {
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, EndBySignal);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, EndBySignal);
        while (!MayEnd())
        {
            FrameLoop.RunFrame();
            Window.Present();
        }
        Shutdown();
    }

    /// <summary>Ends the program after this frame, unless somebody objects.</summary>
    public static void Quit() => _quitAsked = true;

    private static void EndBySignal(PosixSignalContext signal)
    {
        // The main thread ends the program in order; the system must not do it before.
        signal.Cancel = true;
        Volatile.Write(ref _quitForced, true);
    }

    private static bool MayEnd()
    {
        if (Volatile.Read(ref _quitForced)) return true;
        if (!_quitAsked) return false;
        _quitAsked = false;
        foreach (var asked in Delegate.EnumerateInvocationList(QuitRequested))
            if (!asked()) return false;
        return true;
    }

    private static void Shutdown()
    {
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
        Window.Close();
    }
}
