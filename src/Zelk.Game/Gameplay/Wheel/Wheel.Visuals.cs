/*
 * Turns the state of play into what the wheel shows. UpdateWheelVisuals runs the frame: it chooses
 * the drawn spin, moves visualAngle, and only then lets UpdateAnimators place the wedges by that
 * angle, before particles, strips, grips and colours are updated. The event methods run apart from
 * it and fire triggers through TriggerHudAnim or AnimateBeatPads, the second of which FlashLimit
 * can refuse. In both paths a positive spin direction means left.
 */
namespace Zelk.Gameplay;

/// <summary>
/// How the wheel and the display answer what happens. Each call does nothing for a play without a picture.
/// </summary>
public static partial class Wheel
{
    /// <summary>Once a frame, after judging: moves the drawn wheel after the played one.</summary>
    public static void UpdateWheelVisuals(PlayState playState)
    {
        var wheel = playState.wheelState;
        // With nothing to draw, the drawn angle is still kept on the played one, so that
        // conversions based on visualAngle go on giving usable results.
        if (playState.WheelVisuals is not { } visuals)
        {
            wheel.visualAngle = wheel.currentAngle;
            return;
        }

        var spin = 0f;
        if (!wheel.IsBeingHeld && !wheel.IsAnyCursorEngaged)
        {
            var look = GlobalReferences.Instance.Alive()?.wheelVisualProperties ?? default;
            // The speed of a wheel that coasts, as a share of the upper end of the colour range:
            // 300 degrees per second with a maximum of 600 give 0.5. The divisor is at least 1,
            // which also covers the default properties. A shown spin replaces the value with its
            // direction below.
            spin = wheel.rotationSpeed / MathF.Max(look.fadeToSpinColourRange.max, 1f);
        }
        // Has to be read before the next assignment overwrites it; it tells below whether a shown
        // spin has just ended.
        var wasSpinning = wheel.currentVisuallySpinningDirection;
        var section = playState.NoteData?.SpinnerSections.GetSection(
            playState.ScoreState?.lastSpinSectionEntered ?? -1);
        var direction = wheel.currentVisuallySpinningDirection = GetVisualSpin(playState, section, out var fade);
        visuals.spinLeftSustainSystems.SetEmissionEnabled(direction > 0);
        visuals.spinRightSustainSystems.SetEmissionEnabled(direction < 0);

        if (direction != 0)
        {
            SpinVisibly(playState, section, direction, fade);
            spin = direction;
        }
        else
        {
            // While it spun by itself the drawn wheel may have moved any distance from the played
            // one, so it starts again from there instead of easing back.
            if (wasSpinning != 0) wheel.visualAngle = wheel.currentAngle;
            // The setting is in percent, so 50 gives 0.5. At 0 the plain easing of Follow is used.
            var assistance = playState.Settings.MotionAimAssist / 100f;
            if (assistance > 0f && playState.AllowVisualAimAssistance()) FollowWithAssistance(playState, assistance);
            else Follow(wheel);
        }

        // Comes after visualAngle is settled, as both the rotation of the wheel and the choice of
        // slots for the wedges depend on it.
        UpdateAnimators(playState, visuals, spin);
        var tick = playState.CurrentTrackTick;
        var isBeatHeld = playState.ScoreState is { } score && score.IsNoteSustainedAtTick(score.lastBeatNoteHit, tick);
        playState.ShowBeatHold(isBeatHeld);
        foreach (var system in visuals.BeatHoldParticleEffectSystems)
            visuals.Particles.SetEmissionEnabled(system, isBeatHeld);
        playState.Container!.holdNoteEdgeStrips.Alive()?.UpdateStrips(playState);
        visuals.UpdateRendererClipPlanes();
        visuals.leftGripObject.Alive()?.UpdateGripObject(wheel);
        visuals.rightGripObject.Alive()?.UpdateGripObject(wheel);
        foreach (var wedge in visuals.WedgeMeshes) wedge.ColorApplier.Alive()?.UpdateWedgeColors(playState);
        visuals.Particles.Update(wheel.deltaTime);
    }

    /// <summary>
    /// The state is kept in the wheel as well as handed to the animators. Without visuals the
    /// method returns first, and beatAnimState stays as it was.
    /// </summary>
    public static void SetBeatState(PlayState playState, BeatAnimationState state)
    {
        if (playState.WheelVisuals is not { } visuals) return;
        playState.wheelState.beatAnimState = state;
        foreach (var animator in visuals.WheelAnimatorCaches) animator.SetIntegerIfNeeded(Hashes.BeatState, (int)state);
    }

    /// <summary>A press of the drum that hit nothing.</summary>
    public static void OnUnnecessaryBeat(PlayState playState) => AnimateBeatPads(playState, Hashes.BeatUnnecessaryTap);

