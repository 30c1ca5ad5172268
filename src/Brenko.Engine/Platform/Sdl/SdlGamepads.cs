/*
 * Opens gamepads through SDL and turns their events into reports on the engine's Gamepad devices.
 * The constructor starts SDL's gamepad subsystem, after which Handle must be given the gamepad
 * events. An added pad is opened, described and listed in _pads, which links SDL's id to the
 * native handle and the device; later events find their pad there. Axis and direction events tell
 * of one part only, so each Pad remembers the rest and whole vectors are reported. Close gives
 * back the handles and then the subsystem.
 */
using SDL;
using static SDL.SDL3;

namespace Brenko.Engine;

/// <summary>The gamepads that are plugged in. The window library's own tables say which of their buttons is which.</summary>
internal sealed unsafe class SdlGamepads
{
    private readonly List<Pad> _pads = [];

    public SdlGamepads()
    {
        // Pads that are there already are reported like new ones.
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD)) Log.Warning($"No gamepads: {SDL_GetError()}");
    }

    /// <summary>
    /// Owns the native handle from Add until Remove closes it. The id is read once, while the
    /// handle is open, so that Find can compare without asking SDL.
    /// </summary>
    private sealed class Pad(SDL_Gamepad* handle, Gamepad device)
    {
        public readonly SDL_Gamepad* Handle = handle;
        public readonly Gamepad Device = device;
        public readonly SDL_JoystickID Id = SDL_GetGamepadID(handle);

        /// <summary>What the events have said so far: each tells of one direction only.</summary>
        public Vector2 Left, Right, Cross;
    }

    /// <summary>
    /// An added pad is treated first because it is not in the list yet. Other events whose id is
    /// not listed are dropped, such as those of a pad that could not be opened.
    /// </summary>
    public void Handle(in SDL_Event e)
    {
        if (e.Type == SDL_EventType.SDL_EVENT_GAMEPAD_ADDED)
        {
            Add(e.gdevice.which);
            return;
        }
        // All events of gamepads begin alike: their id is at the same place.
        if (Find(e.gdevice.which) is not { } pad) return;
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED: Remove(pad); break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION: OnAxis(pad, e.gaxis); break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN or SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP:
                // The state becomes 1 or 0, so that OnButton can use it both as a button's value
                // and as the length of a direction.
                OnButton(pad, e.gbutton.Button, e.gbutton.down ? 1f : 0f);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_SENSOR_UPDATE: OnSensor(pad.Device, e.gsensor); break;
        }
    }

    public void Close()
    {
        while (_pads.Count > 0) Remove(_pads[^1]);
        // Comes after the loop: the handles have to be closed while the subsystem still runs.
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
    }

    private Pad? Find(SDL_JoystickID id)
    {
        foreach (var pad in _pads)
            if (pad.Id == id) return pad;
        return null;
    }

    private void Add(SDL_JoystickID id)
    {
        // A pad reported twice would otherwise appear as two devices.
        if (Find(id) is not null) return;
        var handle = SDL_OpenGamepad(id);
        if (handle == null)
        {
            Log.Warning($"A gamepad cannot be used: {SDL_GetError()}");
            return;
        }
        // Asked once, on opening. A pad without motors gets no SendRumble at all, so null tells
        // that it cannot rumble.
        var hasRumble = SDL_GetBooleanProperty(
            SDL_GetGamepadProperties(handle), SDL_PROP_GAMEPAD_CAP_RUMBLE_BOOLEAN, false);
        var device = new Gamepad
        {
            LayoutName = LayoutOf(SDL_GetGamepadType(handle)),
            DisplayName = SDL_GetGamepadName(handle) ?? "Gamepad",
            Serial = SDL_GetGamepadSerial(handle),
            SendRumble = hasRumble ? speeds => Rumble(handle, speeds) : null,
        };
        // SDL names these four by their place, while the print differs: the south button is A on
        // an Xbox pad and Cross on a PlayStation pad.
        Label(handle, SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH, device.South);
        Label(handle, SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST, device.East);
        Label(handle, SDL_GamepadButton.SDL_GAMEPAD_BUTTON_WEST, device.West);
        Label(handle, SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH, device.North);
        AddSensors(handle, device);
        // Labels and sensors are settled by now, so whoever learns of the device from InputDevices
        // finds it described.
        _pads.Add(new Pad(handle, device));
        InputDevices.Add(device);
    }

    /// <summary>
    /// Serves both the removal event and Close. The handle is closed last, since the device's
    /// SendRumble holds the same pointer.
    /// </summary>
    private void Remove(Pad pad)
    {
        _pads.Remove(pad);
        InputDevices.Remove(pad.Device);
        SDL_CloseGamepad(pad.Handle);
    }

    private static void AddSensors(SDL_Gamepad* handle, Gamepad device)
    {
        // The gyroscope decides for both sensors: a pad that has only an accelerometer gets
        // neither.
        if (!SDL_GamepadHasSensor(handle, SDL_SensorType.SDL_SENSOR_GYRO)) return;
        device.AddMotionSensors();
        SDL_SetGamepadSensorEnabled(handle, SDL_SensorType.SDL_SENSOR_GYRO, true);
        SDL_SetGamepadSensorEnabled(handle, SDL_SensorType.SDL_SENSOR_ACCEL, true);
    }

    /// <summary>
    /// Expects speeds from 0 to 1: X drives the low-frequency motor, Y the high-frequency one, and
    /// 0.5 becomes 32767. SDL stops the rumble by itself after the last argument's 65535
    /// milliseconds, and a new call replaces the one before.
    /// </summary>
    private static void Rumble(SDL_Gamepad* handle, Vector2 speeds) => SDL_RumbleGamepad(
        handle, (ushort)(speeds.X * ushort.MaxValue), (ushort)(speeds.Y * ushort.MaxValue), ushort.MaxValue);

    private static void OnAxis(Pad pad, in SDL_GamepadAxisEvent e)
    {
        // 32767 becomes 1, and the lowest raw value, -32768, about -1.00003. Triggers rest at 0
        // and go up to 1.
        var value = e.value / (float)short.MaxValue;
        switch (e.Axis)
        {
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX: pad.Left.X = value; break;
            // SDL counts downwards and the engine upwards: a stick pushed fully up arrives as
            // about -1 and is kept as 1.
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY: pad.Left.Y = -value; break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTX: pad.Right.X = value; break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY: pad.Right.Y = -value; break;
            // Triggers stand alone and leave here, so that the sticks are not reported for them.
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER: pad.Device.LeftTrigger.Report(value); return;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER: pad.Device.RightTrigger.Report(value); return;
        }
        // Both sticks are reported whichever moved; the other repeats its last value.
        pad.Device.LeftStick.Report(pad.Left);
        pad.Device.RightStick.Report(pad.Right);
    }

    private static void OnButton(Pad pad, SDL_GamepadButton button, float value)
    {
        switch (button)
        {
            // Up pressed and then Right gives (1, 1); letting go of Up leaves (1, 0).
            case SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_UP: pad.Cross.Y = value; break;
            case SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_DOWN: pad.Cross.Y = -value; break;
            case SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_LEFT: pad.Cross.X = -value; break;
            case SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_RIGHT: pad.Cross.X = value; break;
            // Ordinary buttons leave here without touching the cross. One that ControlFor does not
            // know gives null and is passed over.
            default: ControlFor(pad.Device, button)?.Report(value); return;
        }
        pad.Device.Dpad.Report(pad.Cross);
    }

    private static ButtonControl? ControlFor(Gamepad device, SDL_GamepadButton button) => button switch
    {
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH => device.South,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST => device.East,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_WEST => device.West,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH => device.North,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_BACK => device.Select,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_START => device.Start,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_STICK => device.LeftStickPress,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_STICK => device.RightStickPress,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_SHOULDER => device.LeftShoulder,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER => device.RightShoulder,
        _ => null,
    };

    private static void OnSensor(Gamepad device, in SDL_GamepadSensorEvent e)
    {
        // SDL gives radians per second for the gyroscope and metres per second squared for the
        // accelerometer; both are handed on unchanged.
        var value = new Vector3(e.data[0], e.data[1], e.data[2]);
        if (e.sensor == (int)SDL_SensorType.SDL_SENSOR_GYRO) device.AngularVelocity?.Report(value);
        else if (e.sensor == (int)SDL_SensorType.SDL_SENSOR_ACCEL) device.Acceleration?.Report(value);
    }

    private static void Label(SDL_Gamepad* handle, SDL_GamepadButton button, ButtonControl control)
    {
        var label = SDL_GetGamepadButtonLabel(handle, button) switch
        {
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_A => "A",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_B => "B",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_X => "X",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_Y => "Y",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_CROSS => "Cross",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_CIRCLE => "Circle",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_SQUARE => "Square",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_TRIANGLE => "Triangle",
            _ => null,
        };
        // With a label that is not in the table, the control keeps the names it has.
        if (label is not null) control.DisplayName = control.ShortDisplayName = label;
    }

    /// <summary>Pads of a family carry the same pictures on their buttons.</summary>
    private static string LayoutOf(SDL_GamepadType type) => type switch
    {
        SDL_GamepadType.SDL_GAMEPAD_TYPE_XBOX360 or SDL_GamepadType.SDL_GAMEPAD_TYPE_XBOXONE => "XboxGamepad",
        SDL_GamepadType.SDL_GAMEPAD_TYPE_PS3 or SDL_GamepadType.SDL_GAMEPAD_TYPE_PS4
            or SDL_GamepadType.SDL_GAMEPAD_TYPE_PS5 => "PlayStationGamepad",
        SDL_GamepadType.SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_PRO or SDL_GamepadType.SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_JOYCON_LEFT
            or SDL_GamepadType.SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_JOYCON_RIGHT
            or SDL_GamepadType.SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_JOYCON_PAIR => "SwitchGamepad",
        _ => "Gamepad",
    };
}
