/*
 * Turns touches into wheel movement, taps, drum hits and pause requests. ReadTouches fetches the
 * touches, StartTouches gives each new finger to the pause corner, the beat list or the dragging
 * list, and Drag and HoldBeats follow their lists until a finger is lifted or missing. A finger on
 * the wheel or the drum keeps that role wherever it moves. The drawing code reads the same lists
 * and resets the pause touch once its finger is gone.
 */
namespace Zelk.Gameplay;

/// <summary>
/// The touch screen: a finger that is dragged to the side turns the wheel, a new one taps it. A part of the screen taps
/// the drum instead, and a corner pauses.
/// </summary>
public sealed partial class TouchWheelInput : WheelInputMethod
{
    private const int NoTouch = -1;
    private const float NoMovement = 0.001f;
    private const float ScratchFactor = 1.75f;
    private static readonly TrackTick LooksBack = TrackTick.FromMilliseconds(250);
    private static readonly TrackTick FreeWheelBefore = TrackTick.FromMilliseconds(2500);

    private readonly SimpleSpinDetectionState simpleSpinDetector =
        new() { velocityDetectionTime = 2.75f / 60f, maxTime = 0.12f, angleRequired = 7.5f };
    private readonly List<Touch> currentDraggingTouches = [];
    private readonly List<Touch> currentBeatTouches = [];
    /// <summary>
    /// The two lists swap roles at each read, so they are reused and a touch can be compared with
    /// its state one read earlier.
    /// </summary>
    private List<Touch> _touchesLastFrame = [];
    private List<Touch> _touchesThisFrame = [];
    private int _readOnFrame = -1;
    private int currentPauseTouchID = NoTouch;

    /// <summary>The corner was tapped. Who pauses the play clears it.</summary>
    public bool PauseRequested { get; set; }

    public IReadOnlyList<Touch> DraggingTouches => currentDraggingTouches;

    public IReadOnlyList<Touch> BeatTouches => currentBeatTouches;

    /// <summary>
    /// Includes the previous read, so a finger still counts for one read after it was lifted.
    /// </summary>
    public bool HasTouches => HasDownTouch(_touchesThisFrame) || HasDownTouch(_touchesLastFrame);

    public override void PerformSpinDetection(PlayState playState) =>
        simpleSpinDetector.PerformDetection(this, ref CurrentState, playState, failIfRengaged: true);

    /// <summary>Takes over a finger that went down elsewhere.</summary>
    public void CreateSyntheticTouch(Touch touch)
    {
        touch.phase = TouchPhase.Began;
        // Keeps one entry per finger; with two, Drag would handle the same finger twice.
        currentDraggingTouches.RemoveAll(known => known.id == touch.id);
        currentDraggingTouches.Add(touch);
        // The next read treats this list as the previous one, so a Began for the same ID becomes
        // Moved and StartTouches leaves it alone.
        _touchesThisFrame.Add(touch);
    }

    protected override WheelInputState CalculateWheelInputState(PlayState playState)
    {
        ReadTouches(playState);
        var state = default(WheelInputState);
        // The finger lists are checked as well, because Drag and HoldBeats still have to empty
        // them when no touch is left.
        if (_touchesThisFrame.Count == 0 && currentDraggingTouches.Count == 0 && currentBeatTouches.Count == 0)
            return state;
        // Has to come before Drag and HoldBeats, so that a finger turns the wheel or holds the
        // drum in the very frame it goes down.
        StartTouches(playState, ref state);
        Drag(playState, ref state);
        if (playState.IsPreview && currentDraggingTouches.Count + currentBeatTouches.Count > 0) ZuCustomiseMenu.Instance?.KeepAutoPractice();
        HoldBeats(ref state);

        if (MathF.Abs(state.cursorAngleDelta) > NoMovement && playState.wheelState.isInActiveScratch)
            state.cursorAngleDelta *= ScratchFactor;
        state.cursorIsFreeWhenDisengaged = currentDraggingTouches.Count > 0 && IsNextNoteFarAway(playState);
        var isUsed = MathF.Abs(state.cursorAngleDelta) > NoMovement || state.holdingWheel || state.holdingDrum;
        if (isUsed && _touchesThisFrame.Count > 0)
            playState.wheelState.UsedTouch(_touchesThisFrame.Exists(static touch => touch.type == TouchType.Direct));
        return state;
    }

