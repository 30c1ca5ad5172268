/*
 * Answers what the main player's controllers give for a command by going through AllControllers
 * and merging their answers: yes if one says yes, a sum for values and sticks, the largest for
 * movement. Except for scrolling, asking has a side effect: a controller that gives enough input
 * is passed to SetLastControllerInput, which decides whether it becomes the one in use. GetKeyDown
 * and GetKey also take in the presses queued by AddVirtualPress.
 */
namespace Zelk.Input;

public static partial class InputMapping
{
    private const float UsedValue = 0.1f;
    private const float UsedJoystickLengthSquared = 0.5f;

    /// <param name="specificType">Only controllers of this type count, unless it is null.</param>
    /// <param name="excludeType">Those of this type do not.</param>
    public static bool GetKeyDown(
        ZelkCommands command,
        GameControllerType specificType = GameControllerType.Null,
        GameControllerType excludeType = GameControllerType.Null)
    {
        if (IsInputDisabled) return false;
        var isDown = false;
        foreach (var controller in AllControllers)
        {
            var type = controller.GetControllerType();
            if (specificType != GameControllerType.Null && type != specificType) continue;
            if (excludeType != GameControllerType.Null && type == excludeType) continue;
            if (!controller.GetKeyDown(command)) continue;
            isDown = true;
            SetLastControllerInput(controller);
        }
        // The virtual press is checked first because the check also stamps it with the frame in
        // which it was seen. Behind isDown, a real key would short-circuit that, and the press
        // could act in a later frame. The type filters do not apply to it.
        return CheckVirtualPressForCommand(command) || isDown;
    }

    /// <summary>Held, or pressed for less than a frame.</summary>
    public static bool IsGiven(ZelkCommands command) => GetKey(command) || GetKeyDown(command);

    public static bool GetKey(ZelkCommands command)
    {
        if (IsInputDisabled) return false;
        var isHeld = false;
        foreach (var controller in AllControllers)
        {
            if (!controller.GetKey(command)) continue;
            isHeld = true;
            SetLastControllerInput(controller);
        }
        return CheckVirtualPressForCommand(command) || isHeld;
    }

    public static bool GetKeyUp(ZelkCommands command)
    {
        var isUp = false;
        foreach (var controller in AllControllers)
        {
            if (!controller.GetKeyUp(command)) continue;
            isUp = true;
            SetLastControllerInput(controller);
        }
        return isUp;
    }

    /// <summary>What all controllers give together.</summary>
    public static float GetKeyValue(ZelkCommands command)
    {
        var sum = 0f;
        foreach (var controller in AllControllers)
        {
            var value = controller.GetKeyValue(command);
            sum += value;
            if (MathF.Abs(value) > UsedValue) SetLastControllerInput(controller);
        }
        // Not clamped: two controllers at 0.8 give 1.6, while 0.8 and -0.8 give 0 though both
        // count as used.
        return sum;
    }

    /// <summary>What all controllers give together.</summary>
    public static Vector2 GetJoystick(ZelkCommands command)
    {
        var sum = Vector2.Zero;
        foreach (var controller in AllControllers)
        {
            var stick = controller.GetJoystick(command);
            sum += stick;
            // The limit is for the squared length, about 0.71 in plain length: (0.6, 0.6) gives
            // 0.72 and counts, (0.5, 0.5) gives just 0.5 and does not.
            if (stick.LengthSquared() > UsedJoystickLengthSquared) SetLastControllerInput(controller);
        }
        return sum;
    }

    /// <summary>The largest movement that a controller gives.</summary>
    public static Vector2 GetMouseDelta(ZelkCommands command)
    {
        var largest = Vector2.Zero;
        foreach (var controller in AllControllers)
        {
            var delta = controller.GetMouseDelta(command);
            // A delta of zero never gets past this, so a resting cursor does not become the
            // controller in use. Update relies on that when it calls this method for its side
            // effect alone.
            if (delta.LengthSquared() <= largest.LengthSquared()) continue;
            largest = delta;
            SetLastControllerInput(controller);
        }
        return largest;
    }

    /// <summary>The largest on each axis; nothing for a player who does not want the wheel to scroll.</summary>
    public static Vector2 GetScrollDelta()
    {
        if (PlayerServiceManager.Instance is not { DataServiceInitialized: true } manager ||
            manager.GetValue(nameof(PlayerSettingsData.EnableMouseScrollWheel)) is not { Value: > 0 }) return Vector2.Zero;
        var largest = Vector2.Zero;
        foreach (var controller in AllControllers)
        {
            if (controller is not IGameControllerWithScrollDelta scrolling) continue;
            var delta = scrolling.GetScrollDelta();
            // Each axis is chosen by itself and keeps its sign: (3, -1) and (-2, -5) give (3, -5).
            if (MathF.Abs(delta.X) > MathF.Abs(largest.X)) largest.X = delta.X;
            if (MathF.Abs(delta.Y) > MathF.Abs(largest.Y)) largest.Y = delta.Y;
        }
        return largest;
    }
}
