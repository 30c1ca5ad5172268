/*
 * Sums up the recorded frames that have come due since the last call and returns them as one
 * state. The index of the last frame played and the track time are kept between calls.
 */
namespace Zelk.Gameplay;

/// <summary>Tells the wheel again what it was told before.</summary>
public sealed class RecordedInputPlaybackWheelInput : WheelInputMethod
{
    private int hasPlayedBackUpToFrame;
    private float hasPlayBackToTime;

    protected override void OnEnable() => hasPlayedBackUpToFrame = -1;

    protected override WheelInputState CalculateWheelInputState(PlayState playState)
    {
        var state = default(WheelInputState);
        // Time running backwards means the track was restarted, so playback begins again at the
        // first frame.
        if (playState.currentTrackTime < hasPlayBackToTime) hasPlayedBackUpToFrame = -1;
        hasPlayBackToTime = playState.currentTrackTime;
        if (RecordedWheelInputs.GetRecordingForTrack(playState.TrackData) is not { RecordedInputs: var inputs }) return state;
        // Frames need not match those of the recording: with frames at 0.01, 0.02 and 0.03, a call
        // at 0.025 takes two and leaves the third.
        while (hasPlayedBackUpToFrame + 1 < inputs.Count && inputs[hasPlayedBackUpToFrame + 1].time <= hasPlayBackToTime)
        {
            var frame = inputs[++hasPlayedBackUpToFrame];
            // Cursors that turned nothing are not shown again.
            frame.state.cursorAngleDelta = frame.cursorDeltaToApplyToWheel;
            state.Add(frame.state);
            if (state.spinStartedThisFrame == 0) state.spinStartedThisFrame = frame.state.spinStartedThisFrame;
            state.shouldFailLeftSpins |= frame.state.shouldFailLeftSpins;
            state.shouldFailRightSpins |= frame.state.shouldFailRightSpins;
        }
        return state;
    }
}
