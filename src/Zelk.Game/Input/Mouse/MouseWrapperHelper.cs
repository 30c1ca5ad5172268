/*
 * Tells whether the pointer is on the screen, by turning its pixels into a fraction of the
 * screen's size.
 */
namespace Zelk.Input;

public static class MouseWrapperHelper
{
    private const float Tolerance = 0.0001f;

    public static bool MouseIsInScreenBounds
    {
        get
        {
            // The size counts as at least one pixel each way, so that a screen of size zero is no
            // division by zero.
            var position = MouseWrapper.MousePosition / Vector2.Max(Game.ScreenDimensions, Vector2.One);
            return IsInBounds(position.X) && IsInBounds(position.Y);
        }
    }

    private static bool IsInBounds(float part) => part is >= -Tolerance and <= 1f + Tolerance;
}
