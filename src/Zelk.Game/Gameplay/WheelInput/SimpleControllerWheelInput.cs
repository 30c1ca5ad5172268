/*
 * Turns the strongest push of the game controllers into wheel movement for one frame.
 * CalculateWheelInputState reads the input, derives a push direction, chooses the note to aim at
 * and asks GetPush for the angle. Each step uses what the one before left in the shared state, so
 * their order matters. A newly begun push drops the old target and skips notes that the wheel
 * already faces, while UpdateTarget keeps, switches or searches the target. Without a target the
 * wheel turns at a steady speed.
 */
namespace Zelk.Gameplay;

/// <summary>
/// For sticks, buttons and keys, which cannot turn a wheel exactly: a push to a side brings the wheel to the next note
/// in that direction and slows down near it. A flick starts a spin.
/// </summary>
public sealed partial class SimpleControllerWheelInput : WheelInputMethod
{
    /// <summary>
    /// Two thresholds keep a trembling stick from starting push after push: above 0.6 a direction
    /// begins, below 0.3 it ends, and in between the last one stays. The values 0.7, 0.5, 0.65 make
    /// one push; 0.7, 0.2, 0.65 make two.
    /// </summary>
    private const float PushStartsAt = 0.6f;
    private const float PushEndsAt = 0.3f;
    private const float NoPush = 0.001f;
    private const float StaysEngaged = 0.1f;
    private const float ScratchStrength = 2.5f;
    private static readonly TrackTick SoonEnough = TrackTick.FromMilliseconds(150);
    private static readonly TrackTick TurnsToNextBefore = TrackTick.FromMilliseconds(100);

    private readonly JoystickAxesCollection axes = new();
    private State state;

    private static GameplayInputSettings.SimpleControllerSettings Settings =>
        GameplayInputSettings.Instance.simpleControllerSettings;

    private static TrackTick LookBack => TrackTick.FromMilliseconds(Settings.lookForNotesOffsetMilliseconds);

    public override void ClearState()
    {
        // The other code here moves ignoreNotesUntilTime forward, so after a jump back in the
        // track the notes before it would stay out of the search without this reset.
        state = default;
        axes.Clear();
    }

    /// <summary>The note to which the wheel goes.</summary>
    public override void DebugDisplay(PlayState playState)
    {
        const float Length = 200f;
        if (state.desiredNotePosition is not { } target || playState.Container.Alive() is not { } container) return;
        var angle = Wheel.WrapToColorCycle(target.DesiredWheelAngle - playState.wheelState.currentAngle);
        var color = GameplayColorBlend.ColorBlendForColorIndex(1, playState.Settings.ColorProfile)?.baseColor;
        container.TrackRenderingState.ColoredInstances.Add(
            new Vector2(angle * -TrackRenderer.UnitsPerDegree, playState.GetTrackRenderPosForTick(target.tick)),
            new Vector2(Wheel.WedgeAngle * TrackRenderer.UnitsPerDegree, Length), (color ?? Color.White).WithAlpha(0.33f),
            playState.playerIndex);
    }

    protected override WheelInputState CalculateWheelInputState(PlayState playState)
    {
        // ReadInput also registers the axes that the flick and the assignment below work on, so it
        // has to run before them.
        var input = ReadInput();
        UpdateDirection(playState, input);
        UpdateTarget(playState, input);

        var push = 0f;
        if (MathF.Abs(input) > NoPush)
        {
            state.gotCursorMovementAtTime = GlobalTime;
            push = GetPush(playState, input * DeltaTime);
        }
        var flick = axes.CalculateSnapDirection();
        var controller = axes.AssignMovementToLargestAxis(playState);
        if (playState.wheelState.spinStartedThisFrame is var spin and not 0)
            playState.RegisterControllerUse(controller, Note.GetNoteTypeForSpinDirection(spin));

        // A cleared state has the time 0. Without the first check the wheel would count as engaged
        // while GlobalTime is still below 0.1.
        var isEngaged = state.gotCursorMovementAtTime > 0f && GlobalTime < state.gotCursorMovementAtTime + StaysEngaged;
        return new WheelInputState
        {
            cursorAngleDelta = push,
            spinStartedThisFrame = flick,
            cursorIsHeld = isEngaged,
            cursorIsEngaged = isEngaged,
        };
    }

