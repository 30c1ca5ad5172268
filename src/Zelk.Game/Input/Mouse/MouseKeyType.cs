/*
 * Tells which part of the mouse a binding reads: a button, the cursor or the wheel.
 */
namespace Zelk.Input;

public enum MouseKeyType
{
    Button = 0,
    CursorPosition = 1,
    MouseWheel = 2,
}
