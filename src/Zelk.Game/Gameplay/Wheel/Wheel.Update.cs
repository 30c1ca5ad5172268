/*
 * Runs the wheel's part of a frame, with playState.wheelState as the shared state. UpdateWheel
 * first finds out whether a spin is held, then collects controllers, combines the input and passes
 * on the taps. With that it moves the wheel by spin, hand or coasting, and afterwards detects new
 * spins, records the frame and looks for shaking. The order matters, since most steps read what an
 * earlier one has written to the wheel.
 */
namespace Zelk.Gameplay;

public static partial class Wheel
{
    /// <summary>
    /// Serves as the smallest duration for working out a speed as well as the smallest speed that
    /// counts as a flick.
    /// </summary>
    private const float NoMovement = 0.001f;

    /// <summary>Once a frame, before judging: asks every way to play for its input and moves the wheel by it.</summary>
    public static void UpdateWheel(PlayState playState)
    {
        var wheel = playState.wheelState;
        var isInGame = Track.IsPlaying || playState.IsPreview;
        wheel.BeginFrame(playState.DeltaTime, isInGame);
        if (playState.thisFrame.alwaysPassNotes) wheel.ClearShakeDetection();
        var spinDirection = CheckIsInSpin(playState, isInGame);
        wheel.isInActiveScratch = IsInActiveScratch(playState);

        wheel.wheelInputMethods.ApplySettings(playState);
        GatherControllers(playState, isInGame);
        var input = CombineInput(playState, isInGame);
        if (!input.state.cursorIsHeld) wheel.hasLetGoOfCursorSinceStartingSpin = true;
        TellTaps(playState, input.state);
        // Needs the taps that TellTaps has just stored. Setting the direction to 0 here lets the
        // rest of this frame run as if the spin were over.
        if (EndsSpinByTap(playState)) spinDirection = 0;
        wheel.cursorAngle = WrapToCircle(wheel.cursorAngle + input.state.cursorAngleDelta);

        if (spinDirection != 0) KeepSpinning(wheel, spinDirection);
        else
        {
            StopSpinning(playState);
            if (input.movedWhileEngaged) wheel.hasEngagedWheelSinceLastSpin = true;
        }
        // During a spin the wheel coasts even if the cursor is engaged, so the hand does not turn
        // it.
        if (input.state.cursorIsEngaged && spinDirection == 0) TurnByHand(playState, input);
        else Coast(playState);
        // Done once for both ways of moving: 355 plus 10 becomes 5.
        wheel.currentAngle = WrapToCircle(wheel.currentAngle);

        // Comes after the movement, so a spin found here does not change how the wheel moved in
        // this frame.
        DetectSpins(playState);
        UpdateHeat(playState);
        SetBeatState(playState, wheel.beatAnimState);
        if (spinDirection == 0 && input.state.holdingWheel) wheel.lastHeldAtTime = wheel.time;
        if (spinDirection == 0 && input.state.cursorIsEngaged) wheel.lastEngagedAtTime = wheel.time;
        RecordFrame(playState, input);
        // Approaches the wanted value by at most 10 per second, so from 0 to 5 takes half a
        // second. A spin brings it back down to 0.
        wheel.currentVisualLerpSpeed = MathUtils.MoveTowards(
            wheel.currentVisualLerpSpeed, spinDirection == 0 ? input.state.desiredVisualLerpSpeed : 0f,
            wheel.deltaTime * 10f);
        DetectWheelShake(playState);
    }

    /// <summary>The direction of the spin that is being held; 0 for none.</summary>
    public static int CheckIsInSpin(PlayState? playState, bool isInGame)
    {
        if (playState is not { ScoreState: { noteData: { } noteData } score, wheelState: { } wheel }) return 0;
        // Reset before the checks, so that each return of 0 below leaves no old direction behind.
        wheel.spinnerDirection = 0;
        if (!isInGame)
        {
            wheel.disableFrictionUntilGrabbedAgainOrInSpin = false;
            return 0;
        }
        if (noteData.SpinnerSections.GetSection(score.lastSpinSectionEntered) is not { } section) return 0;
        // A spin ends in one of three ways: its time is over, its end note was tapped, or the
        // player did not sustain it. The last tick still belongs to it.
        if (playState.CurrentTrackTick > section.TickRange.max ||
            score.spinSectionStates.GetElementRef(section.SectionIndex).hasTappedEndNote ||
            !score.GetSustainState(section.FirstNoteIndex).IsSustained) return 0;

        if (GameplayVariables.Instance.spins.stopInstantly && section.EndingType == SpinnerEnding.None)
            wheel.snapWheelWhenNoLongerAccelerating = true;
        return wheel.spinnerDirection = section.direction;
    }

