namespace Zelk.Gameplay;

/// <summary>
/// What one way of playing, or all of them together, asked of the wheel in a frame. All zero is nothing.
/// </summary>
public struct WheelInputState
{
    /// <summary>Degrees; positive turns the wheel to larger angles.</summary>
    public float cursorAngleDelta;
    public float desiredVisualLerpSpeed;
    public bool cursorIsHeld;

    /// <summary>The movement turns the wheel itself.</summary>
    public bool cursorIsEngaged;

    /// <summary>The wheel keeps its momentum when it is let go.</summary>
    public bool cursorIsFreeWhenDisengaged;
    public bool holdingWheel;
    public TapInstance? tappedWheel;
    public TapInstance? tappedDrum;
    public bool holdingDrum;

    /// <summary>Ticks from the release of this frame to the frame; null when nothing was let go.</summary>
    public int? ticksSinceWheelRelease;
    public int? ticksSinceDrumRelease;

    /// <summary>-1 to the right, 1 to the left, 0 for none.</summary>
    public int spinStartedThisFrame;

    /// <summary>Fails spins of direction -1.</summary>
    public bool shouldFailLeftSpins;

    /// <summary>Fails spins of direction 1.</summary>
    public bool shouldFailRightSpins;

    /// <summary>How near a spin is, from -1 to 1.</summary>
    public float currentSpinFeedbackAmount;

    /// <summary>Taps, holds and movements of another method or moment. The first tap counts.</summary>
    public void Add(in WheelInputState other)
    {
        tappedDrum ??= other.tappedDrum;
        tappedWheel ??= other.tappedWheel;
        cursorIsHeld |= other.cursorIsHeld;
        holdingWheel |= other.holdingWheel;
        holdingDrum |= other.holdingDrum;
        ticksSinceWheelRelease = GetLast(ticksSinceWheelRelease, other.ticksSinceWheelRelease);
        ticksSinceDrumRelease = GetLast(ticksSinceDrumRelease, other.ticksSinceDrumRelease);
        cursorIsFreeWhenDisengaged |= other.cursorIsFreeWhenDisengaged;
        cursorIsEngaged |= other.cursorIsEngaged;
        cursorAngleDelta += other.cursorAngleDelta;
    }

    public static int? GetLast(int? a, int? b) => a < b || b == null ? a : b;

    public struct TapInstance
    {
        /// <summary>How late the device tells of a press, in ticks.</summary>
        public int offset;

        /// <summary>From the press to the frame that sees it, in ticks.</summary>
        public int ticksSincePress;
        public int controllerId;
        public ZelkCommands command;

        /// <summary>The same finger or key also turns the wheel.</summary>
        public bool isSameInputForWheelMove;
    }
}
