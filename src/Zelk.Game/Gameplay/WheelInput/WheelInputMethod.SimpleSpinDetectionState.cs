/*
 * Turns the movement of one input into spin starts, spin feedback and failed spins. Each call of
 * PerformDetection stands for one frame: GetMovement picks the movement, GetAverage smooths it
 * into two speeds, and Accumulate adds it to a leaking total and answers the angle that this total
 * must reach. Totals, timers and frame lists carry over between calls, so each input needs its own
 * instance. Detectors on one wheel share lastSpinDetectorToDisengage, which decides who follows
 * the coasting wheel.
 */
namespace Zelk.Gameplay;

public abstract partial class WheelInputMethod
{
    /// <summary>
    /// Finds the flick that starts a spin in the movement of one input. Movement adds up and leaks away, so that only a
    /// quick turn reaches the angle that counts.
    /// </summary>
    public sealed class SimpleSpinDetectionState
    {
        /// <summary>
        /// A spin under way counts as flicked anew when the short speed beats the longer average by
        /// this factor: at an average of 300 degrees a second, above 360.
        /// </summary>
        private const float Accelerating = 1.2f;
        private const float EngagedForLong = 0.15f;
        private const float AfterSpin = 0.25f;
        private static readonly TrackTick BeforeNextSpin = TrackTick.FromMilliseconds(75);

        public float velocityDetectionTime = 3.5f / 60f;
        public float averageVelocityDetectionTime = 0.075f;

        /// <summary>The time in which the whole angle leaks away.</summary>
        public float maxTime = 0.1f;

        /// <summary>In degrees.</summary>
        public float angleRequired = 10f;
        /// <summary>
        /// Caps the total at 12.5 degrees for a required 10, so that even a hard flick drops below
        /// the angle 0.025 s after the movement stops.
        /// </summary>
        public float clampAtAngleScalar = 1.25f;
        public bool resetCursorIfTapped;
        /// <summary>
        /// With the next field this makes a flick against the running spin harder: 15 degrees
        /// instead of 10, leaking away in 0.066 s instead of 0.1 s.
        /// </summary>
        public float inSpinOppositeDirectionMaxTimeScalar = 0.66f;
        public float inSpinOppositeDirectionAngleRequiredScalar = 1.5f;

        private readonly List<Wheel.WheelFrame> wheelFrames = [];
        private readonly List<Wheel.WheelFrame> velocityFrames = [];
        private int prevFrameSpinDirection;
        private float engagedTimer;
        private float disengageTimer;
        private int firstSpinSinceEngaged;
        private float totalMovement;
        private bool wasEngaged;

        /// <summary>As if the input had never moved.</summary>
        public void Reset()
        {
            wheelFrames.Clear();
            velocityFrames.Clear();
            (prevFrameSpinDirection, firstSpinSinceEngaged) = (0, 0);
            engagedTimer = disengageTimer = totalMovement = 0f;
            wasEngaged = false;
        }

        /// <param name="failIfRengaged">Grabbing a spinning wheel and not turning it on ends its spin.</param>
        public void PerformDetection(
            WheelInputMethod inputMethod, ref WheelInputState state, PlayState? playState, bool failIfRengaged)
        {
            // Without elapsed time the state stays as it came and no timer moves.
            if (playState is not { wheelState: { deltaTime: > 0f } wheel }) return;
            var movement = GetMovement(wheel, in state);
            var dt = wheel.deltaTime;
            var velocity = GetAverage(wheelFrames, movement, dt, velocityDetectionTime);
            // Times dt the speed is a movement again, which is what GetAverage takes.
            var averageVelocity = GetAverage(velocityFrames, velocity * dt, dt, averageVelocityDetectionTime);
            var required = Accumulate(playState, movement, dt);

            var direction = 0;
            if (MathF.Abs(totalMovement) >= required && totalMovement != 0f)
            {
                direction = MathF.Sign(totalMovement);
                // Forgetting the last direction lets a second spin the same way start although the
                // total never fell. As velocityFrames is cleared at each start, the average begins
                // again at the current speed, and only a further rise gets here.
                if (velocity * direction > averageVelocity * direction * Accelerating) prevFrameSpinDirection = 0;
                if (firstSpinSinceEngaged == 0) firstSpinSinceEngaged = direction;
                state.currentSpinFeedbackAmount = direction;
            }
            else state.currentSpinFeedbackAmount = (totalMovement / required).Clamp(-1f, 1f);

            var wasEngagedShortly = engagedTimer < EngagedForLong;
            engagedTimer += dt;
            disengageTimer += dt;
            // Holds in the one frame in which the timer passes 0.15 s, so at most once for each
            // grab. It must come before the return below, which ends frames without a change of
            // direction.
            if (failIfRengaged && wasEngagedShortly && engagedTimer >= EngagedForLong)
                FailOtherSpins(inputMethod, wheel, ref state);

            // A total that stays above the angle gives one start; falling below it stores 0, which
            // readies the next.
            if (direction == prevFrameSpinDirection) return;
            if (direction != 0) velocityFrames.Clear();
            state.spinStartedThisFrame = prevFrameSpinDirection = direction;
        }

