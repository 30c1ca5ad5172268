/*
 * Turns the wheel's movement and the state of a charted scratch into glow and sparks. UpdateHeat
 * runs the frame: it cools the glow, tracks the direction, adds heat along the tuning's curves,
 * and then passes sparks and intensity to the visuals. Heat, owed sparks and the angle turned in
 * one direction live in WheelState and carry over from frame to frame. While a scratch is held,
 * its strength replaces the wheel's own heat in what is shown.
 */
namespace Zelk.Gameplay;

/// <summary>How hard the wheel is worked: its wedges glow and sparks fly while it is scratched.</summary>
public static partial class Wheel
{
    /// <summary>By which the glow of the wedges falls in a second. A slow scratch must not make them flicker.</summary>
    private const float Cooling = 4f, CoolingInScratch = 1f;

    /// <summary>
    /// The most that plain turning may glow, and also the level to which a scratch fades when
    /// colours are needed.
    /// </summary>
    private const float GlowOfTurning = 0.2f;

    /// <summary>
    /// In seconds. A coloured note so soon after a scratch asks for the colours of the wedges while it still goes on: they come
    /// back slowly, and are there a moment before its end.
    /// </summary>
    private const float NeedsColors = 0.5f, ColorsReturn = 0.3f, ColorsBackBefore = 0.1f;

    private static void UpdateHeat(PlayState playState)
    {
        var wheel = playState.wheelState;
        var tuning = GameplayVariables.Instance;
        var visuals = playState.WheelVisuals;
        var dt = wheel.deltaTime;
        var glow = wheel.IsSpinning ? 0.1f : GlowOfTurning;
        var shownHeat = wheel.heat;
        var sparkSpeed = 0.5f;
        var scratch = GetScratch(playState);
        // Cooling comes first and the last line only raises the result, so the glow jumps up at
        // once but falls gradually.
        wheel.visualHeatAmount = MathUtils.MoveTowards(wheel.visualHeatAmount, 0f, dt * (scratch == null ? Cooling : CoolingInScratch));

        if (dt > 0f)
        {
            var angleChange = wheel.AngleChange;
            // Must run before the angle is read: a change of direction sets it to 0, and the
            // curves then start afresh.
            TrackDirection(wheel, angleChange);
            var before = wheel.totalAngleMovedInThisDirection;
            var after = wheel.totalAngleMovedInThisDirection += MathF.Abs(angleChange);
            // Frictions are per sixtieth of a second. At 30 frames a second steps is 2, and a
            // friction of 0.9 becomes 0.81, so the heat fades alike at different frame rates.
            var steps = dt * 60f;
            wheel.heatImmediate = wheel.heatImmediate * MathF.Pow(tuning.heatFriction, steps) +
                GetRise(tuning.heatPerAngleCurve, before, after);
            // The shown heat follows the immediate one, closing 15 percent of the gap per step
            // when rising but 5 percent when falling.
            var inertia = wheel.heat < wheel.heatImmediate ? 0.85f : 0.95f;
            wheel.heat = wheel.heatImmediate +
                (wheel.heat - wheel.heatImmediate) * MathF.Pow(inertia, steps).Clamp01();
            shownHeat = wheel.heat;

            var sparks = GetRise(tuning.scratchParticlesPerAngleCurve, before, after) +
                MathF.Abs(angleChange) * (visuals?.scratchParticleRate ?? 0f) * 0.1f;
            if (scratch is var (strength, glowOfScratch))
            {
                wheel.heatParticlesToAddLeft += dt * strength * 500f;
                wheel.heatParticlesToAddRight += dt * strength * 500f;
                shownHeat = strength;
                glow = glowOfScratch;
                // Cooling alone may be too slow when a coloured note is near, so the glow is also
                // capped by the falling limit.
                wheel.visualHeatAmount = Math.Min(wheel.visualHeatAmount, glow);
                // At full strength the steady stream of the scratch takes the place of the sparks
                // from turning.
                sparks *= 1f - strength;
                sparkSpeed += 0.4f * MathUtils.UnlerpClamped(
                    tuning.heatOnThreshold * tuning.heatOnThresholdStartDisplayAmount, tuning.heatOnThreshold,
                    strength);
            }
            AddSparks(wheel, sparks, MathF.Pow(tuning.heatParticleFriction, steps));
        }

        if (visuals != null) EmitSparks(wheel, visuals, shownHeat, sparkSpeed);
        // With the default thresholds of 0.1 and 0.2, a heat of 0.15 gives half the glow.
        var share = MathUtils.UnlerpClamped(tuning.requiredHeat, tuning.heatOnThreshold, shownHeat);
        wheel.visualHeatAmount = Math.Max(wheel.visualHeatAmount, glow * share);
    }

