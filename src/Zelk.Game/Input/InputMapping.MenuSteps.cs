namespace Zelk.Input;

public static partial class InputMapping
{
    private const float StickStep = 0.8f;

    /// <summary>
    /// Lets players who do not drive the menus choose something of their own: -1 for a step to the left, 1 for one to the
    /// right. A stick steps once each time it is pushed, a key at each press.
    /// </summary>
    /// <param name="alsoFromMenus">Also those who drive the menus, where these have no use for such steps.</param>
    public static int HandleHorizontalMovementFromControllers(
        IReadOnlyList<IGameController> controllers, ref int? joystickDirLastFrame, bool alsoFromMenus = false)
    {
        var stick = 0f;
        var direction = 0;
        foreach (var controller in new BasicListEnumerator<IGameController>(controllers))
        {
            if (!alsoFromMenus && AllControllers.Contains(controller)) continue;
            var value = controller.GetKeyValue(ZelkCommands.JoystickMenu);
            if (MathF.Abs(value) > MathF.Abs(stick)) stick = value;
            direction = controller.GetKeyDown(ZelkCommands.Left) ? -1 : controller.GetKeyDown(ZelkCommands.Right) ? 1 : 0;
            if (direction != 0) break;
        }
        var step = MathF.Abs(stick) > StickStep ? MathF.Sign(stick) : 0;
        var hasChanged = joystickDirLastFrame is { } last && last != step;
        joystickDirLastFrame = step;
        return hasChanged && step != 0 ? step : direction;
    }
}
