/*
 * Translates SDL's scancodes, which name places on the keyboard, into KeyCode, and reads what the
 * current layout prints there. Key events use CodeFor, so a code follows the place and not the
 * print: on a French keyboard the key marked Q gives KeyCode.A. ReadLayout goes the other way,
 * from the codes in KeyboardLayout.Rows through Places to the scancodes, and asks SDL for their
 * characters. Places is CodeFor turned round, so a new key needs to be entered only in CodeFor.
 */
using SDL;
using static SDL.SDL_Scancode;

namespace Brenko.Engine;

/// <summary>Which key stands at a place of the keyboard, and what is printed on it.</summary>
internal static unsafe class SdlKeys
{
    /// <summary>
    /// Each code in KeyboardLayout.Rows must be a result of CodeFor; a missing one makes the lookup
    /// in ReadLayout throw.
    /// </summary>
    private static readonly Dictionary<KeyCode, SDL_Scancode> Places = FindPlaces();

    /// <summary>As the system has it now.</summary>
    public static KeyboardLayout ReadLayout(SDL_Window* window)
    {
        var rows = new string[KeyboardLayout.Rows.Length];
        for (var row = 0; row < rows.Length; row++)
        {
            rows[row] = "";
            // Goes along the row in order, so that the print stands where its key does. Where
            // ReadPrint finds only a blank, X11Accents is asked instead.
            for (var i = 0; i < KeyboardLayout.Rows[row].Length; i++)
                rows[row] += ReadPrint(Places[KeyboardLayout.Rows[row][i]]) is not ' ' and var print ? print : X11Accents.Read(window, row, i);
        }
        return new KeyboardLayout(rows);
    }

    /// <summary>
    /// The ranges count on both enumerations running in step: SDL_SCANCODE_C is two after A and
    /// gives KeyCode.A + 2. Zero stands apart because SDL puts it after nine, and F13 starts a new
    /// range because its scancode does not follow F12's. Some places share a code, such as the two
    /// for Backslash. What is not listed becomes None.
    /// </summary>
    public static KeyCode CodeFor(SDL_Scancode place) => place switch
    {
        >= SDL_SCANCODE_A and <= SDL_SCANCODE_Z => KeyCode.A + (place - SDL_SCANCODE_A),
        >= SDL_SCANCODE_1 and <= SDL_SCANCODE_9 => KeyCode.Alpha1 + (place - SDL_SCANCODE_1),
        >= SDL_SCANCODE_F1 and <= SDL_SCANCODE_F12 => KeyCode.F1 + (place - SDL_SCANCODE_F1),
        >= SDL_SCANCODE_F13 and <= SDL_SCANCODE_F15 => KeyCode.F13 + (place - SDL_SCANCODE_F13),
        >= SDL_SCANCODE_KP_1 and <= SDL_SCANCODE_KP_9 => KeyCode.Keypad1 + (place - SDL_SCANCODE_KP_1),
        SDL_SCANCODE_0 => KeyCode.Alpha0,
        SDL_SCANCODE_KP_0 => KeyCode.Keypad0,
        SDL_SCANCODE_RETURN => KeyCode.Return,
        SDL_SCANCODE_ESCAPE => KeyCode.Escape,
        SDL_SCANCODE_BACKSPACE => KeyCode.Backspace,
        SDL_SCANCODE_TAB => KeyCode.Tab,
        SDL_SCANCODE_SPACE => KeyCode.Space,
        SDL_SCANCODE_MINUS => KeyCode.Minus,
        SDL_SCANCODE_EQUALS => KeyCode.Equals,
        SDL_SCANCODE_LEFTBRACKET => KeyCode.LeftBracket,
        SDL_SCANCODE_RIGHTBRACKET => KeyCode.RightBracket,
        SDL_SCANCODE_BACKSLASH or SDL_SCANCODE_NONUSHASH => KeyCode.Backslash,
        SDL_SCANCODE_SEMICOLON => KeyCode.Semicolon,
        SDL_SCANCODE_APOSTROPHE => KeyCode.Quote,
        SDL_SCANCODE_GRAVE => KeyCode.BackQuote,
        SDL_SCANCODE_COMMA => KeyCode.Comma,
        SDL_SCANCODE_PERIOD => KeyCode.Period,
        SDL_SCANCODE_SLASH => KeyCode.Slash,
        SDL_SCANCODE_NONUSBACKSLASH => KeyCode.Less,
        SDL_SCANCODE_INTERNATIONAL1 => KeyCode.Underscore,
        SDL_SCANCODE_INTERNATIONAL3 => KeyCode.Pipe,
        SDL_SCANCODE_INTERNATIONAL2 or SDL_SCANCODE_LANG1 => KeyCode.Kana,
        SDL_SCANCODE_INTERNATIONAL4 or SDL_SCANCODE_LANG2 => KeyCode.Henkan,
        SDL_SCANCODE_INTERNATIONAL5 => KeyCode.Muhenkan,
        SDL_SCANCODE_CAPSLOCK => KeyCode.CapsLock,
        SDL_SCANCODE_PRINTSCREEN => KeyCode.Print,
        SDL_SCANCODE_SCROLLLOCK => KeyCode.ScrollLock,
        SDL_SCANCODE_PAUSE => KeyCode.Pause,
        SDL_SCANCODE_INSERT => KeyCode.Insert,
        SDL_SCANCODE_HOME => KeyCode.Home,
        SDL_SCANCODE_PAGEUP => KeyCode.PageUp,
        SDL_SCANCODE_DELETE => KeyCode.Delete,
        SDL_SCANCODE_END => KeyCode.End,
        SDL_SCANCODE_PAGEDOWN => KeyCode.PageDown,
        SDL_SCANCODE_RIGHT => KeyCode.RightArrow,
        SDL_SCANCODE_LEFT => KeyCode.LeftArrow,
        SDL_SCANCODE_DOWN => KeyCode.DownArrow,
        SDL_SCANCODE_UP => KeyCode.UpArrow,
        SDL_SCANCODE_NUMLOCKCLEAR => KeyCode.Numlock,
        SDL_SCANCODE_KP_DIVIDE => KeyCode.KeypadDivide,
        SDL_SCANCODE_KP_MULTIPLY => KeyCode.KeypadMultiply,
        SDL_SCANCODE_KP_MINUS => KeyCode.KeypadMinus,
        SDL_SCANCODE_KP_PLUS => KeyCode.KeypadPlus,
        SDL_SCANCODE_KP_ENTER => KeyCode.KeypadEnter,
        SDL_SCANCODE_KP_PERIOD => KeyCode.KeypadPeriod,
        SDL_SCANCODE_KP_EQUALS => KeyCode.KeypadEquals,
        SDL_SCANCODE_KP_COMMA => KeyCode.KeypadComma,
        SDL_SCANCODE_APPLICATION => KeyCode.Menu,
        SDL_SCANCODE_LSHIFT => KeyCode.LeftShift,
        SDL_SCANCODE_RSHIFT => KeyCode.RightShift,
        SDL_SCANCODE_LCTRL => KeyCode.LeftControl,
        SDL_SCANCODE_RCTRL => KeyCode.RightControl,
        SDL_SCANCODE_LALT => KeyCode.LeftAlt,
        SDL_SCANCODE_RALT => KeyCode.RightAlt,
        SDL_SCANCODE_LGUI => KeyCode.LeftCommand,
        SDL_SCANCODE_RGUI => KeyCode.RightCommand,
        _ => KeyCode.None,
    };