    public static void OnNoteTapped(PlayState playState) => TriggerHudAnim(playState, Hashes.Tapped);

    public static void OnBeatStarted(PlayState playState)
    {
        TriggerHudAnim(playState, Hashes.BeatTap);
        // The pads change to ActiveBeat only if their trigger was let through; the trigger for the
        // display has been sent either way.
        if (AnimateBeatPads(playState, Hashes.BeatTap)) SetBeatState(playState, BeatAnimationState.ActiveBeat);
    }

    public static void OnSuccessfulBeat(PlayState playState)
    {
        if (playState.WheelVisuals is { } visuals)
        {
            visuals.AddBounceEverything(visuals.pulseStrengths.beat);
            visuals.EmitBeatBurstEffect();
        }
        OnBeatStarted(playState);
    }

    public static void OnSpinStarted(PlayState playState, int direction)
    {
        if (playState.IsVisualFeedbackAllowed) playState.WheelVisuals?.EmitSpinBurstEffect(direction);
        TriggerHudAnim(playState, direction > 0 ? Hashes.SpinLeft : Hashes.SpinRight);
    }

    public static void OnFailure(PlayState playState) => TriggerHudAnim(playState, Hashes.Failure);

    /// <summary>Lets the wedge jump that lies at an angle round the wheel.</summary>
    public static void AddBounceBack(PlayState playState, float wheelAngle, float strength)
    {
        var wheel = playState.wheelState;
        // The angle is given round the played wheel, so it is turned into a place on the track and
        // then into an angle round the drawn wheel. With the played wheel at 100 and the drawn one
        // at 90, an angle of 20 lies at 120 on the track, which is 30 round the drawn wheel and so
        // slot 2.
        var angle = WrapToCircle(WrapToHalfCircle(wheel.currentAngle + wheelAngle) - wheel.visualAngle);
        playState.WheelVisuals?.AddBounce((angle / ColorAngle).FloorToInt(), strength);
    }

    /// <summary>What hangs on the wheel is drawn with it, unless it belongs to the track or the world.</summary>
    public static int TransformLayer(int layer) =>
        layer == Layers.Track || layer == Layers.Background ? layer : Layers.Wheel;

    /// <summary>False when they stay as they are, because something has just lit up.</summary>
    private static bool AnimateBeatPads(PlayState playState, int trigger)
    {
        if (playState.WheelVisuals is not { } visuals || !FlashLimit.Allows(playState)) return false;
        foreach (var animator in visuals.WheelAnimatorCaches) animator.SetTriggerIfPossible(trigger);
        return true;
    }

    private static void UpdateAnimators(PlayState playState, WheelVisuals visuals, float spin)
    {
        var wheel = playState.wheelState;
        if (visuals.wheelSpinning.IsAlive())
            visuals.wheelSpinning.LocalRotation = Rotation.AngleAxis(wheel.visualAngle, Vector3.UnitZ);
        var wasTapped = wheel.inputState.wheelTap.WasTappedThisFrame;
        // Asked once for the whole frame, and only after a tap, so that all animators get the same
        // answer. A refusal holds back only TapFlash; Tapped is still triggered.
        var lightsUp = wasTapped && FlashLimit.Allows(playState);
        var isHeld = wheel.currentInputFrame.state.holdingWheel;
        // The slot that lies at angle 0 of the track: at a drawn angle of 45 it is -3. Slots may
        // be negative here.
        var center = (wheel.visualAngle / -ColorAngle).RoundToInt();
        var count = visuals.WedgeMeshes.Count;
        // Exactly as many neighbouring slots as there are meshes, so the wrapped index gives each
        // mesh one slot. When the wheel turns on by a slot, the mesh that drops out at one end is
        // placed at the other, with its new index passed on for the colour.
        for (var slot = center - count / 2; slot < center - count / 2 + count; slot++)
        {
            var wedge = visuals.WedgeMeshes.GetWrappedElementOrDefault(slot)!;
            wedge.Transform.LocalRotation = Rotation.AngleAxis(slot * ColorAngle, Vector3.UnitZ);
            Tell(wedge.Animator);
            wedge.ColorApplier.Alive()?.SetWedgeIndex(slot);
        }
        foreach (var animator in visuals.WheelAnimatorCaches) Tell(animator);

        void Tell(AnimatorCache animator)
        {
            if (wasTapped) animator.SetTriggerIfPossible(Hashes.Tapped);
            if (lightsUp) animator.SetTriggerIfPossible(Hashes.TapFlash);
            animator.SetBoolIfNeeded(Hashes.Held, isHeld);
            animator.SetFloatIfNeeded(Hashes.Spin, spin);
        }
    }
}
