/*
 * Works out visualAngle, the angle at which the wheel is drawn, from currentAngle, the angle that
 * is played. GetVisualSpin decides whether a spin is shown in this frame; if so, SpinVisibly
 * drives the drawn wheel, otherwise Follow or FollowWithAssistance brings it after the played one.
 * They share the WheelState and rely on the previous angles saved at the start of the frame.
 * SpinVisibly and FollowWithAssistance can also write currentAngle, so a change here can alter
 * what is judged.
 */
namespace Zelk.Gameplay;

/// <summary>
/// Where the wheel is drawn. It eases after the played wheel, runs by itself through spins, and may lean towards the
/// next note for those who play by touch.
/// </summary>
public static partial class Wheel
{
    private const float LargestGap = 2f;

    /// <param name="fade">From 0 to 1 while a spin that ends with another one runs out.</param>
    private static int GetVisualSpin(PlayState playState, SpinnerSection? section, out float fade)
    {
        fade = 0f;
        var spinning = playState.wheelState.currentSpinningDirection;
        if (section is not { } spin) return spinning;
        var tick = playState.CurrentTrackTick;
        if (spin.EndingType == SpinnerEnding.Spinner)
        {
            var leniency = GameplayVariables.Instance.spins.afterLeniencyTicks;
            // Ticks until the leniency after the section runs out. With a leniency of 100, a tick
            // 25 past the end leaves 75, and fade becomes 0.25; before the end the quotient is
            // clamped to 1 and fade stays 0.
            var left = (long)(spin.TickRange.max + leniency - tick);
            if (left < 0) return spinning;
            fade = 1f - (leniency > 0 ? ((float)left / leniency).Clamp01() : left > 0 ? 1f : 0f);
            return spin.direction;
        }
        var isHeld = playState.ScoreState.GetSustainState(spin.FirstNoteIndex).IsSustained;
        var isTapped = playState.ScoreState!.spinSectionStates.GetElementRef(spin.SectionIndex).hasTappedEndNote;
        return isHeld && !isTapped && tick <= spin.TickRange.max ? spin.direction : spinning;
    }

    private static void SpinVisibly(PlayState playState, SpinnerSection? section, int direction, float fade)
    {
        var wheel = playState.wheelState;
        var spins = GameplayVariables.Instance.spins;
        // The logarithm is negative for a friction between 0 and 1, so speed below is the steady
        // speed at which acceleration and friction balance, signed by direction.
        double dt = wheel.deltaTime, friction = Math.Log(GameplayInputSettings.Instance.SpinningFriction);
        var speed = -1.0 / friction * spins.spinAcceleration * direction;
        var move = speed * dt;
        ref var sustain = ref playState.ScoreState.GetSustainState(section?.FirstNoteIndex ?? -1);
        if (sustain.IsSustained)
        {
            // It sets off faster than it can keep up.
            var since = (playState.CurrentTrackTick - sustain.CurrentSustainStartedAtTick).ToSeconds();
            // The share of the extra starting speed that friction has left at the beginning of
            // this frame. With a multiplier of 3 and a share of 0.5, start is twice the steady
            // speed.
            var left = Math.Exp(Math.Max(since - dt, 0.0) * friction);
            var start = speed * (spins.startVisualSpeedMultiplier * left + 1.0 - left);
            // The decaying extra speed is integrated over the frame, so the distance does not
            // depend on the frame rate.
            move += (start - speed) * (Math.Exp(dt * friction) - 1.0) / friction;
        }
        if (fade > 0f) move *= 1f - fade.Clamp01();

        var shown = (float)move;
        TakeIfFurther(wheel.AngleChange);
        TakeIfFurther(wheel.currentInputFrame.cursorDeltaToApplyToWheel);
        wheel.visualAngle += shown;
        // In the second half of the fade the played wheel is put where the drawn one is.
        if (fade > 0.5f) wheel.currentAngle = wheel.visualAngle;

        void TakeIfFurther(float turn)
        {
            // A turn against the spin is ignored: with 4 shown, 6 replaces it but -6 does not. A
            // move faded to 0 stays 0, as its sign matches no real turn.
            if (MathF.Sign(turn) == MathF.Sign(shown) && MathF.Abs(turn) > MathF.Abs(shown)) shown = turn;
        }
    }

