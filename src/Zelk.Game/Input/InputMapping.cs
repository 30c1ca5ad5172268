namespace Zelk.Input;

/// <summary>The front end through which the whole game reads its input, command by command.</summary>
public static partial class InputMapping
{
    public const int ActionSetCount = 3;
    public const float Deadzone = 0.1f;

    /// <summary>In seconds.</summary>
    public const float inputNavigationSourceChangeThreshold = 0.5f;

    static InputMapping()
    {
        Reset();
        StaticState.OnReset(Reset);
    }

    /// <summary>When a binding acts.</summary>
    public enum ActionSets
    {
        /// <summary>Always.</summary>
        None = 0,
        Gameplay = 1,
        Menu = 2,
    }

    /// <summary>Input is blocked up to this frame, and in it.</summary>
    public static int DisableInputUntilAfterFrame { get; private set; }

    public static bool IsEnabled => DisableInputUntilAfterFrame < Clock.Frame;

    public static bool IsInputDisabled => !IsEnabled;

    /// <summary>The controllers of the main player; none while input is blocked.</summary>
    public static List<IGameController> AllControllers => PlayerServiceManager.GetAllGameControllersForMainPlayer();

    /// <summary>Blocks input in this frame and in so many more. A longer block that runs already stays.</summary>
    public static void DisableInputTemporarily(int frameCount)
    {
        if (frameCount >= 0)
            DisableInputUntilAfterFrame = Math.Max(DisableInputUntilAfterFrame, Clock.Frame + frameCount);
    }

    /// <summary>Once a frame, before anybody asks for commands.</summary>
    public static void Update(bool isInGame)
    {
        PreviousLastControllerType = _lastControllerTypeAfterUpdate;
        UpdateTablet(isInGame);
        HoldPointer(isInGame);
        NoteTouchTime();
        CheckInputModules();
        // A cursor that moves is the controller in use, whether anybody asks for it or not.
        GetMouseDelta(ZelkCommands.CursorWheelDelta);
        UpdateVirtualPresses();
        _lastControllerTypeAfterUpdate = LastControllerType;
    }

    /// <summary>The game draws its own cursor.</summary>
    public static void UpdateCursorVisual() { }

    /// <summary>Play turns the wheel with every movement: it must not end at the edge of the screen.</summary>
    private static void HoldPointer(bool isInGame) =>
        Cursor.IsHeld = isInGame && MouseWrapper.MousePresent && !DebugOptions.SimulateTouchesWithMouse;

    private static void Reset()
    {
        DisableInputUntilAfterFrame = 0;
        LastControllerInput = null;
        LastControllerWithGlyphs = null;
        PreviousLastControllerType = _lastControllerTypeAfterUpdate = GameControllerType.Null;
        LastMadeInputAtUnscaledTime = -100f;
        LastHadTouchAtUnscaledTime = null;
        InputModulesChanged = null;
        disableWacom = true;
        _lastGotTouchesForFrame = -1;
        _inputModulesEnabled = null;
        s_touches.Clear();
        _virtualPresses.Clear();
    }
}
