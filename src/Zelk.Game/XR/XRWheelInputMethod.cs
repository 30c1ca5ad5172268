namespace Zelk.XR;

/// <summary>Turns the wheel and hits the drum with hands in the air.</summary>
public sealed class XRWheelInputMethod : WheelInputMethod
{
    public int? lastHandIndexToEngageWheel;
    public XRTutorialState? tutorialState;

    protected override WheelInputState CalculateWheelInputState(PlayState playState) => default;
}
