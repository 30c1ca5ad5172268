namespace Zelk.Editor;

/// <summary>Keys and the mouse wheel as commands, steps and zoom. Everybody who asks in one frame gets the same answer.</summary>
public sealed partial class TrackEditorGUI
{
    /// <summary>The setting of the mouse wheel at which it works in menus alone.</summary>
    private const int WheelForMenusOnly = 1;

    private static EditorInput s_input;

    /// <summary>Turns of the mouse wheel that have made no step yet.</summary>
    private static float m_scrollLeftToMove;

    public static ref EditorInput CurrentInput
    {
        get
        {
            if (s_input.forFrame != Clock.Frame) s_input = ReadInput(s_input);
            return ref s_input;
        }
    }

    /// <summary>Names the edit that it causes.</summary>
    public static ZelkCommands? UsedInputCommand => CurrentInput.usedCommandThisFrame;

    /// <summary>Submit and cancel are for a panel, or for what lies over the editor: a list, or a question.</summary>
    public static bool AllowUICommands => PanelsHaveKeys || CustomDropdown.AnyDropdownActive || ModalMessageDialog.Instance is { IsActive: true } ||
        UIUtils.SelectedObject?.FindInAncestors<CombinedTextInputDropdown>() is { IsInUse: true };

    /// <summary>
    /// Whether the command is given now: only one is in each frame, so test them in order. A key that is held gives its
    /// command again and again, ever faster.
    /// </summary>
    public static bool CheckCommand(ZelkCommands command)
    {
        if (ZuNavigableInputField.IsAnInputFieldActive && command is (ZelkCommands.EditorCut or ZelkCommands.EditorCopy)) return false;
        ref var input = ref CurrentInput;
        if (input.isTaken || input.HasUsedInputThisFrame) return false;
        if (!InputMapping.GetKeyDown(command) && !IsRepeated(command, ref input)) return false;
        input.UseInput(command);
        return true;
    }

    /// <summary>For keys that are no commands.</summary>
    public static bool GetKeyHeld(KeyCode keyCode) => !KeyboardInputService.PreventKeyboardInput && KeyboardKey.GetKey(keyCode);

    private static void ResetInput() => (s_input, m_scrollLeftToMove, s_panelsHaveKeys, s_controlHadKeysOnFrame) = (default, 0f, false, 0);

    private static bool IsRepeated(ZelkCommands command, ref EditorInput input)
    {
        if (input.heldCommandState is not { } held || held.command != command) return false;
        var wanted = ZuInputModule.GetMoveCountForTime((float)(Clock.UnscaledNow - held.startedAtTime)).FloorToInt();
        if (held.currentRepeatCount >= wanted) return false;
        input.heldCommandState = held with { currentRepeatCount = wanted };
        return true;
    }

    private static EditorInput ReadInput(EditorInput before)
    {
        // The key that ends a text means nothing else: Escape would leave the editor.
        var input = new EditorInput { forFrame = Clock.Frame, isOverlaid = AllowUICommands || ZuNavigableInputField.IsAnInputFieldActive };
        InputDevices.Keyboard?.GivesPressesInTurn = !input.isOverlaid && GameStates.EditingTrack.IsActive();
        var isInRow = before.forFrame == Clock.Frame - 1;
        input.isTaken = input.isOverlaid || (isInRow && before.isOverlaid);
        if (input.isOverlaid || !(Track.IsEditing || Track.IsPlaying)) return input;

        input.hasStoppedTrackTurnInputSinceTimeWasSet = before.hasStoppedTrackTurnInputSinceTimeWasSet;
        if (before.heldCommandState is { } held && InputMapping.GetKey(held.command)) input.heldCommandState = held;
        input.mouseHoveringTimelinePercentage = FindPointerOnTimeline();
        ReadModifiers(ref input);
        if (isInRow) input.heldTimeMoveDirection = before.heldTimeMoveDirection;
        input.startedHoldingMoveDirectionAtUnscaledTime = before.startedHoldingMoveDirectionAtUnscaledTime;
        input.currentHoldRepeatCount = before.currentHoldRepeatCount;
        ReadHeldDirection(ref input);
        ReadMouseWheel(ref input);
        return input;
    }

