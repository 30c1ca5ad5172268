/*
 * Sorts key codes by their range in the enum, and checks flags against the modifiers held now, of
 * which there are none while keyboard input is prevented.
 */
namespace Zelk.Input;

public static class KeyboardKeyModifierHelpers
{
    public static bool IsModifierKeycode(this KeyCode code) => code is >= KeyCode.RightShift and <= KeyCode.RightWindows;

    public static bool IsHeldAtAll(this KeyboardKey.ModifierFlags flags) => (KeyboardKey.GetHeldModifiers() & flags) != 0;
}