    /// <summary>The strongest push, as the wheel turns by it: to the right is negative.</summary>
    private float ReadInput()
    {
        var strongest = 0f;
        foreach (var controller in GameControllers)
        {
            // Both are limited to the same range so that sticks and buttons can be compared: of
            // 0.4 and -1 the -1 wins, and the method answers 1.
            var stick = controller.GetKeyValue(ZelkCommands.ControllerWheelDelta).Clamp(-1f, 1f);
            var buttons = JoystickAxesCollection.GetButtonValue(controller).Clamp(-1f, 1f);
            strongest = strongest.MaxAbs(stick).MaxAbs(buttons);
            axes.RegisterStandardAxes(controller);
        }
        return -strongest;
    }

    private void UpdateDirection(PlayState playState, float input)
    {
        var direction = MathF.Abs(input) > PushStartsAt ? MathF.Sign(input) : state.directionWas;
        if (MathF.Abs(input) < PushEndsAt) direction = 0;
        // Goes on in the frame in which a push begins or changes sides, so a held push keeps its
        // target. The end of a push returns here as well and leaves the target in place.
        if (!Utils.UpdateValue(ref state.directionWas, direction) || direction == 0) return;
        state.desiredNotePosition = null;
        IgnoreNotesWithoutNeedOfTurn(playState);
    }

    private void UpdateTarget(PlayState playState, float input)
    {
        if (playState is not { NoteData: { } noteData, ScoreState: { } score }) return;
        var tick = playState.CurrentTrackTick;
        var isScratching = playState.wheelState.isInActiveScratch;
        if (isScratching || IsInOtherSection(noteData, tick)) state.desiredNotePosition = null;

        // During a push a passed target is held until another one comes within 150 ms. If the
        // following note is still 400 ms away, the wheel stays with the old one; clearing it here
        // lets the search at the end choose anew.
        if (state.directionWas != 0 && state.desiredNotePosition is { } passed && tick > passed.tick &&
            GetDesiredNotePositionAfterTick(
                playState, passed.tick, passed.noteIndex + 1, state.ignoreNotesUntilTime) is { } following &&
            following.tick < tick + SoonEnough) state.desiredNotePosition = null;

        if (state.desiredNotePosition is { } target && GetNextTargetInDirection(score, target.noteIndex, 1) is { } next)
        {
            // The factor makes "larger" mean "further along the push" on both sides: with
            // direction -1, a target at -10 degrees and the next at -40, 40 is greater than 10.
            // Without input both products are 0 and the target stays.
            var direction = MathF.Sign(input);
            var isFurther = direction * playState.wheelState.GetDeltaToDesiredWheelAngle(next.DesiredWheelAngle) >
                direction * playState.wheelState.GetDeltaToDesiredWheelAngle(target.DesiredWheelAngle);
            if (isFurther && tick > next.tick - TurnsToNextBefore) state.desiredNotePosition = next;
        }

        // Stands after the clearing and switching so that its choice wins, and before the search
        // so that the search leaves it alone.
        if (playState.UseUnscaledDeltaTime) TargetNoteOfTutorial(noteData, score);
        if (isScratching || state.desiredNotePosition != null) return;
        state.desiredNotePosition = GetDesiredNotePositionAfterTick(
            playState, (tick - LookBack).Max(state.ignoreNotesUntilTime), 0, state.ignoreNotesUntilTime);
    }

