using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Brenko.Engine;

/// <summary>
/// On X11 the window library stamps events when it reads them, which is once a frame. The server itself says when a key
/// went down or up: that is noted here until the library tells of the key.
/// </summary>
internal static unsafe class X11KeyTimes
{
    private const int KeyPress = 2, KeyRelease = 3;

    // Where the server's event, as a program of 64 bits sees it, has its time and the number of the key.
    private const int TimeOffset = 56, KeyOffset = 84;

    /// <summary>Longer ago, the server counts from another moment than this machine does.</summary>
    private const uint LongestAgo = 1000;

    private static readonly uint[] Times = new uint[2 * 256];

    public static void Listen()
    {
        if (sizeof(nint) == 8 && SDL_GetCurrentVideoDriver() == "x11") SDL_SetX11EventHook(&OnEvent, 0);
    }

    /// <summary>Seconds since the key went down or up; null where the server did not say.</summary>
    public static double? GetAge(in SDL_KeyboardEvent e)
    {
        if (e.raw >= 256) return null;
        ref var time = ref Times[2 * e.raw + (e.down ? 1 : 0)];
        var ago = GetNow() - time;
        var isKnown = time != 0 && ago <= LongestAgo;
        time = 0;
        return isKnown ? ago / 1000.0 : null;
    }

    /// <summary>Milliseconds of the clock that servers on this machine use.</summary>
    private static uint GetNow() => (uint)(Stopwatch.GetTimestamp() / (Stopwatch.Frequency / 1000));

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool OnEvent(nint _, nint e)
    {
        var type = *(int*)e;
        if (type is not (KeyPress or KeyRelease)) return true;
        var key = *(uint*)(e + KeyOffset);
        if (key < 256) Times[2 * key + (type == KeyPress ? 1 : 0)] = (uint)*(ulong*)(e + TimeOffset);
        return true;
    }
}
