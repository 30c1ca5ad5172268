namespace Zelk.Gameplay;

/// <summary>The wheel and all input to it in one frame.</summary>
public struct WheelInputFrameState
{
    public float time;
    public float wheelAngle;
    public float cursorAngle;
    public float cursorDeltaToApplyToWheel;
    public WheelInputState state;
}
