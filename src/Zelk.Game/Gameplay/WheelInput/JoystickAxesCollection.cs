namespace Zelk.Gameplay;

/// <summary>All axes that can turn the wheel.</summary>
public sealed class JoystickAxesCollection
{
    private const float SmallestMovement = 0.1f;

    private readonly List<JoystickAxisState> axisStates = [];

    public void Clear() => axisStates.Clear();

    public void RegisterStandardAxes(IGameController controller)
    {
        RegisterValueForAxis(
            controller, ZelkCommands.ControllerWheelDelta, controller.GetKeyValue(ZelkCommands.ControllerWheelDelta));
        RegisterValueForAxis(controller, ZelkCommands.ControllerWheelDelta_Left, GetButtonValue(controller));
        RegisterValueForAxis(
            controller, ZelkCommands.ControllerWheelDelta_Alt,
            controller.GetKeyValue(ZelkCommands.ControllerWheelDelta_Alt));
    }

    /// <summary>The buttons for left and right as one axis.</summary>
    public static float GetButtonValue(IGameController controller) => IsJumping(controller) ? 0f
        : controller.GetKeyValue(ZelkCommands.ControllerWheelDelta_Right) -
            controller.GetKeyValue(ZelkCommands.ControllerWheelDelta_Left);

    /// <summary>In a practice the cross of a gamepad leads from part to part. The sticks still turn the wheel.</summary>
    private static bool IsJumping(IGameController controller) =>
        PlayState.Active is { IsInPracticeMode: true } && controller.GetControllerType() != GameControllerType.Keyboard &&
        (controller.GetKey(ZelkCommands.Left) || controller.GetKey(ZelkCommands.Right));

    /// <summary>The spin that was flicked in this frame: to the right gives -1. Several axes add up.</summary>
    public int CalculateSnapDirection()
    {
        var direction = 0;
        for (var i = axisStates.Count - 1; i >= 0; i--)
        {
            var axis = axisStates[i];
            if (axis.registeredOnFrame != Clock.Frame)
            {
                axisStates.RemoveAt(i);
                continue;
            }
            if (axis.negativeDirection.Check(-axis.currentValue)) direction++;
            if (axis.positiveDirection.Check(axis.currentValue)) direction--;
        }
        return direction;
    }

    /// <summary>Notes down and answers whose axis is pushed farthest; none when all rest.</summary>
    public IGameController? AssignMovementToLargestAxis(PlayState playState)
    {
        IGameController? controller = null;
        var largest = SmallestMovement;
        foreach (var axis in axisStates)
            if (MathF.Abs(axis.currentValue) > largest)
                (largest, controller) = (MathF.Abs(axis.currentValue), axis.controller);
        playState.RegisterControllerWheelMove(controller);
        return controller;
    }

    private void RegisterValueForAxis(IGameController controller, ZelkCommands command, float value)
    {
        foreach (var known in axisStates)
        {
            if (known.command != command || known.controller != controller) continue;
            known.RegisterNewValue(value);
            return;
        }
        var axis = new JoystickAxisState(controller, command);
        axis.RegisterNewValue(value);
        axisStates.Add(axis);
    }
}
