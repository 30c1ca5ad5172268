namespace Zelk.Gameplay;

/// <summary>
/// Every flick of an axis turns the wheel by one colour, and on to the next note where that lies between two. No setting leads
/// here: <see cref="SimpleControllerWheelInput"/> took its place.
/// </summary>
public sealed class WedgeBasedSingleAxisWheelInput : WheelInputMethod
{
    private const float Close = 0.5f, NoMovement = 0.0001f;

    /// <summary>Of the way to the wanted angle, after 1/60 s.</summary>
    private const float LeftAfterFrame = 0.55f;

    private readonly JoystickAxesCollection axes = new();
    private float? desiredWheelAngle;
    private int? bufferedSnaps;

    public override void SnappedWheel() => desiredWheelAngle = null;

    public override void StartedSpinning(PlayState playState, int sectionIndex) => (bufferedSnaps, desiredWheelAngle) = (null, null);

    /// <summary>Where the next note wants the wheel, unless it is to be spun or scratched before.</summary>
    public static float? GetDesiredWheelAngle(PlayState playState)
    {
        if (playState.NoteData is not { } noteData) return null;
        var tick = playState.CurrentTrackTick;
        if (noteData.GetSectionContainingTick<FreestyleSection>(tick) is { } hold)
            return Wheel.GetAngleOfColumn(hold.GetMinMaxColumnForTick(tick, false).center) - Wheel.GetSlotCenter(hold.color);
        var last = noteData.GetLastNoteIndexBeforeTick(tick);
        var next = noteData.GetNextPlayableNoteThatHasColorAfterIndex(last);
        var end = noteData.GetNextNoteIndexOfType(last, NoteType.SpinStart | NoteType.ScratchStart);
        return next >= noteData.noteCount || (end >= 0 && end < next) ? null : Wheel.GetDesiredWheelAngleForNote(playState, next);
    }

    protected override WheelInputState CalculateWheelInputState(PlayState playState)
    {
        foreach (var controller in GameControllers) axes.RegisterStandardAxes(controller);
        var snap = TakeSnap(playState.wheelState.spinnerDirection != 0);
        var angle = playState.wheelState.currentAngle;
        if (snap != 0) desiredWheelAngle = (desiredWheelAngle ?? MathF.Round(angle / Wheel.ColorAngle) * Wheel.ColorAngle) + snap * Wheel.ColorAngle;
        if (desiredWheelAngle is not { } desired) return default;

        var movement = AimAtNote(playState, angle, Wheel.WrapToHalfCircle(desired - angle)) * (1f - MathF.Pow(LeftAfterFrame, DeltaTime * 60f));
        return new WheelInputState { cursorAngleDelta = movement, cursorIsEngaged = MathF.Abs(movement) > NoMovement };
    }

    /// <summary>What is flicked during a spin counts once it is over.</summary>
    private int TakeSnap(bool isSpinning)
    {
        var snap = axes.CalculateSnapDirection();
        if (isSpinning)
        {
            if (snap != 0) bufferedSnaps = snap;
        }
        else
        {
            snap += bufferedSnaps ?? 0;
            bufferedSnaps = null;
        }
        return snap.Clamp(-1, 1);
    }

    /// <summary>Notes between two places of the grid would else be out of reach.</summary>
    private static float AimAtNote(PlayState playState, float angle, float distance)
    {
        if (MathF.Abs(distance) <= Close || GetDesiredWheelAngle(playState) is not { } note) return distance;
        var toNote = Wheel.WrapToColorCycle(note - angle);
        var fromGrid = MathF.Abs(MathF.IEEERemainder(angle + toNote, Wheel.ColorAngle));
        return fromGrid > Close && (MathF.Sign(toNote) == MathF.Sign(distance) || MathF.Abs(toNote) <= Close) ? toNote : distance;
    }
}