        /// <summary>
        /// What the input does, and for a moment after it let go what the coasting wheel does. Of several inputs only
        /// the last one to let go follows the wheel.
        /// </summary>
        private float GetMovement(WheelState wheel, in WheelInputState state)
        {
            if (state.cursorIsEngaged)
            {
                // A new grab starts from nothing, so that earlier turning or coasting does not
                // count towards its flick.
                if (!wasEngaged || (resetCursorIfTapped && state.tappedWheel != null))
                {
                    totalMovement = engagedTimer = 0f;
                    prevFrameSpinDirection = firstSpinSinceEngaged = 0;
                    wasEngaged = true;
                    wheelFrames.Clear();
                }
                return state.cursorAngleDelta;
            }
            if (wasEngaged)
            {
                disengageTimer = 0f;
                // Takes the coasting wheel from the detector that let go before, which gets 0 from
                // then on.
                wheel.lastSpinDetectorToDisengage = this;
                wasEngaged = false;
            }
            if (wheel.lastSpinDetectorToDisengage != this) return 0f;
            // Counts in full until 0.1 s after the release, by half at 0.15 s and not at all from
            // 0.2 s.
            return wheel.inertialWheelMovementThisFrame * ((0.2f - disengageTimer) / 0.1f).Clamp01();
        }

        /// <summary>Answers the angle that counts as a flick.</summary>
        private float Accumulate(PlayState playState, float movement, float dt)
        {
            float required = angleRequired, leakTime = maxTime;
            var total = totalMovement + movement;
            var against = -GetRunningSpinDirection(playState);
            if (against != 0 && MathF.Sign(total) == against)
            {
                required *= inSpinOppositeDirectionAngleRequiredScalar;
                leakTime *= inSpinOppositeDirectionMaxTimeScalar;
            }
            // With 10 degrees and 0.1 s a frame of 1/60 s leaks 1.67 degrees, so a steady turn
            // below 100 degrees a second never adds up.
            total = MathUtils.MoveTowards(total, 0f, dt * required / leakTime);
            totalMovement = total.ClampMagnitude(required * clampAtAngleScalar);
            return required;
        }

        /// <summary>The spin that should go on; 0 once the next one is due.</summary>
        private static int GetRunningSpinDirection(PlayState playState)
        {
            if (!playState.wheelState.IsSpinning || playState is not { ScoreState: { noteData: { } noteData } score })
                return 0;
            var tick = playState.CurrentTrackTick;
            if (noteData.SpinnerSections.GetSection(score.lastSpinSectionEntered) is not { } section ||
                tick >= section.EndTrackingTick) return 0;
            var leniency = GameplayVariables.Instance.spins.beforeLeniencyTicks;
            // From 75 ms ahead of the next section's leniency the answer is 0, and a flick the
            // other way needs only the plain angle again.
            var isNextDue = noteData.SpinnerSections.GetSection(section.SectionIndex + 1) is { } next &&
                tick > next.TickRange.min - leniency - BeforeNextSpin;
            return isNextDue ? 0 : section.direction;
        }

        private void FailOtherSpins(WheelInputMethod inputMethod, WheelState wheel, ref WheelInputState state)
        {
            // A spin that another method brought within the last 0.25 s is left alone.
            if (inputMethod != wheel.lastGotSpinBecauseOfInputMethod &&
                wheel.time - wheel.lastGotSpinAtTime <= AfterSpin) return;
            // Without a flick since the grab both are set. A first flick of 1 sets only
            // shouldFailLeftSpins, which spares spins of its own direction.
            state.shouldFailRightSpins |= firstSpinSinceEngaged <= 0;
            state.shouldFailLeftSpins |= firstSpinSinceEngaged >= 0;
        }

        /// <summary>Adds a movement and answers the speed over the latest while; older frames are dropped.</summary>
        private static float GetAverage(List<Wheel.WheelFrame> frames, float movement, float dt, float overTime)
        {
            frames.Add(new Wheel.WheelFrame(movement, dt));
            float sum = 0f, time = 0f;
            for (var i = frames.Count - 1; i >= 0; i--)
            {
                sum += frames[i].angleChange;
                time += frames[i].deltaTime;
                // The frame that crosses the limit counts whole while the time is cut: at 1/60 s a
                // frame and 3.5/60 s, four frames are summed and divided by 3.5. With too few
                // frames their real time divides.
                if (time < overTime) continue;
                time = overTime;
                frames.RemoveRange(0, i);
                break;
            }
            return MathUtils.SafeRatio0(sum, time);
        }
    }
}
