namespace Zelk.Input;

public static class MouseWrapperHelper
{
    private const float Tolerance = 0.0001f;

    public static bool MouseIsInScreenBounds
    {
        get
        {
            var position = MouseWrapper.MousePosition / new Vector2(Math.Max(Window.Width, 1), Math.Max(Window.Height, 1));
            return IsInBounds(position.X) && IsInBounds(position.Y);
        }
    }

    private static bool IsInBounds(float part) => part is >= -Tolerance and <= 1f + Tolerance;
}
