namespace Zelk.XR;

/// <summary>What each hand is for.</summary>
public sealed partial class XRPlayerRig
{
    /// <summary>Seconds for which a hand that has entered or left the wheel keeps its job.</summary>
    private const float KeepsModeFor = 0.1f;

    public XRHandMode GetExpectedHandMode(int handIndex, PlayState? playState)
    {
        // The player moves the wheel itself.
        if (XRSystem.Instance is { GlobalMenuAlpha: < 1f }) return XRHandMode.None;
        if (playState is null) return XRHandMode.UI;
        var mode = XRPlayerSettingsData.Instance?.GetModeForHand(handIndex) ?? XRHandMode.Auto;
        if (mode == XRHandMode.Auto) mode = hands.GetElementOrDefault(handIndex)?.HandModeOverride ?? XRHandMode.None;
        return mode == XRHandMode.Beat && !playState.HasBeatsForActiveSection() ? XRHandMode.None : mode;
    }

    /// <summary>A hand that points at the top of the rim turns the wheel, one beside it drums.</summary>
    private void UpdateAutomaticMode(XRHand hand, int index, PlayState playState)
    {
        var hit = CalculateIntersectionWithWheel(hand, wasInWheelLastFrame: false);
        var input = playState.wheelState.wheelInputMethods.xrInputMethod;
        var state = input?.GetDeviceStateForHand(hand) ?? default;
        // A hand that came into the wheel beside its top, or before the song began, still gets it there.
        var hasJob = hand.HandModeOverride is XRHandMode.WheelMove or XRHandMode.Beat;
        if ((hasJob && (state.prevWheelHitResult.isInWheel || hit.isInWheel ||
                playState.wheelState.time - state.isInWheelChangedAtTime <= KeepsModeFor)) ||
            XRSystem.Settings.Alive() is not { } settings) return;

        // A drumming hand must come nearer to the top before it gets the wheel, unless it held it last.
        var staysAtDrum = hand.HandModeOverride == XRHandMode.Beat && input?.lastHandIndexToEngageWheel != index;
        var reach = staysAtDrum ? settings.beatToWheelDetectionRange : settings.wheelToBeatDetectionRange;
        if (MathF.Abs(hit.angle) <= reach) hand.HandModeOverride = XRHandMode.WheelMove;
        else hand.HandModeOverride = playState.HasBeatsForActiveSection() ? XRHandMode.Beat : XRHandMode.None;
    }
}
