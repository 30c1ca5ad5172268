namespace Zelk.Editor;

public sealed partial class TrackEditorGUI
{
    /// <summary>What the player wants of the editor in one frame.</summary>
    public struct EditorInput
    {
        public int forFrame;

        /// <summary>Steps of the cursor, backwards when negative.</summary>
        public int timeMoveDirection;
        public int heldTimeMoveDirection;
        public double startedHoldingMoveDirectionAtUnscaledTime;
        public int currentHoldRepeatCount;
        public HeldCommandState? heldCommandState;

        /// <summary>The steps are those of the mouse wheel: the more one sees, the larger they are.</summary>
        public bool useZoomScale;
        public bool bigChange;

        /// <summary>The cursor takes a selection along.</summary>
        public bool selectionModifierPressed;
        public bool alternatePress;

        /// <summary>Steps move what is selected, not the cursor.</summary>
        public bool moveElements;
        public bool minuteMoveModifierPressed;

        /// <summary>Keys for notes lead to the next note of their kind, or to the one before.</summary>
        public int selectNotesInDirectionModifier;

        /// <summary>Steps lead from one element to the next.</summary>
        public bool selectJustNextNote;

        /// <summary>The keys that shape the track were let go since the cursor moved.</summary>
        public bool hasStoppedTrackTurnInputSinceTimeWasSet;

        /// <summary>In steps; positive shows more.</summary>
        public int zoomAmount;
        public ZelkCommands? usedCommandThisFrame;

        /// <summary>Where on a timeline the pointer is, from 0 to 1.</summary>
        public float? mouseHoveringTimelinePercentage;

        /// <summary>Something lies over the editor and has the keys.</summary>
        public bool isOverlaid;

        /// <summary>The editor gets no command: also not by the key that has just closed what lay over it.</summary>
        public bool isTaken;

        public readonly bool HasUsedInputThisFrame => usedCommandThisFrame != null;

        public void UseInput(ZelkCommands command)
        {
            usedCommandThisFrame = command;
            if (heldCommandState?.command != command)
                heldCommandState = new HeldCommandState { command = command, startedAtTime = Clock.UnscaledNow, currentRepeatCount = 1 };
        }

        /// <summary>A command that is given again and again while its key is held.</summary>
        public struct HeldCommandState
        {
            public ZelkCommands command;
            public double startedAtTime;
            public int currentRepeatCount;
        }
    }
}
