namespace Zelk.Framework;

/// <summary>Switches for those who build the game.</summary>
public static class DebugOptions
{
    /// <summary>The mouse stands in for a finger.</summary>
    public static bool SimulateTouchesWithMouse;

    static DebugOptions() => StaticState.OnReset(static () => SimulateTouchesWithMouse = false);
}
