namespace Zelk.Input;

/// <summary>The front end through which the whole game reads its input.</summary>
public static partial class InputMapping
{
    public const int ActionSetCount = 3;

    static InputMapping() => StaticState.OnReset(static () => DisableInputUntilAfterFrame = 0);

    /// <summary>Input is blocked up to this frame, and in it.</summary>
    public static int DisableInputUntilAfterFrame { get; set; }

    public static bool IsEnabled => DisableInputUntilAfterFrame < Clock.Frame;

    /// <summary>When a binding acts.</summary>
    public enum ActionSets
    {
        /// <summary>Always.</summary>
        None = 0,
        Gameplay = 1,
        Menu = 2,
    }
}