    private static bool IsInActiveScratch(PlayState playState)
    {
        if (playState.NoteData is not { } noteData) return false;
        var note = noteData.GetLastNoteIndexBeforeTick(playState.CurrentTrackTick);
        // The scratch is found through the last note before now, which may lie far back, so the
        // time is checked as well.
        return noteData.ScratchSections.GetSectionForNote(note) is { } scratch &&
            scratch.TickRange.ContainsInclusive(playState.CurrentTrackTick) &&
            !playState.ScoreState.GetSustainState(scratch.FirstNoteIndex).IsDoneWith;
    }

    private static void GatherControllers(PlayState playState, bool isInGame)
    {
        // Cleared first, so that outside the game, or with input mapping off, no controller of an
        // earlier frame remains.
        playState.controllers.Clear();
        if (isInGame && InputMapping.IsEnabled)
            PlayerServiceManager.Instance?.GetAllControllersForPlayerId(
                playState.controllers, playState.ControllerPlayerId, alwaysIncludeIdZero: false);
    }

    private static void TellTaps(PlayState playState, in WheelInputState input)
    {
        ref var taps = ref playState.wheelState.inputState;
        taps.drumTap.NewFrame(input.tappedDrum, input.holdingDrum, GetTick(input.ticksSinceDrumRelease));
        taps.wheelTap.NewFrame(input.tappedWheel, input.holdingWheel, GetTick(input.ticksSinceWheelRelease));

        // Counts back from now to the moment of release, which can lie between two frames. With no
        // release reported, it gives the current tick.
        TrackTick GetTick(int? before) =>
            playState.CurrentTrackTick - TrackGameplayLogic.GetTicksOfMusic(playState, before ?? 0);
    }

    private static void DetectSpins(PlayState playState)
    {
        var wheel = playState.wheelState;
        int started = 0;
        bool failLeft = false, failRight = false;
        var feedback = 0f;
        foreach (var method in wheel.wheelInputMethods)
        {
            if (!method.IsEnabled) continue;
            method.PerformSpinDetection(playState);
            ref var state = ref method.CurrentState;
            failLeft |= state.shouldFailLeftSpins;
            failRight |= state.shouldFailRightSpins;
            // The first method with a spin decides the direction. The later ones still run their
            // detection and can still fail spins, which is why this check stands below those
            // steps.
            if (started != 0) continue;
            started = Math.Sign(state.spinStartedThisFrame);
            // A started spin gives full feedback of 1 or -1; until then the strongest amount of
            // the methods so far is kept, whichever its sign.
            feedback = started != 0 ? started : feedback.MaxAbs(state.currentSpinFeedbackAmount);
        }

        if (playState.NoteData.GetSectionForTick<SpinnerSection>(playState.CurrentTrackTick) is { } section)
        {
            var leniency = GameplayVariables.Instance.spins.afterLeniencyTicks;
            // Close to either end of a spin, failing is forgiven. With a section from 1000 to 2000
            // and a leniency of 100, failures count from 1100 to 1900. Outside a section they pass
            // unchanged.
            var isStrict = playState.CurrentTrackTick >= section.TickRange.min + leniency &&
                playState.CurrentTrackTick <= section.TickRange.max - leniency;
            failLeft &= isStrict;
            failRight &= isStrict;
        }
        (wheel.spinStartedThisFrame, wheel.spinFeedbackAmount) = (started, feedback);
        (wheel.shouldFailLeftSpins, wheel.shouldFailRightSpins) = (failLeft, failRight);
        if (started != 0) wheel.lastSpunAtTime = wheel.time;
    }

    private static void RecordFrame(PlayState playState, in CombinedInput input)
    {
        var wheel = playState.wheelState;
        // The last frame has to be moved over before the new one takes its place below.
        wheel.previousInputFrame = wheel.currentInputFrame;
        var state = input.state;
        state.desiredVisualLerpSpeed = 0f;
        state.cursorIsFreeWhenDisengaged = false;
        // These four come from the wheel, where DetectSpins has put the result for all methods
        // together, with failures near a spin's ends already taken out. So it has to run before
        // this.
        state.spinStartedThisFrame = wheel.spinStartedThisFrame;
        state.shouldFailLeftSpins = wheel.shouldFailLeftSpins;
        state.shouldFailRightSpins = wheel.shouldFailRightSpins;
        state.currentSpinFeedbackAmount = wheel.spinFeedbackAmount;
        wheel.currentInputFrame = new WheelInputFrameState
        {
            time = playState.currentTrackTime,
            wheelAngle = wheel.currentAngle,
            cursorAngle = wheel.cursorAngle,
            cursorDeltaToApplyToWheel = input.engagedDelta,
            state = state,
        };
        if (DebugOptions.RecordInput) RecordedWheelInputs.AddRecordedState(playState, wheel.currentInputFrame);
    }
}
