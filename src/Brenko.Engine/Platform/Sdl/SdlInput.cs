/*
 * Translates SDL's input events into reports on the engine's keyboard, mouse, touch screen, pen
 * and gamepads. Handle notes the time of an event, lets Report pass it on by its type, and clears
 * the time again. The devices other than gamepads are made once and enter InputDevices when the
 * system lists them or they first send something; gamepads are left to SdlGamepads. Positions are
 * turned from SDL's, which count from the top, into pixels that count from the bottom.
 */
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Brenko.Engine;

/// <summary>Feeds the devices with what happens at the real ones.</summary>
internal sealed unsafe class SdlInput
{
    private readonly SDL_Window* _window;
    /// <summary>
    /// Field initialisers run before the constructor's body, so SDL's gamepad subsystem is started
    /// before the hints below are set.
    /// </summary>
    private readonly SdlGamepads _gamepads = new();
    private readonly Keyboard _keyboard = new();
    private readonly Mouse _mouse = new();
    private readonly TouchScreen _touchScreen = new();
    private readonly Pen _pen = new();

    public SdlInput(SDL_Window* window)
    {
        _window = window;
        // A finger is no mouse and a mouse no finger: the game tells them apart.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0"u8);
        // There a click tells its place on the screen: with the pointer held in the middle, each would turn the wheel.
        if (RunsInWine) SDL_SetHint(SDL_HINT_MOUSE_RELATIVE_MODE_CENTER, "0"u8);
        X11InputTimes.Listen();
        _keyboard.Layout = SdlKeys.ReadLayout(_window);
        // If none is listed now, the keyboard is added by a later event, at the latest by the
        // first key.
        if (SDL_HasKeyboard()) InputDevices.Add(_keyboard);
        if (SDL_HasMouse()) InputDevices.Add(_mouse);
    }

    /// <summary>A Windows program on another system.</summary>
    private static bool RunsInWine =>
        OperatingSystem.IsWindows() && NativeLibrary.TryGetExport(NativeLibrary.Load("ntdll"), "wine_get_version", out _);

    public void Handle(in SDL_Event e)
    {
        // Holds just while Report runs. Key and mouse button events may replace it with a more
        // exact moment.
        InputDevices.ReportedAt = SdlSystem.GetTime(e);
        Report(e);
        InputDevices.ReportedAt = null;
    }

    public void Close() => _gamepads.Close();

