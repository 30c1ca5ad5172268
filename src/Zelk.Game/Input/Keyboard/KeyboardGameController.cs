namespace Zelk.Input;

/// <summary>The keyboard, or one player's part of it.</summary>
public sealed partial class KeyboardGameController : BaseGameControllerWithKey<
    KeyboardKey, KeyboardInputService, KeyboardSerializableControl, KeyboardMappingAsset, KeyboardGameController>
{
    private static KeyCode[]? _allowedKeyCodes;

    /// <summary>Every key code that is no button of a mouse or joystick, in ascending order.</summary>
    public static IReadOnlyList<KeyCode> AllowedKeyCodes => _allowedKeyCodes ??= Array.FindAll(Enum.GetValues<KeyCode>(),
        static c => c.ToString() is var name &&
            !name.StartsWith("Mouse", StringComparison.Ordinal) && !name.StartsWith("Joystick", StringComparison.Ordinal));

    /// <summary>Other codes for keys that have one. Nobody presses two keys at once with one finger.</summary>
    private static bool IsSecondCode(KeyCode code) =>
        code is KeyCode.DoubleQuote or KeyCode.LeftWindows or KeyCode.RightWindows or KeyCode.AltGr;

    protected override IUserInputMapping<
        KeyboardMappingAsset, KeyboardSerializableControl, KeyboardGameController, KeyboardKey> UserMappings =>
        KeyboardUserInputMapping.Instance;

    public override string GetTranslationKeyOrName() => "KeyboardVideoGameController";

    public override GameControllerType GetControllerType() => GameControllerType.Keyboard;

    public override bool IsPluggedIn() => true;

    public override bool CanAlwaysControlMenus() => true;

    public override void UpdateController() { }

    /// <summary>The first player thinks of keyboard and mouse as one thing.</summary>
    public override bool CombineControllerMappings(IGameController? otherController) =>
        InitialPlayerId <= 0 && otherController?.GetControllerType() == GameControllerType.Mouse;

    public override bool AddMapping(ISerializableControl control) =>
        control is KeyboardSerializableControl key && AllowedKeyCodes.Contains(key.keyCode) && base.AddMapping(control);

    public override void ResetMappingsToDefaults()
    {
        KeyboardUserInputMapping.Instance.RemoveDuplicatesPlayers();
        base.ResetMappingsToDefaults();
    }

    /// <summary>Whether the command is given now by somebody who types.</summary>
    public bool GetKeyDownInText(ZelkCommands command)
    {
        foreach (var key in GetKeysForZelkCommand(command))
            if (key is KeyboardKey { IsPressedInText: true }) return true;
        return false;
    }

    /// <summary>The same keys have other names now.</summary>
    internal void OnLayoutChange() => KeyChangeCount++;

    public override void GetAllInputThatWasUsed(List<ISerializableControl> unmappedInput, ZelkCommands checkingForCommand)
    {
        var held = KeyboardKey.GetHeldModifiers();
        var allowsModifiers = KeyboardKey.DoesCommandAllowingModifiers(checkingForCommand);
        var flags = allowsModifiers ? held : KeyboardKey.ModifierFlags.DontCare;
        foreach (var code in AllowedKeyCodes)
        {
            if (IsSecondCode(code)) continue;
            // A tap may be shorter than a frame. A modifier may be the start of a combination: it counts by itself once it is let go.
            var isUsed = code.IsModifierKeycode()
                ? KeyboardKey.GetKeyUp(code)
                : (KeyboardKey.GetKey(code) || KeyboardKey.GetKeyDown(code)) && (held == KeyboardKey.ModifierFlags.None || allowsModifiers);
            if (!isUsed) continue;
            unmappedInput.Add(new KeyboardSerializableControl
            {
                keyCode = KeyboardKey.GoesByLetter(flags) ? KeyboardKey.Layout.FindLetter(code) : code,
                modifierFlags = flags,
            });
        }
    }
}
