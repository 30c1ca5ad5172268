/*
 * Produces the input of a computer player from the notes around the current tick. TapRecentNotes
 * sets the taps, FindGoal chooses the angle to reach and by when, and Steer turns the distance
 * into a push, which WheelMomentum.Move makes into a movement of the cursor. Scratches and spins
 * come afterwards because they replace that movement. cursorRotationSpeed and currentWheelBase
 * carry over from frame to frame, so the result depends on the frames before.
 */
namespace Zelk.Gameplay;

/// <summary>
/// Plays for a preview. Every note passes by itself there, so this only has to look like somebody who plays well.
/// </summary>
public sealed class AIWheelInputMethod : WheelInputMethod
{
    private const float StartsBefore = 0.5f;
    private const float TutorialStartsEarlierBy = 0.8f;
    private const float FullPushAt = 11.25f;
    private const float ScratchesPerSecond = 5f;

    /// <summary>Degrees to each side.</summary>
    private const float ScratchWidth = 60f;
    private const float SpinBoost = 1.5f;
    private const float NoMovement = 0.0001f;
    private static readonly TrackTick HoldLooksAhead = TrackTick.FromMilliseconds(50);

    private float cursorRotationSpeed;

    /// <summary>Whole colour cycles, so that the wheel never turns back by one.</summary>
    private float currentWheelBase;

    /// <summary>
    /// Without this, the momentum from before the snap would carry the wheel off its new angle.
    /// </summary>
    public override void SnappedWheel() => cursorRotationSpeed = 0f;

    protected override WheelInputState CalculateWheelInputState(PlayState playState)
    {
        var state = default(WheelInputState);
        if (playState.NoteData is not { } noteData) return state;
        var tick = playState.CurrentTrackTick;
        var tuning = GameplayInputSettings.Instance;
        TapRecentNotes(playState, noteData, ref state);

        var push = MathF.Abs(tuning.controllerSensitivity);
        // FindGoal runs first and may change push through the reference, so Steer and the movement
        // below use the adjusted value. Without a goal the input is 0 and the wheel only coasts.
        var input = FindGoal(playState, noteData, ref push, ref state) is { } goal ? Steer(playState, goal, push) : 0f;
        state.cursorAngleDelta = WheelMomentum.Move(
            ref cursorRotationSpeed, push * input, tuning.ControllerFriction, DeltaTime);

        if (noteData.GetSectionContainingTick<ScratchSection>(tick) is { } scratch)
        {
            // One stroke to and fro takes 0.2 s. Counting back from the end of the section makes
            // the last stroke finish exactly there.
            var phase = (ScratchesPerSecond * (tick - scratch.TickRange.max).ToSecondsFloat()).Repeat(1f);
            cursorRotationSpeed = 0f;
            // 600 degrees per second for 0.1 s, so 60 degrees one way and then 60 back. The
            // momentum is cleared above so that none is left when the scratch ends.
            state.cursorAngleDelta = (phase < 0.5f ? 2f : -2f) * ScratchWidth * ScratchesPerSecond * DeltaTime;
        }
        // Only the first half of a spin is driven. After the middle, the speed kept in
        // cursorRotationSpeed runs on through WheelMomentum.Move.
        if (noteData.GetSectionForTick<SpinnerSection>(tick) is { } spin && tick < spin.TickRange.Center)
        {
            // The steady speed at which acceleration and friction balance, as in
            // Wheel.SpinVisibly; the logarithm is negative for a friction below 1.
            var fastest = GameplayVariables.Instance.spins.spinAcceleration / -MathF.Log(tuning.SpinningFriction);
            cursorRotationSpeed = fastest * spin.direction * SpinBoost;
            state.cursorAngleDelta = cursorRotationSpeed * DeltaTime;
        }
        state.cursorIsEngaged = MathF.Abs(state.cursorAngleDelta) > NoMovement;
        return state;
    }

    /// <summary>Every note is tapped until it is judged.</summary>
    private static void TapRecentNotes(PlayState playState, PlayableNoteData noteData, ref WheelInputState state)
    {
        var tick = playState.CurrentTrackTick;
        for (var i = noteData.GetLastNoteIndexBeforeTick(tick); i >= 0; i--)
        {
            var note = noteData.GetNote(i);
            // The walk goes back in time, so the first note older than a second ends it.
            if (note.tick < tick - TrackTick.OneSecond) return;
            ref var result = ref playState.ScoreState.GetNoteState(i);
            if (note.IsColoredNoteToHit && !result.IsDoneWith) state.tappedWheel = new();
            if (note.IsDrumHit && result.clearType <= NoteClearType.MissedInitialHit) state.tappedDrum = new();
        }
    }