    private static void Follow(WheelState wheel)
    {
        var gap = WrapToHalfCircle(wheel.currentAngle - wheel.visualAngle);
        if (wheel.currentVisualLerpSpeed <= 0f) wheel.visualAngle = wheel.currentAngle;
        else if (MathF.Abs(gap) > LargestGap) wheel.visualAngle += gap;
        else wheel.visualAngle += (1f - MathF.Pow(wheel.currentVisualLerpSpeed, wheel.deltaTime * 60f)) * gap;
    }

    private static void FollowWithAssistance(PlayState playState, float amount)
    {
        var wheel = playState.wheelState;
        // In the first frame after an assisted one the played wheel takes over the drawn angle.
        // The previous angles are set too, so that AngleChange does not report this jump as a
        // turn.
        if (!wheel.IsAnyCursorEngaged)
        {
            // Let go, the wheel stays where it is seen.
            if (wheel.lastWasApplyingVisualAimAssistOnFrame == Clock.Frame - 1)
                wheel.currentAngle = wheel.prevFrameAngle = wheel.prevVisualAngle = wheel.visualAngle;
            else wheel.visualAngle = wheel.currentAngle;
            return;
        }
        var own = wheel.AngleChange;
        // The drawn wheel moves only while the player turns, in the same direction and at most
        // twice as far. Turning by 1.5 with 5 wanted gives 3; with -5 wanted it gives nothing.
        var most = 2f * MathF.Abs(own);
        var wanted = WrapToHalfCircle(GetAssistedAngle(playState, amount) - wheel.prevVisualAngle);
        var move = wanted.Clamp(-most, most);
        if (MathF.Sign(move) == MathF.Sign(own)) wheel.visualAngle += move;
        wheel.lastWasApplyingVisualAimAssistOnFrame = Clock.Frame;
    }

    private static float GetAssistedAngle(PlayState playState, float amount)
    {
        const float SmallTurn = 7.5f, LargeTurn = 11.25f;
        var wheel = playState.wheelState;
        var now = playState.CurrentTrackTick;
        var next = SimpleControllerWheelInput.GetDesiredNotePositionAfterTick(playState, now, -1, TrackTick.Zero);
        if (next is not { } target) return wheel.currentAngle;

        var desired = target.DesiredWheelAngle;
        var last = SimpleControllerWheelInput.GetNextTargetInDirection(playState.ScoreState!, target.noteIndex, -1);
        if (last is { } previous)
        {
            // From note to note it leans over gradually; for a wide turn at once, since that takes the player longest.
            var turn = WrapToColorCycle(desired - previous.DesiredWheelAngle);
            // Turns up to 7.5 degrees use the full time, those from 11.25 only a hundredth of it;
            // 9.375 lies halfway, at 0.505.
            var share = MathUtils.LerpClamped(1f, 0.01f, MathUtils.UnlerpClamped(SmallTurn, LargeTurn, MathF.Abs(turn)));
            var from = (long)previous.tick;
            var end = Math.Min(from + (long)TrackTick.FromMilliseconds(250), (long)target.tick);
            // At least one tick, because the progress below is divided by it and both notes may
            // share a tick.
            var length = Math.Max((long)((end - from) * share), 1L);
            desired = previous.DesiredWheelAngle + turn * (((long)now - from) / (float)length).Clamp01();
        }
        var delta = wheel.GetDeltaToDesiredWheelAngle(desired);
        var curve = GameplayVariables.Instance.moveAmountForDeltaCurve;
        return wheel.currentAngle + delta * amount * (curve?.Evaluate(MathF.Abs(delta) / ColorAngle) ?? 0f);
    }
}
