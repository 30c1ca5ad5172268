using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Brenko.Engine;

/// <summary>
/// On X11 the window library stamps events when it reads them, which is once a frame. The server itself says when a key or
/// a button of the mouse went down or up: that is noted here until the library tells of it.
/// </summary>
internal static unsafe class X11InputTimes
{
    private const int KeyPress = 2, KeyRelease = 3, ButtonPress = 4, ButtonRelease = 5, Extension = 35;

    /// <summary>Longer ago, the server counts from another moment than this machine does.</summary>
    private const uint LongestAgo = 1000;

    // Its numbers are 8 and 9, as 4 to 7 are the wheel's.
    private const int ServerBackButton = 8;

    private static readonly Note[] Notes = new Note[128];
    private static int _count;

    private readonly record struct Note(int Type, uint Number, uint Time);

    public static void Listen()
    {
        if (sizeof(nint) == 8 && SDL_GetCurrentVideoDriver() == "x11") SDL_SetX11EventHook(&OnEvent, 0);
    }

    /// <summary>Seconds since the key went down or up; null where the server did not say.</summary>
    public static double? GetAge(in SDL_KeyboardEvent e) => TakeAge(e.down ? KeyPress : KeyRelease, e.raw);

    /// <summary>The same for a button of the mouse.</summary>
    public static double? GetAge(in SDL_MouseButtonEvent e)
    {
        var button = (uint)e.Button;
        if (e.Button >= SDLButton.SDL_BUTTON_X1) button += ServerBackButton - (uint)SDLButton.SDL_BUTTON_X1;
        return TakeAge(e.down ? ButtonPress : ButtonRelease, button);
    }

    /// <summary>All that the library read has been told.</summary>
    public static void Forget() => _count = 0;

    /// <summary>Of several alike the library tells the first one first.</summary>
    private static double? TakeAge(int type, uint number)
    {
        foreach (ref var note in Notes.AsSpan(0, _count))
        {
            if (note.Type != type || note.Number != number) continue;
            var ago = GetNow() - note.Time;
            note = default;
            return ago <= LongestAgo ? ago / 1000.0 : null;
        }
        return null;
    }

    /// <summary>Milliseconds of the clock that servers on this machine use.</summary>
    private static uint GetNow() => (uint)(Stopwatch.GetTimestamp() / (Stopwatch.Frequency / 1000));

    // The places are those in the server's events as a program of 64 bits sees them.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool OnEvent(nint _, nint e)
    {
        var type = *(int*)e;
        if (type is >= KeyPress and <= ButtonRelease) Add(type, *(uint*)(e + 84), *(ulong*)(e + 56));
        else if (type == Extension && *(nint*)(e + 48) is not 0 and var data) OnPointer(*(int*)(e + 36), data);
        return true;
    }

    private static void OnPointer(int type, nint data)
    {
        if (type is ButtonPress or ButtonRelease) Add(type, *(uint*)(data + 56), *(ulong*)(data + 40));
    }

    /// <summary>One press may come several times: from the mouse, and from the pointer that all mice move.</summary>
    private static void Add(int type, uint number, ulong time)
    {
        var note = new Note(type, number, (uint)time);
        if (_count < Notes.Length && !Notes.AsSpan(0, _count).Contains(note)) Notes[_count++] = note;
    }
}
