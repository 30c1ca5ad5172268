/*
 * Holds static switches that any code can read and write directly, with starting values from their
 * initializers. The static constructor hands StaticState a callback that writes starting values
 * again, so that what was switched before a reset does not last beyond it.
 */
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
    public static bool EnableSpectrumProcessor = true;
    public static bool HideHud;
    public static bool EnableTrackCamera = true;
    public static bool ShowTimingLeniencyOfNotes;
    public static bool ShowWheelSpinFeedbackOnTrack;
    public static bool ShowWheelShakeOnTrack;
    public static int ShowWheelInputMethodDebug = -1;
    public static float InvincibilityDurationAfterUsingEditor = 0.1f;

    /// <summary>
    /// Runs once, after the initializers, when the class is first used. Starting values stand here
    /// a second time, so a changed initializer needs the same change here.
    /// </summary>
    static DebugOptions() => StaticState.OnReset(static () =>
    {
        SimulateTouchesWithMouse = AllowMultiplierSounds = HideHud = false;
        ShowTimingLeniencyOfNotes = ShowWheelSpinFeedbackOnTrack = ShowWheelShakeOnTrack = false;
        ShowWheelInputMethodDebug = -1;
        EnableTrackCamera = true;
        AllowFailure = EnableTimingFeedback = EnableNoteParticles = EnableSpectrumProcessor = true;
    });
}