    /// <summary>After a pause fingers that lie on the screen already are none of ours.</summary>
    private void ReadTouches(PlayState playState)
    {
        // After a gap in the frames the new list stays empty, which makes Drag and HoldBeats drop
        // their fingers without reporting a release. StartTouches takes up fingers in phase Began,
        // so one that merely stays down is not taken up again.
        var wasRead = _readOnFrame == Clock.Frame - 1;
        _readOnFrame = Clock.Frame;
        (_touchesLastFrame, _touchesThisFrame) = (_touchesThisFrame, _touchesLastFrame);
        _touchesThisFrame.Clear();
        if (!wasRead || !InputMapping.IsEnabled || playState.playerIndex != 0) return;
        foreach (var touch in InputMapping.GetTouches())
        {
            var read = touch;
            var wasDown = TryFind(_touchesLastFrame, touch.id, out var before) && InputMapping.IsDownTouch(before);
            // A finger that is down already cannot go down anew; a repeated Began would tap a
            // second time.
            if (read.phase == TouchPhase.Began && wasDown) read.phase = TouchPhase.Moved;
            _touchesThisFrame.Add(read);
        }
    }

    private void StartTouches(PlayState playState, ref WheelInputState state)
    {
        var pause = GetPauseRect(playState);
        var panels = GetPanels(playState);
        foreach (var touch in _touchesThisFrame)
        {
            // There is no upper limit, so the margin between the button and the corner of the
            // screen belongs to the button.
            if (touch.position.X >= pause.Min.X && touch.position.Y >= pause.Min.Y)
            {
                // A pause needs a finger that goes down and up in the corner: one that slides in
                // has the wrong ID, and one that slides out ends in the wrong place.
                if (touch.phase == TouchPhase.Ended && touch.id == currentPauseTouchID) PauseRequested = true;
                if (touch.phase == TouchPhase.Began) currentPauseTouchID = touch.id;
                // Keeps the finger that presses the button from tapping the wheel or the drum too.
                if (touch.phase == TouchPhase.Began) continue;
            }
            if (touch.phase != TouchPhase.Began || IsOnInterface(playState, touch)) continue;
            if (panels.beat.Contains(touch.position))
            {
                // Counted from the moment the finger went down, so the wait until this frame does
                // not make the hit late.
                state.tappedDrum = new() { ticksSincePress = GetTicksSince(touch.startTime) };
                currentBeatTouches.Add(touch);
            }
            else if (!TryFind(currentDraggingTouches, touch.id, out _))
            {
                state.tappedWheel = new()
                {
                    ticksSincePress = GetTicksSince(touch.startTime), isSameInputForWheelMove = true,
                };
                // Stored where the finger was before its first movement, so that Drag counts this
                // movement too: at x = 500 with a delta of 12 it is stored at 488, and Drag sees
                // 12 pixels.
                currentDraggingTouches.Add(touch with { position = touch.position - touch.delta });
            }
        }
    }

    /// <summary>Menus that lie over a preview may let fingers through.</summary>
    private static bool IsOnInterface(PlayState playState, Touch touch)
    {
        if (ZuInputModule.GetSceneObjectForPointerId(touch.id).Alive() is not { } below) return false;
        // During a play, an interface object under the finger blocks it whatever its kind; in a
        // preview a NonDrawingGraphic can let it pass.
        return !playState.IsPreview || below.Get<NonDrawingGraphic>() is not { allowGamePassthrough: true };
    }

