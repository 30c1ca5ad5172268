namespace Zelk.Framework;

/// <summary>Switches for those who build the game.</summary>
public static class DebugOptions
{
    /// <summary>The mouse stands in for a finger.</summary>
    public static bool SimulateTouchesWithMouse;

    /// <summary>A play can fail.</summary>
    public static bool AllowFailure = true;
    public static bool AllowMultiplierSounds;
    public static bool EnableTimingFeedback = true;
    public static bool EnableNoteParticles = true;
    public static bool HideHud;
    public static float InvincibilityDurationAfterUsingEditor = 0.1f;

    static DebugOptions() => StaticState.OnReset(static () =>
    {
        SimulateTouchesWithMouse = AllowMultiplierSounds = HideHud = false;
        AllowFailure = EnableTimingFeedback = EnableNoteParticles = true;
    });
}
