using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Brenko.Engine;

/// <summary>
/// Accents that wait for the letter below them. The window library says of their keys that they write nothing; on X11 the
/// server knows better.
/// </summary>
internal static unsafe partial class X11Accents
{
    private const string Library = "libX11.so.6";
    private const uint AnyKeyboard = 0x100, FirstAccent = 0xFE50;

    /// <summary>In the order of the server's numbers.</summary>
    private const string Accents = "`´^~¯˘˙¨˚˝ˇ¸˛";

    /// <summary>The server's numbers for the keys of <see cref="KeyboardLayout.Rows"/>.</summary>
    private static readonly byte[][] Keys =
    [
        [49, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21],
        [24, 25, 26, 27, 28, 29, 30, 31, 32, 33, 34, 35],
        [38, 39, 40, 41, 42, 43, 44, 45, 46, 47, 48, 51],
        [94, 52, 53, 54, 55, 56, 57, 58, 59, 60, 61],
    ];

    /// <summary>A blank where there is none.</summary>
    public static char Read(SDL_Window* window, int row, int place)
    {
        if (SDL_GetCurrentVideoDriver() != "x11") return ' ';
        var display = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        if (display == 0) return ' ';
        // Its first byte tells which of the player's layouts is in use.
        var state = stackalloc byte[64];
        _ = XkbGetState(display, AnyKeyboard, state);
        var accent = XkbKeycodeToKeysym(display, Keys[row][place], state[0], 0) - FirstAccent;
        return accent < (nuint)Accents.Length ? Accents[(int)accent] : ' ';
    }

    [LibraryImport(Library)]
    private static partial int XkbGetState(nint display, uint device, byte* state);

    [LibraryImport(Library)]
    private static partial nuint XkbKeycodeToKeysym(nint display, uint key, int group, int level);
}