    private static Dictionary<KeyCode, SDL_Scancode> FindPlaces()
    {
        var places = new Dictionary<KeyCode, SDL_Scancode>();
        // TryAdd keeps the first place of a shared code: Backslash stays with
        // SDL_SCANCODE_BACKSLASH, which comes before NONUSHASH. The places without a code meet
        // under None, where only the first is kept.
        for (var place = SDL_SCANCODE_A; place < SDL_SCANCODE_COUNT; place++) places.TryAdd(CodeFor(place), place);
        return places;
    }

    /// <summary>
    /// Chooses one character to name the key. Letters give the capital: a and A give A. A shifted
    /// digit wins: &amp; and 1 on a French key give 1. Otherwise the plain one counts: 1 and ! give
    /// 1, and ; and : give ;. A blank comes back if the plain character is none and the shifted one
    /// is no digit.
    /// </summary>
    private static char ReadPrint(SDL_Scancode place)
    {
        // Shift is passed as an argument, so the keys held at this moment play no part.
        var (plain, shifted) = (Read(place, SDL_Keymod.SDL_KMOD_NONE), Read(place, SDL_Keymod.SDL_KMOD_SHIFT));
        // French keys write their digit with Shift, and are known by it all the same.
        return char.IsAsciiDigit(shifted) || (char.IsLetter(plain) && char.IsLetter(shifted)) ? shifted : plain;
    }

    /// <summary>A blank for what is no character.</summary>
    private static char Read(SDL_Scancode place, SDL_Keymod modifiers) =>
        (uint)SDL3.SDL_GetKeyFromScancode(place, modifiers, false) is var key and > ' ' and <= char.MaxValue && !char.IsControl((char)key) ? (char)key : ' ';
}
