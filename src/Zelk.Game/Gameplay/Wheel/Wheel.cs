namespace Zelk.Gameplay;

/// <summary>
/// The wheel: 24 slots of 15 degrees, blue and red in turn, that the player brings under the notes. What belongs to one
/// player's wheel is in <see cref="WheelState"/>.
/// </summary>
public static partial class Wheel
{
    /// <summary>0 is blue, 1 is red.</summary>
    public const int ColorCount = 2;

    /// <summary>Degrees of one slot.</summary>
    public const float ColorAngle = 15f;
    public const int WedgesPerColor = 4;
    public const float WedgeAngle = 3.75f;
    public const int WedgesInCircle = 96;
    public const int ColorCyclesInCircle = 12;

    /// <summary>After so many degrees the colours repeat.</summary>
    public const float ColorCycleAngle = ColorAngle * ColorCount;

    public const float trackWidthAngle = 30f;
    public const int maxColumnOffset = 4;
    public const float columnOffsetAngle = 3.75f;

    /// <summary>What the pads for beats show.</summary>
    public enum BeatAnimationState
    {
        None = 0,
        Idle = 1,
        Held = 2,
        ActiveBeat = 3,
    }

    public readonly record struct PrevFrameRotation(float distance, float deltaTime);

    public readonly record struct WheelFrame(float angleChange, float deltaTime);
}
