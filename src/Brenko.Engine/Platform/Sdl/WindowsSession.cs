using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Brenko.Engine;

/// <summary>
/// What Windows tells the window alone: that it shuts down or logs the player off, and ends the program once that has
/// answered; and that it runs the program's loop itself, for as long as the player holds the border, the title or a menu.
/// </summary>
internal static unsafe partial class WindowsSession
{
    private const int ProcedurePlace = -4;
    private const uint SessionEnds = 0x16, MenuLoopBegins = 0x211, MoveOrResizeBegins = 0x231;

    private static nint _ownProcedure;

    public static void Listen(SDL_Window* window)
    {
        if (!OperatingSystem.IsWindows()) return;
        var handle = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);
        if (handle == 0) return;
        delegate* unmanaged<nint, uint, nint, nint, nint> procedure = &OnMessage;
        _ownProcedure = SetWindowLongPtrW(handle, ProcedurePlace, (nint)procedure);
    }

    /// <summary>Lets another run of the program come to the front: only the one that the player used last may.</summary>
    public static void LetOthersCome()
    {
        if (OperatingSystem.IsWindows()) AllowSetForegroundWindow(AnyProcess);
    }

    private const uint AnyProcess = uint.MaxValue;

    [UnmanagedCallersOnly]
    private static nint OnMessage(nint window, uint message, nint doesEnd, nint why)
    {
        if (message == SessionEnds && doesEnd != 0) App.EndNow();
        if (message is MenuLoopBegins or MoveOrResizeBegins) Clock.ReportHold();
        return CallWindowProcW(_ownProcedure, window, message, doesEnd, why);
    }

    [LibraryImport("user32")]
    private static partial nint SetWindowLongPtrW(nint window, int place, nint value);

    [LibraryImport("user32")]
    private static partial nint CallWindowProcW(nint procedure, nint window, uint message, nint wide, nint lengthy);

    [LibraryImport("user32")]
    private static partial int AllowSetForegroundWindow(uint process);
}