    /// <summary>Follows the turning, for those who play without ever turning back.</summary>
    private static void TrackDirection(WheelState wheel, float angleChange)
    {
        // Taken before the angle is reset below, as it is about the stretch that is just ending.
        var hasTurnedFar = wheel.totalAngleMovedInThisDirection > WheelState.LooseWheelChangedDirectionThreshold;
        if (wheel.achievementMovingDirection == int.MinValue && hasTurnedFar)
            wheel.achievementMovingDirection = wheel.currentMovingDirection;
        var direction = MathF.Sign(angleChange);
        if (MathF.Abs(angleChange) <= NoMovement || direction == wheel.currentMovingDirection) return;
        // Set when the wheel turns back to its first direction after going far the other way. That
        // first direction is the one in which it first turned far.
        wheel.wheelChangedDirectionsAtAllLoose |= hasTurnedFar && direction == wheel.achievementMovingDirection;
        wheel.currentMovingDirection = direction;
        wheel.totalAngleMovedInThisDirection = 0f;
    }

    /// <summary>How well a scratch of the chart is going, from 0 to 1, and how much the wedges may glow for it; null outside of one.</summary>
    private static (float Strength, float Glow)? GetScratch(PlayState playState)
    {
        var tick = playState.CurrentTrackTick;
        if (playState.NoteData.GetSectionContainingTick<ScratchSection>(tick) is not { } scratch ||
            playState.ScoreState.GetSustainState(scratch.FirstNoteIndex).IsDropped) return null;
        var heat = playState.ScoreState!.scratchSectionStates.GetElementRef(scratch.SectionIndex).heat;
        // A heat of 0.9 or less counts as no strength, 0.95 as half.
        return (MathUtils.UnlerpClamped(0.9f, 1f, heat), GetGlow(playState.NoteData!, scratch.FirstNoteIndex, tick));
    }

    private static float GetGlow(PlayableNoteData notes, int scratch, TrackTick tick)
    {
        var next = notes.GetNextNoteIndexOfType(scratch, NoteType.Match | NoteType.HoldStart | NoteType.Tap);
        // Of several in a row the last one ends them.
        var end = notes.ScratchSections.GetSectionForNote(next)?.TickRange.max ?? default;
        if (next < 0 || (notes.GetNote(next).tick - end).ToSecondsFloat() > NeedsColors) return 1f;
        // At 0.4 seconds or more before the end the glow is full, at 0.25 it is 0.6, and from 0.1
        // on it stays at 0.2.
        return MathUtils.LerpClamped(GlowOfTurning, 1f, ((end - tick).ToSecondsFloat() - ColorsBackBefore) / ColorsReturn);
    }

    private static void AddSparks(WheelState wheel, float sparks, float friction)
    {
        wheel.heatParticlesLeft *= friction;
        wheel.heatParticlesRight *= friction;
        // A direction of 0, before any real movement, counts as left.
        if (wheel.currentMovingDirection < 1)
        {
            wheel.heatParticlesToAddLeft += sparks;
            wheel.heatParticlesLeft += sparks * 0.01f;
        }
        else
        {
            wheel.heatParticlesToAddRight += sparks;
            wheel.heatParticlesRight += sparks * 0.01f;
        }
        // The fading sums let a side go on sparking for a while after the wheel has turned back:
        // up to 100 sparks a second, until its sum drops to 0.1.
        var most = 100f * wheel.deltaTime;
        wheel.heatParticlesToAddLeft += MathUtils.UnlerpClamped(0.1f, 0.7f, wheel.heatParticlesLeft) * most;
        wheel.heatParticlesToAddRight += MathUtils.UnlerpClamped(0.1f, 0.7f, wheel.heatParticlesRight) * most;
    }

    private static void EmitSparks(WheelState wheel, WheelVisuals visuals, float heat, float speed)
    {
        int left = TakeWhole(ref wheel.heatParticlesToAddLeft), right = TakeWhole(ref wheel.heatParticlesToAddRight);
        if (left + right > 0) visuals.EmitScratchParticles(left, right);
        var tuning = GameplayVariables.Instance;
        var full = tuning.heatOnThreshold * tuning.heatOnThresholdStartDisplayAmount;
        // Intensity sets in at half the starting heat. At full share a speed of 0.5 gives 0.5 and
        // 25; at none, 0.05 and 0.
        var share = MathUtils.UnlerpClamped(full / 2f, full, heat);
        visuals.SetScratchIntensity((speed - 0.05f) * share + 0.05f, speed * share * 50f);

        static int TakeWhole(ref float owed)
        {
            if (owed <= 1f) return 0;
            // The fraction stays owed, so slow scratching still adds up to sparks: of 2.7, two are
            // emitted and 0.7 is kept.
            var whole = (int)owed;
            owed -= whole;
            return whole;
        }
    }

    /// <summary>
    /// Taking the difference makes the sum independent of frames: 0 to 4 and then 4 to 10 adds as
    /// much as 0 to 10 at once.
    /// </summary>
    private static float GetRise(Curve? curve, float from, float to) =>
        curve == null ? 0f : curve.Evaluate(to) - curve.Evaluate(from);
}