    /// <summary>Of several fingers the one that moves farthest turns the wheel.</summary>
    private void Drag(PlayState playState, ref WheelInputState state)
    {
        const float Still = 1e-10f;
        var sensitivity = playState.Settings.SensitivityTouch / 100f;
        for (var i = 0; i < currentDraggingTouches.Count; i++)
        {
            var from = currentDraggingTouches[i];
            var isThere = TryFind(_touchesThisFrame, from.id, out var to);
            var isDown = isThere && InputMapping.IsDownTouch(to);
            var hasMoved = (to.position - from.position).LengthSquared() >= Still;
            if (isThere && !isDown) WheelInputMethodsHelpers.LetGo(ref state, NoteType.Tap, GetTicksSince(to.time));
            // A lifted finger that moved since the last frame still turns the wheel once, or the
            // end of a fast flick would be lost. One that is missing, cancelled or lifted at rest
            // is dropped at once.
            if (!isDown && !(isThere && to.phase == TouchPhase.Ended && hasMoved))
            {
                // The index steps back because the next finger moves up into this place and would
                // be skipped.
                currentDraggingTouches.RemoveAt(i--);
                continue;
            }
            var pixels = to.position.X - from.position.X;
            // Moving right gives a negative angle. A direct touch goes by the wheel's size on the
            // screen, others by the screen's width: with a sensitivity of 1, a tenth of the width
            // makes 10 degrees.
            var angle = to.type == TouchType.Direct
                ? Wheel.WrapToHalfCircle(-pixels * GetDegreesPerPixel())
                : -pixels * GameplayInputSettings.Instance.sensitivity * 100f / Window.Size.x;
            // Fingers are not added up: 3 and -8 degrees give -8. SensitivityTouch is a
            // percentage, so 150 makes 15 degrees out of 10.
            state.cursorAngleDelta = state.cursorAngleDelta.MaxAbs(angle * sensitivity);
            state.cursorIsEngaged = true;
            if (isDown)
            {
                currentDraggingTouches[i] = to;
                state.cursorIsHeld = state.holdingWheel = true;
            }
            else currentDraggingTouches.RemoveAt(i--);
        }
    }

    private static int GetTicksSince(double time) => WheelInputMethodsHelpers.ToTicks(Clock.UnscaledNow - time);

    private void HoldBeats(ref WheelInputState state)
    {
        // Runs backwards so that a removal does not shift entries that are still to be visited.
        for (var i = currentBeatTouches.Count - 1; i >= 0; i--)
        {
            var isThere = TryFind(_touchesThisFrame, currentBeatTouches[i].id, out var touch);
            if (isThere && InputMapping.IsDownTouch(touch))
            {
                currentBeatTouches[i] = touch;
                state.holdingDrum = true;
                continue;
            }
            // A finger that vanished from the list has no time of release, so it is removed
            // without a report.
            if (isThere) WheelInputMethodsHelpers.LetGo(ref state, NoteType.DrumStart, GetTicksSince(touch.time));
            currentBeatTouches.RemoveAt(i);
        }
    }

    private static bool IsNextNoteFarAway(PlayState playState)
    {
        if (playState.NoteData is not { } noteData) return false;
        var tick = playState.CurrentTrackTick;
        // Starting 250 ms back lets a coloured note that has just passed count as the next one. If
        // one passed 100 ms ago and another follows in 3 s, the answer is false; once the first is
        // more than 250 ms old, it becomes true.
        var next = noteData.GetNextPlayableNoteThatHasColorAfterIndex(
            noteData.GetLastNoteIndexBeforeTick(tick - LooksBack));
        // When no coloured note is left the index reaches noteCount and the answer is false.
        return next < noteData.noteCount && noteData.GetNote(next).tick > tick + FreeWheelBefore;
    }

    private static bool TryFind(List<Touch> touches, int id, out Touch found)
    {
        foreach (var touch in touches)
        {
            if (touch.id != id) continue;
            found = touch;
            return true;
        }
        // This value stands for no touch, so callers have to combine found with the answer.
        found = default;
        return false;
    }

    private static bool HasDownTouch(List<Touch> touches)
    {
        foreach (var touch in touches)
            if (InputMapping.IsDownTouch(touch)) return true;
        return false;
    }
}
