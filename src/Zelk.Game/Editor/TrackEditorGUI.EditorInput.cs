namespace Zelk.Editor;

public sealed partial class TrackEditorGUI
{
    private static EditorInput s_input;

    /// <summary>What the player wants in this frame. All who ask in one frame get the same.</summary>
    public static ref EditorInput CurrentInput => ref s_input;

    /// <summary>The command that causes an edit names it.</summary>
    public static ZelkCommands? UsedInputCommand => CurrentInput.usedCommandThisFrame;

    /// <summary>Submit and cancel go to what lies over the editor, and no key to the editor.</summary>
    public static bool AllowUICommands => CustomDropdown.AnyDropdownActive || ModalMessageDialog.Instance is { IsActive: true };

    /// <summary>Whether the command is given now. Only one is in each frame: test them in order of importance.</summary>
    public static bool CheckCommand(ZelkCommands command)
    {
        if (!InputMapping.GetKeyDown(command)) return false;
        CurrentInput.UseInput(command);
        return true;
    }

    /// <summary>For keys that are no commands.</summary>
    public static bool GetKeyHeld(KeyCode keyCode) => !KeyboardInputService.PreventKeyboardInput && KeyboardKey.GetKey(keyCode);

    private static void ResetInput() => s_input = default;

    public struct EditorInput
    {
        public int forFrame;

        /// <summary>Steps of the cursor, backwards when negative.</summary>
        public int timeMoveDirection;
        public int heldTimeMoveDirection;
        public float startedHoldingMoveDirectionAtUnscaledTime;
        public int currentHoldRepeatCount;
        public HeldCommandState? heldCommandState;

        /// <summary>The steps are those of the mouse wheel: the further one looks, the larger they are.</summary>
        public bool useZoomScale;
        public bool bigChange;

        /// <summary>The cursor takes a selection along.</summary>
        public bool selectionModifierPressed;
        public bool alternatePress;

        /// <summary>Steps move what is selected, not the cursor.</summary>
        public bool moveElements;
        public bool minuteMoveModifierPressed;

        /// <summary>Keys for notes lead to the next note of their kind, or the one before.</summary>
        public int selectNotesInDirectionModifier;

        /// <summary>Steps lead from one element to the next.</summary>
        public bool selectJustNextNote;

        /// <summary>Keys that shaped the track were let go since the cursor moved.</summary>
        public bool hasStoppedTrackTurnInputSinceTimeWasSet;
        public bool usedInputThisFrame;

        /// <summary>In steps; positive shows more.</summary>
        public int zoomAmount;
        public ZelkCommands? usedCommandThisFrame;

        /// <summary>Where on a timeline the pointer is, from 0 to 1.</summary>
        public float? mouseHoveringTimelinePercentage;

        public readonly bool HasUsedInputThisFrame => usedCommandThisFrame != null;

        public void UseInput(ZelkCommands command) => usedCommandThisFrame = command;

        /// <summary>A command that is given again and again while its key is held.</summary>
        public struct HeldCommandState
        {
            public ZelkCommands command;
            public float startedAtTime;
            public int currentRepeatCount;
        }
    }
}
