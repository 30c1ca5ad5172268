/*
 * Reads the mouse once per UpdateController and passes the result to the bound keys, which do not
 * fetch wheel or cursor deltas themselves. Each update keeps the state of the frame before, reads
 * the new one and then tells the keys, so that they can see presses and releases as changes
 * between the two. The same wheel fields and the shared movement sum serve GetAllInputThatWasUsed,
 * which lists the controls that could be bound to a command.
 */
namespace Zelk.Input;

/// <summary>The mouse with its bindings. Whoever moves or clicks it makes it the controller in use.</summary>
public sealed partial class MouseGameController : BaseGameControllerWithKey<
    MouseKey, MouseInputService, MouseSerializableControl, MouseMappingAsset, MouseGameController>,
    IGameControllerWithScrollDelta
{
    /// <summary>
    /// Longer than the 2 that make the mouse the controller in use, so binding the cursor takes a
    /// more deliberate movement.
    /// </summary>
    private const float CapturedCursorDistance = 5f;
    private const float CapturedCursorSensitivity = 0.7f;
    private const float BothHeldSeconds = 0.5f;

    private Vector2? previousMouseWheelDelta;
    private Vector2 currentMouseWheelDelta;
    /// <summary>
    /// Unscaled seconds. It falls back to 0 as soon as HoldsBothButtons is false, so two short
    /// holds never add up.
    /// </summary>
    private float _bothHeldFor;

    /// <summary>In menus the mouse always clicks with its left button.</summary>
    public override IReadOnlyList<ZelkCommands> BindableCommands { get; } =
        [ZelkCommands.CursorWheelDelta, ZelkCommands.CursorGrabWheel, ZelkCommands.TapDrumButton, ZelkCommands.Pause];

    public override bool ProvidesGlyphInfo => true;

    protected override IUserInputMapping<
        MouseMappingAsset, MouseSerializableControl, MouseGameController, MouseKey> UserMappings =>
        MouseUserInputMapping.Instance;

    public override string GetTranslationKeyOrName() => "MouseVideoGameController";

    public override GameControllerType GetControllerType() => GameControllerType.Mouse;

    public override bool IsPluggedIn() => MouseWrapper.MousePresent;

    public Vector2 GetScrollDelta() => currentMouseWheelDelta;

    public override void UpdateController()
    {
        // Must come before the new reading, or both fields would be equal and no wheel key could
        // see a press or release.
        previousMouseWheelDelta = currentMouseWheelDelta;
        currentMouseWheelDelta = MouseWrapper.MouseScrollDelta;
        var delta = MouseWrapper.MouseDelta;
        // Taken before the timer moves on. If it stood at 0.49 s and the frame adds 0.02 s, this
        // is false while the new state is true, and that one frame is the press of the key for
        // both buttons.
        var wereBothHeld = _bothHeldFor >= BothHeldSeconds;
        _bothHeldFor = HoldsBothButtons() ? _bothHeldFor + Clock.UnscaledDelta : 0f;
        TellKeys(delta, wereBothHeld);
        MouseMovementAccumulator.AddMovement(delta);
        // This frame's delta is already in the sum. Beside movement, only the left button and
        // vertical scrolling count here, not a right click or a tilted wheel.
        if (MouseMovementAccumulator.MovementExceedsThreshold || MouseWrapper.GetMouseButtonDown(0) ||
            MathF.Abs(currentMouseWheelDelta.Y) > 0.001f) InputMapping.SetLastControllerInput(this);
    }

    public override void GetAllInputThatWasUsed(List<ISerializableControl> unmappedInput, ZelkCommands checkingForCommand)
    {
        // This command takes a movement of the cursor and nothing else, so wheel and buttons are
        // not looked at.
        if (checkingForCommand == ZelkCommands.CursorWheelDelta)
        {
            CaptureCursor(unmappedInput);
            return;
        }
        // Before the first update there is no previous value, and the current one stands in so
        // that no change is found. Afterwards any change counts, from 0 to 1 as well as from 1
        // back to 0.
        var previous = previousMouseWheelDelta ?? currentMouseWheelDelta;
        if (previous.X != currentMouseWheelDelta.X) unmappedInput.Add(Wheel(MouseWheelAxis.X));
        if (previous.Y != currentMouseWheelDelta.Y) unmappedInput.Add(Wheel(MouseWheelAxis.Y));
        // Button 0 is left out for menu commands, since the left button already clicks through the
        // menus and would be caught by that click.
        for (var button = IsForMenus(checkingForCommand) ? 1 : 0; button < MouseWrapper.ButtonCount; button++)
            if (MouseWrapper.GetMouseButton(button) || MouseWrapper.GetMouseButtonDown(button))
                unmappedInput.Add(new MouseSerializableControl { buttonId = button });
    }

    /// <summary>Menus are clicked through with the left button, also the one of a pause and those in which buttons are chosen.</summary>
    internal static bool IsForMenus(ZelkCommands command) =>
        command == ZelkCommands.Pause || InputMapping.SetForCommand.GetValueOrDefault(command) == ActionSets.Menu;

    /// <summary>Long notes may ask for both at once: there it means nothing else.</summary>
    private static bool HoldsBothButtons() => MouseWrapper.GetMouseButton(0) && MouseWrapper.GetMouseButton(1) &&
        !(PlayState.Active is { NoteData: { } notes } play && notes.GetSectionContainingTick<NoteWithSustain>(play.CurrentTrackTick) != null);

    private static MouseSerializableControl Wheel(MouseWheelAxis axis) =>
        new() { mouseKeyType = MouseKeyType.MouseWheel, mouseWheelAxis = axis };

    private static void CaptureCursor(List<ISerializableControl> unmappedInput)
    {
        // The sum has to be longer than 5: (3, 4) is exactly 5 and adds nothing, (3, 5) passes and
        // binds Y. The sign does not matter, and a tie goes to X.
        var moved = MouseMovementAccumulator.GetAccumulatedMovement();
        if (moved.LengthSquared() <= CapturedCursorDistance * CapturedCursorDistance) return;
        unmappedInput.Add(new MouseSerializableControl
        {
            mouseKeyType = MouseKeyType.CursorPosition,
            mouseWheelAxis = MathF.Abs(moved.Y) > MathF.Abs(moved.X) ? MouseWheelAxis.Y : MouseWheelAxis.X,
            sensitivity = CapturedCursorSensitivity,
        });
    }

    /// <summary>Only the keys of the current action set hear of it.</summary>
    private void TellKeys(Vector2 cursorDelta, bool wereBothHeld)
    {
        // Keys of other sets are not touched and keep what they were last told.
        foreach (var mapping in Mappings)
            foreach (var bound in new BasicListEnumerator<IKey>(mapping.GetKeysPlusNoneSet(GetActionSet())))
            {
                if (bound is not MouseKey key) continue;
                switch (key.mouseKeyType)
                {
                    case MouseKeyType.MouseWheel:
                        key.previousMouseWheelDelta = previousMouseWheelDelta ?? Vector2.Zero;
                        key.currentMouseWheelDelta = currentMouseWheelDelta;
                        break;
                    case MouseKeyType.CursorPosition:
                        key.mouseCursorDelta = cursorDelta;
                        break;
                    // Single buttons need nothing from here, as they ask MouseWrapper themselves.
                    // Only the key for both depends on the timer.
                    case MouseKeyType.Button when key.buttonId == MouseWrapper.BothButtons:
                        (key.wereBothHeld, key.areBothHeld) = (wereBothHeld, _bothHeldFor >= BothHeldSeconds);
                        break;
                }
            }
    }
}
