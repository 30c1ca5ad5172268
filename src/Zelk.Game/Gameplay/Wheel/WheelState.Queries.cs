/*
 * Answers questions about one wheel from its stored fields, largely by comparing time stamps with
 * the wheel's own clock; control by the computer is counted in frames instead.
 */
namespace Zelk.Gameplay;

public sealed partial class WheelState
{
    /// <summary>Moving so far one way counts as meant.</summary>
    public const float LooseWheelChangedDirectionThreshold = 10f;

    /// <summary>How long after the cursor the other devices have to be used for it to vanish.</summary>
    private const float CursorStaysFor = 1f;

    /// <summary>
    /// Wrapped, so going from 359 to 1 counts as 2 degrees and not as -358.
    /// </summary>
    public float AngleChange => Wheel.WrapToHalfCircle(currentAngle - prevFrameAngle);

    public bool IsSpinning => currentSpinningDirection != 0;

    public bool IsShaking => shakeCooldown >= time - lastShookAtTime;

    /// <summary>
    /// Falls over the cooldown from 1 to 1 - 1 / lastShakePower: with a power of 2 it ends at 0.5.
    /// The check first avoids dividing by zero.
    /// </summary>
    public float ShakeIntensity => shakeCooldown <= 0 || lastShakePower <= 0
        ? 0f
        : 1f - ((time - lastShookAtTime) / shakeCooldown).Clamp01() / lastShakePower;

    public float TimeSinceHeld => time - lastHeldAtTime;

    /// <summary>
    /// Exact equality works because the stamp is compared with the same clock value; it expires as
    /// soon as BeginFrame advances time.
    /// </summary>
    public bool IsBeingHeld => lastHeldAtTime == time;

    public bool IsAnyCursorEngaged => lastEngagedAtTime == time;

    public bool ShouldShowCursor =>
        inputState.timeLastUsedCursorInputMethod >= inputState.timeLastUsedNonCursorInputMethod + CursorStaysFor;

    public float TimeSinceDirectTouch => time - inputState.timeLastUsedDirectTouchInputMethod;

    public bool IsCpuControlled => cpuControlledUntilFrame >= Clock.Frame;

    public void UsedTouch(bool wasDirect)
    {
        inputState.timeLastUsedTouchInputMethod = time;
        if (wasDirect) inputState.timeLastUsedDirectTouchInputMethod = time;
    }

    /// <summary>
    /// Returned by reference, so callers change the stored tap state itself.
    /// </summary>
    public ref Wheel.BeatTapState GetTapStateForNoteType(NoteType noteType)
    {
        if ((noteType & NoteType.IsDrum) != 0) return ref inputState.drumTap;
        return ref inputState.wheelTap;
    }

    public void ClearShakeDetection()
    {
        lastShookAtTime = lastShakePower = shakeCooldown = 0f;
        ignoreShakesBeforeTime = time;
    }

    /// <summary>
    /// Covers this frame and the next; the maximum keeps a longer claim from being shortened.
    /// </summary>
    public void MakeCpuControlledThisFrame() =>
        cpuControlledUntilFrame = Math.Max(cpuControlledUntilFrame, Clock.Frame + 1);
}
