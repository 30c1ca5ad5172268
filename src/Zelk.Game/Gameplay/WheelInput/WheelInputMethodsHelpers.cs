namespace Zelk.Gameplay;

/// <summary>How keys become taps. The first tap of a frame counts; holding counts for every key.</summary>
public static class WheelInputMethodsHelpers
{
    /// <summary>
    /// Reads a command as a tap of the wheel, or of the drum for any other kind. Answers whether it is held.
    /// </summary>
    /// <param name="isSameInputForWheelMove">The key also turns the wheel.</param>
    public static bool CheckInputCommandAndAssignToTap(
        ref WheelInputState state, NoteType noteType, PlayState playState, IGameController controller,
        ZelkCommands command, bool isSameInputForWheelMove)
    {
        ref var tap = ref GetTap(ref state, noteType);
        if (tap == null && controller.GetKeyDown(command))
            tap = CreateTap(controller, command, isSameInputForWheelMove);
        var isHeld = controller.GetKey(command);
        if (isHeld) Hold(ref state, noteType, playState, controller);
        else if (controller.GetKeyUp(command)) LetGo(ref state, noteType, ToTicks(controller.GetKeyUpBefore(command)));
        return isHeld;
    }

    /// <summary>Answers whether the press became the tap of this frame.</summary>
    public static bool AssignTapInstance(
        ref WheelInputState state, NoteType noteType, PlayState playState, IGameController? controller,
        bool pressedThisFrame, bool held)
    {
        ref var tap = ref GetTap(ref state, noteType);
        var isNew = pressedThisFrame && controller != null && tap == null;
        if (isNew) tap = CreateTap(controller!, ZelkCommands.None, false);
        if (held) Hold(ref state, noteType, playState, controller);
        return isNew;
    }

    /// <summary>Of several releases in a frame the last one counts.</summary>
    public static void LetGo(ref WheelInputState state, NoteType noteType, int ticksBefore)
    {
        ref var ticks = ref state.ticksSinceDrumRelease;
        if (noteType == NoteType.Tap) ticks = ref state.ticksSinceWheelRelease;
        ticks = Math.Min(ticks ?? ticksBefore, ticksBefore);
    }

    public static int ToTicks(double seconds) => (int)(long)seconds.ToTrackTick();

    private static ref WheelInputState.TapInstance? GetTap(ref WheelInputState state, NoteType noteType)
    {
        if (noteType == NoteType.Tap) return ref state.tappedWheel;
        return ref state.tappedDrum;
    }

    private static WheelInputState.TapInstance CreateTap(
        IGameController controller, ZelkCommands command, bool movesWheel) =>
        new()
        {
            offset = controller.GetTimeOffsetInTicks(),
            ticksSincePress = ToTicks(controller.GetKeyDownBefore(command)),
            controllerId = controller.UniqueId,
            command = command,
            isSameInputForWheelMove = movesWheel,
        };

    private static void Hold(
        ref WheelInputState state, NoteType noteType, PlayState playState, IGameController? controller)
    {
        playState.RegisterControllerUse(controller, noteType);
        if (noteType == NoteType.Tap) state.holdingWheel = true;
        else state.holdingDrum = true;
    }
}
