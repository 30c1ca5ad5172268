/*
 * Turns a hand in the drum zone into a drum hit and a held drum. HitDrum compares this frame with
 * prevWheelHitResult, in which Remember has stored holdsDrum for such hands, so a hit starts in
 * the first frame of holding. The pressure it adds up is played later by Feel.
 */
namespace Zelk.XR;

public sealed partial class XRWheelInputMethod
{
    /// <summary>How long until a hand in the drum zone would hit a beat; zero now.</summary>
    public TrackTick TicksUntilBeatsValid(PlayState? playState)
    {
        // Zero lets a hit count, so the drum can be struck while the tutorial waits.
        if (playState is not { ScoreState.noteData: { } notes } || tutorialState is { StopGame: true }) return TrackTick.Zero;
        var (now, window) = (playState.CurrentTrackTick, GameplayVariables.Instance.MaxAccuracyTickRange * 2);
        return notes.GetTicksToClosestBeatInRange(new TrackTickRange(now - window, now + window));
    }

    private void HitDrum(in Frame frame, ref WheelInputState state, ref DeviceState device, ref HandFrame own)
    {
        var isInZone = own.hit.isInWheel;
        if (!isInZone) device.enteredZoneSafely = false;
        else
            device.enteredZoneSafely |= TicksUntilBeatsValid(frame.PlayState) != TrackTick.Zero ||
                own.controller.GetKey(ZelkCommands.TapDrumButton);
        own.holdsDrum = own.isTouching = isInZone && !device.enteredZoneSafely;
        WheelInputMethodsHelpers.AssignTapInstance(
            ref state, NoteType.DrumStart, frame.PlayState, own.controller,
            own.holdsDrum && !device.prevWheelHitResult.isInWheel, own.holdsDrum);
        if (state.tappedDrum is not null) device.startedHitAtTime = GlobalTime;
        device.accumulatedVibrationAmount = own.holdsDrum
            ? device.accumulatedVibrationAmount + GetPressure(frame.Settings, in device, in own) : 0f;
    }

    /// <summary>How much deeper the stick is than in the last frame.</summary>
    private static float GetPressure(XRSystemSettings settings, in DeviceState device, in HandFrame own)
    {
        if (settings.vibrationSettings is not { beatDistanceVibrationCurve: { } curve } vibration) return 0f;
        var now = curve.Evaluate(vibration.beatDistancePriorScale * own.hit.distanceToWheel);
        var before = curve.Evaluate(vibration.beatDistancePriorScale * device.prevWheelHitResult.distanceToWheel);
        // Signed, so pressing in and drawing back to the same depth cancel out.
        return (now - before) * vibration.beatDistancePostScale;
    }
}
