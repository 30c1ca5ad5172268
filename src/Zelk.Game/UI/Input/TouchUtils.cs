namespace Zelk.UI;

public static class TouchUtils
{
    /// <summary>Whether the finger of this number is on the screen; for a negative one, whether the left mouse button is held.</summary>
    public static bool IsPointerDown(int pointerId)
    {
        if (pointerId < 0)
            return InputDevices.Mouse?.Buttons[0].IsPressed ?? false;

        var touches = InputDevices.TouchScreen?.Touches;
        for (var i = 0; i < touches.GetLengthOrZero(); i++)
        {
            if (touches![i].id == pointerId)
                return touches[i].phase is not (TouchPhase.Ended or TouchPhase.Canceled);
        }

        return false;
    }
}
