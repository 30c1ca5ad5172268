namespace Zelk.Input;

public static partial class InputMapping
{
    private const double LongestTap = 0.5;
    private const float FarthestTap = 25f;

    /// <summary>
    /// The player wants to get on: a tap, a click, or what confirms a choice. Works while input is blocked. Whoever is asked
    /// something answers that.
    /// </summary>
    public static bool DidPressSkipInput()
    {
        if (ModalMessageDialog.Instance is { IsActive: true }) return false;
        var blockedUntil = DisableInputUntilAfterFrame;
        DisableInputUntilAfterFrame = 0;
        var isPressed = GetKeyDown(ZelkCommands.Submit) || WasTapped() || MouseWrapper.GetMouseButtonDown(0);
        DisableInputUntilAfterFrame = blockedUntil;
        return isPressed;
    }

    public static bool IsHoldingSkipInput()
    {
        var blockedUntil = DisableInputUntilAfterFrame;
        DisableInputUntilAfterFrame = 0;
        var isHeld = GetKey(ZelkCommands.Submit) || MouseWrapper.GetMouseButton(0);
        DisableInputUntilAfterFrame = blockedUntil;
        return isHeld;
    }

    private static bool WasTapped()
    {
        foreach (var touch in new BasicListEnumerator<Touch>(InputDevices.TouchScreen?.Touches))
            if (touch.phase == TouchPhase.Ended && touch.time - touch.startTime < LongestTap &&
                Vector2.DistanceSquared(touch.position, touch.startPosition) < FarthestTap * FarthestTap) return true;
        return false;
    }
}