    private void Report(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP: OnKey(e.key); break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT: _keyboard.Type(e.text.GetText() ?? ""); break;
            case SDL_EventType.SDL_EVENT_KEYMAP_CHANGED: _keyboard.Layout = SdlKeys.ReadLayout(_window); break;
            // One Keyboard stands for all that are plugged in: with two of them, unplugging one
            // changes nothing. The mouse is treated likewise.
            case SDL_EventType.SDL_EVENT_KEYBOARD_REMOVED when !SDL_HasKeyboard(): InputDevices.Remove(_keyboard); break;
            case SDL_EventType.SDL_EVENT_KEYBOARD_ADDED: InputDevices.Add(_keyboard); break;
            case SDL_EventType.SDL_EVENT_MOUSE_REMOVED when !SDL_HasMouse(): InputDevices.Remove(_mouse); break;
            case SDL_EventType.SDL_EVENT_MOUSE_ADDED: InputDevices.Add(_mouse); break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                // Repeated with each movement, so InputDevices.Add has to bear a device that is
                // already there.
                InputDevices.Add(_mouse);
                _mouse.Report(ToPixels(e.motion.x, e.motion.y), Movement(e.motion));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                // The age is counted back from now: at 12.50 an age of 0.02 gives 12.48. Without
                // an age the event's own time stays.
                if (X11InputTimes.GetAge(e.button) is { } age) InputDevices.ReportedAt = Clock.RealNow - age;
                ButtonFor(e.button.Button)?.Report(e.button.down ? 1f : 0f);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL: _mouse.Wheel.Report(new Vector2(e.wheel.x, e.wheel.y)); break;
            case >= SDL_EventType.SDL_EVENT_FINGER_DOWN and <= SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                OnFinger(e.tfinger);
                break;
            case >= SDL_EventType.SDL_EVENT_PEN_PROXIMITY_IN and <= SDL_EventType.SDL_EVENT_PEN_AXIS: OnPen(e); break;
            // The range also takes in pads being added and removed. SdlGamepads passes over types
            // it has no case for.
            case >= SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION and <= SDL_EventType.SDL_EVENT_GAMEPAD_SENSOR_UPDATE:
                _gamepads.Handle(e);
                break;
        }
    }

    private void OnKey(in SDL_KeyboardEvent e)
    {
        if (X11InputTimes.GetAge(e) is { } age) InputDevices.ReportedAt = Clock.RealNow - age;
        // Some systems list no keyboard, and yet somebody types.
        InputDevices.Add(_keyboard);
        var code = SdlKeys.CodeFor(e.scancode);
        if (!e.down) _keyboard.Release(code);
        else if (e.repeat) _keyboard.Repeat(code);
        else _keyboard.Press(code);
        // While text input is active, characters come as text events and would be typed twice.
        // Ctrl and the system key make commands, not text. A held key types only once here.
        if (!e.down || e.repeat || TextInput.IsActive || (e.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0)
            return;
        var character = (uint)SDL_GetKeyFromScancode(e.scancode, e.mod, false);
        // Leaves out control characters such as Enter (13), Backspace (8) and Delete (0x7F).
        // Arrows and other keys without a character have SDL codes far above char.MaxValue.
        if (character is >= ' ' and < 0x7F or > 0x9F and <= char.MaxValue) _keyboard.Type(((char)character).ToString());
    }

    /// <summary>
    /// SDL numbers the middle button before the right one, while here right is 1 and middle 2, so
    /// the index cannot be computed from the number.
    /// </summary>
    private ButtonControl? ButtonFor(SDLButton button) => button switch
    {
        SDLButton.SDL_BUTTON_LEFT => _mouse.Buttons[0],
        SDLButton.SDL_BUTTON_RIGHT => _mouse.Buttons[1],
        SDLButton.SDL_BUTTON_MIDDLE => _mouse.Buttons[2],
        SDLButton.SDL_BUTTON_X1 => _mouse.Buttons[3],
        SDLButton.SDL_BUTTON_X2 => _mouse.Buttons[4],
        _ => null,
    };

    private void OnFinger(in SDL_TouchFingerEvent e)
    {
        // Track pads report fingers too; those are not on the screen.
        if (SDL_GetTouchDeviceType(e.touchID) != SDL_TouchDeviceType.SDL_TOUCH_DEVICE_DIRECT) return;
        InputDevices.Add(_touchScreen);
        // SDL gives fingers as fractions of the window, from the top left: (0.25, 0.25) in a
        // window of 800 by 600 becomes (200, 450).
        var position = new Vector2(e.x * Window.Width, (1f - e.y) * Window.Height);
        var id = (int)e.fingerID;
        switch (e.type)
        {
            case SDL_EventType.SDL_EVENT_FINGER_DOWN: _touchScreen.Begin(id, position, e.pressure); break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION: _touchScreen.Move(id, position, e.pressure); break;
            case SDL_EventType.SDL_EVENT_FINGER_UP: _touchScreen.End(id, position); break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED: _touchScreen.Cancel(id, position); break;
        }
    }

    private void OnPen(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_PEN_PROXIMITY_IN: InputDevices.Add(_pen); break;
            case SDL_EventType.SDL_EVENT_PEN_MOTION: _pen.Report(ToPixels(e.pmotion.x, e.pmotion.y)); break;
            case SDL_EventType.SDL_EVENT_PEN_DOWN or SDL_EventType.SDL_EVENT_PEN_UP:
                _pen.Tip.Report(e.ptouch.down ? 1f : 0f);
                break;
            case SDL_EventType.SDL_EVENT_PEN_BUTTON_DOWN or SDL_EventType.SDL_EVENT_PEN_BUTTON_UP:
                // SDL counts pen buttons from 1 and the array from 0; higher buttons are passed
                // over.
                if (e.pbutton.button is 1 or 2) _pen.Buttons[e.pbutton.button - 1].Report(e.pbutton.down ? 1f : 0f);
                break;
            // Other axes, such as tilt, match no case and are dropped.
            case SDL_EventType.SDL_EVENT_PEN_AXIS when e.paxis.axis == SDL_PenAxis.SDL_PEN_AXIS_PRESSURE:
                _pen.Pressure.Report(e.paxis.value);
                break;
        }
    }

    private Vector2 ToPixels(float x, float y)
    {
        // Events come in window units, which can be larger than pixels: at density 2 and height
        // 1200, y = 100 becomes 1200 - 200 = 1000.
        var density = SDL_GetWindowPixelDensity(_window);
        return new Vector2(x * density, Window.Height - y * density);
    }

    private Vector2 Movement(in SDL_MouseMotionEvent e)
    {
        // Held, the mouse counts its own steps, which no screen scales.
        var density = Cursor.IsHeld ? 1f : SDL_GetWindowPixelDensity(_window);
        // A step has no origin, so y only changes its sign: (3, 4) at density 2 becomes (6, -8),
        // and (3, -4) while the pointer is held.
        return new Vector2(e.xrel * density, -e.yrel * density);
    }
}
