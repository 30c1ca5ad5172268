namespace Zelk.Input;

/// <summary>A key of the keyboard, with the modifiers that must be held with it.</summary>
public sealed partial class KeyboardKey(KeyCode keyCode, bool negateValue, KeyboardKey.ModifierFlags modifierFlags) : IKey
{
    [Flags]
    public enum ModifierFlags
    {
        None = 0,
        Shift = 1,
        Control = 2,
        Alt = 4,

        /// <summary>Acts whatever is held with it.</summary>
        DontCare = 1 << 30,
    }

    public readonly KeyCode keyCode = keyCode;
    public readonly bool negateValue = negateValue;
    public readonly ModifierFlags modifierFlags = modifierFlags;

    static KeyboardKey() => StaticState.OnReset(static () =>
    {
        IsKeyboardConnected = false;
        ForgetNames();
    });

    /// <summary>Somebody has used the keyboard: until then nobody is told of its keys.</summary>
    public static bool IsKeyboardConnected { get; set; }

    public static KeyboardLayout Layout => InputDevices.Keyboard?.Layout ?? KeyboardLayout.Usual;

    /// <summary>Where it stands: what is held with Control goes by the letter on the key, all else by its place.</summary>
    public KeyCode Place => GetPlace(modifierFlags, keyCode);

    public bool IsPressed => GetKey(Place) && AllowKey;

    public bool IsPressedThisFrame => GetKeyDown(Place) && AllowKey;

    /// <summary>The same while somebody types, for a key that writes no letter because Control is held with it.</summary>
    public bool IsPressedInText => GoesByLetter(modifierFlags) && GetKeyDown(Place) && HasItsModifiers;

    public bool IsReleasedThisFrame => GetKeyUp(Place) && AllowKey;

    public float PressedBefore => GetControl(Place)?.WentDownBefore ?? 0f;

    public float ReleasedBefore => GetControl(Place)?.WentUpBefore ?? 0f;

    public float Value => !IsPressed ? 0f : negateValue ? -1f : 1f;

    /// <summary>
    /// Where several bindings share a key, the modifiers tell them apart. A modifier that none of them uses is ignored.
    /// </summary>
    public bool AllowKey
    {
        get
        {
            if (KeyboardInputService.PreventKeyboardInput) return false;
            return (modifierFlags & ModifierFlags.DontCare) != 0 || HasItsModifiers;
        }
    }

    private bool HasItsModifiers
    {
        get
        {
            var bound = KeyboardInputService.ModifierFlagsBoundOnType.GetValueOrDefault(Place);
            return (bound & (ReadModifiers(PressedBefore) ^ modifierFlags)) == 0;
        }
    }

    public Vector2 GetJoystick() => Vector2.Zero;

    public Vector2 GetMouseDelta() => Vector2.Zero;

    public Vector2 GetMouseAbsolute() => Vector2.Zero;

    public string GetName() => GetPrettyStringForKeyCode(modifierFlags, keyCode);

    /// <summary>Letters and the space bar are where everybody finds them.</summary>
    public int GetDisplayPriority() => (int)keyCode + (keyCode is KeyCode.Space or (>= KeyCode.A and <= KeyCode.Z) ? 1000 : 2000);

    /// <summary>Whether a key with these modifiers is known by its letter.</summary>
    public static bool GoesByLetter(ModifierFlags flags) => (flags & (ModifierFlags.Control | ModifierFlags.DontCare)) == ModifierFlags.Control;

    public static KeyCode GetPlace(ModifierFlags flags, KeyCode code) => GoesByLetter(flags) ? Layout.FindPlace(code) : code;

    public static ButtonControl? GetControl(KeyCode code) => InputDevices.Keyboard?[code];

    public static bool GetKey(KeyCode code) => GetControl(code) is { IsPressed: true };

    public static bool GetKeyDown(KeyCode code) => GetControl(code) is { WentDown: true };

    public static bool GetKeyUp(KeyCode code) => GetControl(code) is { WentUp: true };

    public static bool GetAnyKeyDown() => InputDevices.Keyboard is { AnyKeyWentDown: true };

    /// <param name="before">Seconds before this frame, for a key that was pressed then.</param>
    public static ModifierFlags GetHeldModifiers(float before = 0f) =>
        KeyboardInputService.PreventKeyboardInput ? ModifierFlags.None : ReadModifiers(before);

    public static void UpdateKeys()
    {
        // Any key: whoever came here with the mouse must be able to pause with Escape.
        if (!IsKeyboardConnected) IsKeyboardConnected = GetAnyKeyDown();
    }

    private static ModifierFlags ReadModifiers(float before)
    {
        var held = ModifierFlags.None;
        if (IsHeld(KeyCode.LeftShift) || IsHeld(KeyCode.RightShift)) held |= ModifierFlags.Shift;
        if (IsHeld(KeyCode.LeftControl) || IsHeld(KeyCode.RightControl) || IsHeld(KeyCode.LeftCommand))
            held |= ModifierFlags.Control;
        if (IsHeld(KeyCode.LeftAlt) || IsHeld(KeyCode.RightAlt)) held |= ModifierFlags.Alt;
        return held;

        // A short press may be over before the frame that hears of it, together with the key that it belongs to.
        bool IsHeld(KeyCode key) =>
            GetControl(key) is { } control && (control.IsPressed || control.WentDown || (control.WentUp && control.WentUpBefore < before));
    }
}