    private static Goal? FindGoal(
        PlayState playState, PlayableNoteData noteData, ref float push, ref WheelInputState state)
    {
        var tick = playState.CurrentTrackTick;
        if (noteData.GetSectionContainingTick<FreestyleSection>(tick) is { } hold)
        {
            // Aims at where the path will be 50 ms from now, so that the wheel does not trail
            // behind a hold that bends.
            var center = Wheel.GetAngleOfColumn(hold.GetMinMaxColumnForTick(tick + HoldLooksAhead, false).center);
            if (!playState.ScoreState.GetSustainState(hold.FirstNoteIndex).HasEntered) state.tappedWheel = new();
            state.holdingWheel = true;
            var held = Wheel.GetSlotCenter(hold.color);
            return new(tick + HoldLooksAhead, center - held, held, center);
        }

        var target = noteData.GetNextPlayableNoteThatHasColorAfterIndex(noteData.GetLastNoteIndexBeforeTick(tick));
        var before = noteData.GetNextNoteThatHasColorAfterIndex(target, -1, -1, -1);
        // A coloured note that has passed but is not yet judged stays the target; otherwise the
        // wheel would turn away while it can still be hit.
        if (before >= 0 && !playState.ScoreState.GetNoteState(before).IsDoneWith)
        {
            target = before;
            before = noteData.GetNextNoteThatHasColorAfterIndex(target, -1, -1, -1);
        }
        // An index at the note count means that no coloured note is left.
        if (target >= noteData.noteCount) return null;
        var angle = Wheel.GetDesiredWheelAngleForNote(playState, target, out var slot);
        if (before >= 0)
            push = WheelMomentum.ReachInTime(
                push, noteData.GetNote(target).tick, noteData.GetNote(before).tick,
                GameplayInputSettings.Instance.ControllerFriction,
                Wheel.WrapToColorCycle(Wheel.GetDesiredWheelAngleForNote(playState, before) - angle));
        // As for holds, the wheel angle and the slot add up to the angle of the note; GetDistance
        // relies on the three belonging together.
        return new(noteData.GetNote(target).tick, angle, slot, angle + slot);
    }

    /// <summary>How hard to push, from -1 to 1. It also notes down where a hand on the wheel would be.</summary>
    private float Steer(PlayState playState, Goal goal, float push)
    {
        var wheel = playState.wheelState;
        var seconds = (goal.tick - playState.CurrentTrackTick).ToSecondsFloat();
        var distance = GetDistance(wheel, goal, seconds < 1f);
        var earlier = playState.TrackData?.TrackType == TrackType.Tutorial ? TutorialStartsEarlierBy : 0f;
        // The wish to grab is noted a quarter of a second before movement may begin: from 0.75 s
        // before the note, or 1.55 s in a tutorial, and only if the wheel is more than half a
        // degree off.
        if (MathF.Abs(distance) > 0.5f && seconds < StartsBefore + earlier + 0.25f)
            wheel.cpuLastWantedToGrabAtTime = GlobalTime;
        if (seconds >= StartsBefore + earlier) return 0f;
        wheel.cpuLastMovedAtTime = GlobalTime;
        // The push grows with the distance and is full from 11.25 degrees. The sign is turned
        // because the distance runs from the goal to the wheel.
        var input = (-distance / FullPushAt).Clamp(-1f, 1f);
        var coast = WheelMomentum.GetCoast(cursorRotationSpeed, GameplayInputSettings.Instance.ControllerFriction);
        // If the momentum alone would already carry the wheel past the goal, it stops pushing and
        // coasts.
        return MathF.Abs(coast) > MathF.Abs(distance) && MathF.Sign(coast) == MathF.Sign(push * input) ? 0f : input;
    }

    /// <summary>From the goal to the wheel.</summary>
    private float GetDistance(WheelState wheel, Goal goal, bool isGripped)
    {
        const float NextCycleIsNearer = 18f, Cycle = Wheel.ColorCycleAngle;
        if (isGripped)
        {
            var slot = Wheel.WrapToColorCycle(wheel.currentAngle + goal.slot);
            // Takes the repeat of the slot's colour that lies nearest to the note: with the slot
            // at 5 and the note at 40, one cycle is added, giving 35.
            wheel.cpuDesiredDragAngle = slot + Cycle * MathF.Round((goal.noteAngle - slot) / Cycle);
        }
        var distance = Wheel.WrapToHalfCircle(
            wheel.currentAngle - (Wheel.WrapToHalfCircle(goal.wheelAngle) + currentWheelBase));
        // The limit is a little more than half a cycle of 30, so a wheel midway between two
        // matching angles does not keep changing its goal.
        if (MathF.Abs(distance) <= NextCycleIsNearer) return distance;
        var cycles = MathF.Round(distance / Cycle);
        // At a distance of 40 the base moves on by one cycle of 30 and 10 remains. Keeping the
        // base makes later frames aim at the same repeat.
        currentWheelBase = Wheel.WrapToHalfCircle(currentWheelBase + Cycle * cycles);
        return distance - Cycle * cycles;
    }

    /// <param name="wheelAngle">Any that shows the right colours.</param>
    /// <param name="slot">The middle of the slot to use, in angles round the wheel.</param>
    private readonly record struct Goal(TrackTick tick, float wheelAngle, float slot, float noteAngle);
}