    private static void ReadModifiers(ref EditorInput input)
    {
        var held = KeyboardKey.GetHeldModifiers();
        var hasControl = (held & KeyboardKey.ModifierFlags.Control) != 0;
        input.bigChange = (held & KeyboardKey.ModifierFlags.Alt) != 0;
        input.alternatePress = (held & KeyboardKey.ModifierFlags.Shift) != 0;
        input.minuteMoveModifierPressed = InputMapping.GetKey(ZelkCommands.EditorSmallMovement);
        input.moveElements = input.minuteMoveModifierPressed;
        if (GameStates.ClipInfoEditor.IsActive()) return;
        input.moveElements |= hasControl;
        input.selectionModifierPressed = input.alternatePress;
        input.selectJustNextNote = InputMapping.GetKey(ZelkCommands.EditorNextNote);
        input.selectNotesInDirectionModifier = GetHeldDirection(ZelkCommands.EditorNextNoteOfType, ZelkCommands.EditorPrevNoteOfType);
    }

    private static int GetHeldDirection(ZelkCommands forward, ZelkCommands backward)
    {
        return IsPressed(forward) ? 1 : IsPressed(backward) ? -1 : 0;

        // A short press may be over before the frame that hears of it.
        static bool IsPressed(ZelkCommands command) => InputMapping.GetKey(command) || InputMapping.GetKeyDown(command);
    }

    /// <summary>A slow frame makes up for all steps that it has missed.</summary>
    private static void ReadHeldDirection(ref EditorInput input)
    {
        if (Utils.UpdateValue(ref input.heldTimeMoveDirection, GetHeldDirection(ZelkCommands.EditorForward, ZelkCommands.EditorBackward)))
            (input.startedHoldingMoveDirectionAtUnscaledTime, input.currentHoldRepeatCount) = (Clock.UnscaledNow, 0);
        if (input.heldTimeMoveDirection == 0) return;
        var heldFor = Clock.UnscaledNow - input.startedHoldingMoveDirectionAtUnscaledTime;
        var wanted = Math.Max(ZuInputModule.GetMoveCountForTime((float)heldFor).CeilToInt(), 1);
        if (wanted <= input.currentHoldRepeatCount) return;
        input.timeMoveDirection = input.heldTimeMoveDirection * (wanted - input.currentHoldRepeatCount);
        input.currentHoldRepeatCount = wanted;
    }

    /// <summary>Over a timeline, or with Control, the wheel zooms. Elsewhere it moves the cursor.</summary>
    private static void ReadMouseWheel(ref EditorInput input)
    {
        const float Still = 0.001f, MostKept = 0.999f, MostAtOnce = 5f, LeftAfterFrame = 0.9f;
        var turned = GetMouseWheel();
        if (turned.IsAbout(0f, Still) && MathF.Abs(m_scrollLeftToMove) < 1f)
        {
            m_scrollLeftToMove *= MathF.Pow(LeftAfterFrame, 60f * Clock.UnscaledDelta);
            return;
        }
        m_scrollLeftToMove = (m_scrollLeftToMove + turned).ClampMagnitude(MostAtOnce);
        var steps = m_scrollLeftToMove.RoundToInt();
        if (steps == 0) return;
        m_scrollLeftToMove = (m_scrollLeftToMove - steps).ClampMagnitude(MostKept);
        if (input.mouseHoveringTimelinePercentage != null || KeyboardKey.ModifierFlags.Control.IsHeldAtAll()) input.zoomAmount = -steps;
        else
        {
            input.timeMoveDirection += steps;
            input.useZoomScale = true;
        }
    }

    private static float GetMouseWheel() =>
        PlayerSettingsData.Instance?.EnableMouseScrollWheel.GetValue() > WheelForMenusOnly && CustomScrollRect.LastUsedScrollOnFrame < Clock.Frame - 1
            ? InputMapping.GetScrollDelta().Y
            : 0f;

    private static float? FindPointerOnTimeline()
    {
        if (Instance.Alive() is not { } editor) return null;
        var timeline = GameStates.ClipInfoEditor.IsActive() ? editor.ClipInfoEditorPanel.Alive()?.zoomedTimeline : editor.DetailedTimelineUI?.RectTransform;
        if (timeline.Alive() is not { SceneObject.ActiveInHierarchy: true }) return null;
        var area = timeline!.RectTransformToScreenSpace();
        var place = (MouseWrapper.MousePosition - area.Min) / area.Size;
        return place.X.Between(0f, 1f) && place.Y.Between(0f, 1f) ? place.X : null;
    }
}