    private bool IsInOtherSection(PlayableNoteData noteData, TrackTick tick) =>
        state.desiredNotePosition is { } target &&
        noteData.ColoredNoteSections.GetSectionIndexForNote(target.noteIndex) !=
        noteData.ColoredNoteSections.GetSectionIndexForNote(noteData.GetLastNoteIndexBeforeTick(tick));

    /// <summary>While the track waits for a note, the wheel goes to no other.</summary>
    private void TargetNoteOfTutorial(PlayableNoteData noteData, ScoreState score)
    {
        // A later match overwrites an earlier one, so of several waiting notes the last in the
        // range becomes the target.
        foreach (var i in score.tutorialNoteStates.GetIndexRange())
            if (score.tutorialNoteStates[i].pushBackToTick > 0 && noteData.GetNote(i).IsColoredNote)
                state.desiredNotePosition = GetTargetNotePosition(score, i);
    }

    /// <summary>Degrees for this frame. On the way to a note the wheel follows an eased curve.</summary>
    private float GetPush(PlayState playState, float seconds)
    {
        if (playState.wheelState.isInActiveScratch) seconds *= ScratchStrength;
        if (state.desiredNotePosition is not { } target)
            return seconds * Settings.GetWheelSpeed(playState.CurrentDifficulty);
        var choices = playState.Settings;
        var curve = Settings.GetDistanceLookup(
            playState.CurrentDifficulty, choices.SensitivityStick, choices.GamepadAssistAmount);
        var direction = MathF.Sign(seconds);
        // Positive while the target lies ahead in the direction of the push, negative once the
        // wheel is past it.
        var distance = direction * playState.wheelState.GetDeltaToDesiredWheelAngle(target.DesiredWheelAngle);
        // The curve measures places from the note, negative before it. With 30 degrees to go it
        // looks up the time for -30, adds this frame's time and reads the new place, say -24; the
        // step is then 30 - 24 = 6 degrees, with the sign of the push.
        var reached = curve.GetDistanceForTime(MathF.Abs(seconds) + curve.GetTimeForDistance(-distance));
        return direction * (distance + reached);
    }

    /// <summary>A new push is meant for the next note that the wheel does not face yet.</summary>
    private void IgnoreNotesWithoutNeedOfTurn(PlayState playState)
    {
        if (playState is not { NoteData: { } noteData, ScoreState: { } score }) return;
        var tick = playState.CurrentTrackTick;
        var note = noteData.GetLastNoteIndexBeforeTick((tick - LookBack).Max(state.ignoreNotesUntilTime));
        var end = noteData.GetNextNoteIndexOfType(note, NoteType.SpinStart | NoteType.ScratchStart);
        while (true)
        {
            note = noteData.GetNextPlayableNoteThatHasColorAfterIndex(note);
            // Skipping ends with the last note, behind the next spin or scratch, or more than 150
            // ms ahead. The limit then stays just behind the last note that was skipped.
            if (note >= noteData.noteCount || (end >= 0 && end < note) ||
                noteData.GetNote(note).tick > tick + SoonEnough)
                return;
            var turn = playState.wheelState.GetDeltaToDesiredWheelAngle(
                Wheel.GetDesiredWheelAngleForNote(playState, note));
            if (!IsNoteDone(score, note) && MathF.Abs(turn) > Wheel.WedgeAngle) return;
            // One tick further, so that the note itself is covered: skipping a note at tick 480
            // sets the limit to 481.
            state.ignoreNotesUntilTime = noteData.GetNote(note).tick + 1;
        }
    }

    private struct State
    {
        public float gotCursorMovementAtTime;

        /// <summary>Notes up to then are no targets.</summary>
        public TrackTick ignoreNotesUntilTime;
        /// <summary>
        /// Is -1, 0 or 1 after the thresholds, so it can be 0 while a weak push still turns the
        /// wheel.
        /// </summary>
        public int directionWas;
        public TargetNotePosition? desiredNotePosition;
    }
}
