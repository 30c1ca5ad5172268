/*
 * Moves the cursor and keeps the music and the selection in step with it. Input comes in through
 * HandleMoveCursorInput, which chooses between a step on the grid, a step to a note and a step to
 * another element; outside clip info mode they all end in SetCurrentTrackTime. That method writes
 * the frame's times, restarts the music and, if allowed, selects what a driver for the current
 * mode finds at the cursor or in the range. The range lives in selectionTickBegin and
 * selectionTickEnd, where a negative begin means there is none.
 */
namespace Zelk.Editor;

/// <summary>The cursor is where the song stands. It moves along the grid of the song's bars, or from note to note.</summary>
public sealed partial class TrackEditorGUI
{
    private const float QuarterNote = 0.25f;

    /// <summary>While the song plays, steps have to get ahead of it, and back against it even more so.</summary>
    private const int StepsWhilePlaying = 8, BackwardWhilePlaying = 2;

    /// <param name="canChangeSelection">What is at the new place is selected.</param>
    /// <param name="canChangeCue">Has no effect.</param>
    public void SetCurrentTrackTime(double time, bool canChangeSelection, bool canChangeCue)
    {
        if (frameInfo.trackData is not { } track) return;
        // Fetched before the tick changes, so for track turns it holds the spline of the section
        // the cursor is leaving.
        var driver = canChangeSelection ? GetCurrentTimeSelectionDriver() : null;
        // The old place has to be kept before it is overwritten, as a new range may begin there.
        var from = frameInfo.currentTick;
        time = time.Clamp(0.0, track.SoundEndTime);
        frameInfo.currentTick = time.ToTrackTick();
        frameInfo.currentTimeNoLatency = time;
        frameInfo.currentTimeWithLatency = (float)time;
        CurrentInput.hasStoppedTrackTurnInputSinceTimeWasSet = false;
        // Has to come before the end of the range is set, which depends on whether there is a
        // beginning.
        AnchorRange(driver, from);
        Track.RestartGameMusic(time, forcePlay: false, allowClearNoteStates: true);
        if (canChangeSelection) selectionTickEnd = selectionTickBegin >= 0 ? frameInfo.currentTick : Unset;
        if (driver?.Selections is { } selections) SelectAtCursor(driver, selections);
        Track.debugState.invincibilityTimeLeft = DebugOptions.InvincibilityDurationAfterUsingEditor;
    }

    public void SetTimeToCuePoint()
    {
        if (frameInfo.trackData is { } track) SetCurrentTrackTime(track.CurrentTrackCuePointTime, canChangeSelection: true, canChangeCue: false);
    }

    /// <summary>Forgets the range that is being selected, and selects what is at the cursor.</summary>
    public void ClearSelection()
    {
        selectionTickBegin = selectionTickEnd = Unset;
        // The time stays the same; setting it again is what makes the selection be taken anew at
        // the cursor.
        SetCurrentTrackTime(frameInfo.currentTimeNoLatency, canChangeSelection: true, canChangeCue: false);
    }

    /// <summary>Takes the cursor to a note. Among notes it alone is selected then.</summary>
    public void SelectNote(int noteIndex)
    {
        // The cast turns a negative index into a very large number, so one comparison rejects both
        // -1 and an index past the end.
        if (frameInfo is not { trackData: { } track, noteData: { } notes } || (uint)noteIndex >= (uint)notes.noteCount) return;
        SetCurrentTrackTime(notes.GetNote(noteIndex).tick.ToSeconds(), canChangeSelection: true, canChangeCue: false);
        if (editorMode != EditorMode.NoteEditor) return;
        // Setting the time may have selected another note at the same tick, so the choice is
        // replaced by the index that was asked for.
        track.NoteIsSelected.Clear();
        track.NoteIsSelected.SetIndexSelected(noteIndex, true);
    }

    /// <summary>None where a mode has nothing that could be selected by its time.</summary>
    public ITimeToSelectionDriver? GetCurrentTimeSelectionDriver()
    {
        var track = frameInfo.trackData;
        if (GameStates.NoteEditor.IsActive())
        {
            // The drivers are kept and handed out again, so what they work on has to be set at
            // each call.
            _noteSelectionDriver.editor = this;
            return _noteSelectionDriver;
        }
        if (GameStates.TrackTurnEditor.IsActive())
        {
            _trackTurnDriver.trackData = track;
            _trackTurnDriver.splineData = track?.GetTrackDataSectionForTick(frameInfo.currentTick).splinePathData;
            return _trackTurnDriver;
        }
        if (!GameStates.LyricEditor.IsActive()) return null;
        _lyricSelectionDriver.trackData = track;
        return _lyricSelectionDriver;
    }

    public void MoveCursor(int quantizationTicks, bool canChangeSelection)
    {
        if (!GameStates.ClipInfoEditor.IsActive())
        {
            SetCurrentTrackTime(GetQuantizedMoveTime(quantizationTicks), canChangeSelection, canChangeCue: false);
            return;
        }
        // Here the clip's own playback is moved; the cursor of the song stays where it is.
        if (frameInfo.clipInfo is not { } clipInfo) return;
        var time = _clipInfoEditorData.GetCurrentTrackTime();
        _clipInfoEditorData.playbackHandle.SetMusicPlaybackTime(GetQuantizedMoveTime(clipInfo, Quantization, time, quantizationTicks));
    }

    private void HandleMoveCursorInput()
    {
        ZoomByInput();
        ref var input = ref CurrentInput;
        if (input.timeMoveDirection == 0 || input.HasUsedInputThisFrame) return;
        // Outside of editing there is no driver, and the cursor then moves without touching the
        // selection.
        var driver = Track.IsEditing ? GetCurrentTimeSelectionDriver() : null;
        var steps = input.timeMoveDirection * GetStepsAtOnce(input);
        if (frameInfo.isPlayingTrackMusic)
            MoveCursor(steps * StepsWhilePlaying * (steps < 0 ? BackwardWhilePlaying : 1), driver != null);
        else if (frameInfo.trackData == null || input.moveElements)
            return;
        else if (input.selectJustNextNote && driver is NoteSelectionDriver)
            StepToNote(input.timeMoveDirection);
        else if (driver != null && (input.selectionModifierPressed || input.selectJustNextNote))
            StepToElement(driver, input.timeMoveDirection);
        else
            MoveCursor(steps, driver != null);
    }

    private int GetStepsAtOnce(in EditorInput input)
    {
        // A big change covers a quarter note: at a quantization of 0.0625 that is 4 steps.
        var steps = input.bigChange ? (QuarterNote / Quantization).RoundToInt() : 1;
        if (!input.useZoomScale) return steps;
        var wanted = steps * Math.Max((GUIEditorZoom * 0.25f).RoundToInt(), 1);
        var lower = 1 << BitOperations.Log2((uint)wanted);
        // Rounds to the nearest power of two, and to the larger one when both are equally near: 5
        // becomes 4, 6 becomes 8, and 12 becomes 16. Steps of the wheel thus stay on coarser lines
        // of the same grid.
        return wanted - lower >= 2 * lower - wanted ? 2 * lower : lower;
    }

    /// <summary>A range begins where the cursor was when Shift was pressed, or with what was selected then.</summary>
    private void AnchorRange(ITimeToSelectionDriver? driver, TrackTick from)
    {
        if (!CurrentInput.selectionModifierPressed || !Track.IsEditing) selectionTickBegin = Unset;
        else if (selectionTickBegin < 0 && driver?.Selections is { } selections)
            selectionTickBegin = selections.FirstSelectedIndex is { } first ? driver.GetTickForSelection(first) : from;
    }

    private void SelectAtCursor(ITimeToSelectionDriver driver, SelectionRanges selections)
    {
        // Stays empty when nothing is found, so moving to an empty place clears the selection.
        var selected = default(IntRange);
        if (selectionTickBegin >= 0 && selectionTickEnd >= 0)
            selected = driver.GetSelectionsForTickRange(new TrackTickRange(selectionTickBegin, selectionTickEnd).Sanitized);
        else if (!frameInfo.isPlayingTrackMusic && driver.GetSelectionAtTick(frameInfo.currentTick) is { } index)
            selected = new IntRange(index, index + 1);
        selections.Clear();
        selections.SetIndexRangeSelected(selected, true);
    }

    /// <summary>From a note that is selected at the cursor to its neighbour, also when both lie at one moment.</summary>
    private void StepToNote(int direction)
    {
        if (frameInfo is not { trackData: { } track, noteData: { noteCount: > 0 } notes }) return;
        var cursor = frameInfo.currentTick;
        var atCursor = notes.GetNote(notes.GetNoteIndexAtTick(cursor)).tick;
        int next;
        if (track.NoteIsSelected.SingleSelectionIndex is { } selected && notes.GetNote(selected).tick.IsWithinCloseNoteRange(atCursor))
            next = selected + direction;
        else if (direction > 0) next = notes.GetLastNoteIndexBeforeTick(cursor + TrackTick.CloseNoteRange) + 1;
        else next = notes.GetLastNoteIndexBeforeTick(cursor - TrackTick.CloseNoteRange);
        // At either end the step stays on the first or last note.
        SelectNote(next.Clamp(0, notes.noteCount - 1));
    }

    private void StepToElement(ITimeToSelectionDriver driver, int direction)
    {
        var next = driver.GetSelectionInDirection(frameInfo.currentTick, direction);
        // A negative index means there is no element in that direction, and the cursor stays.
        if (next >= 0) SetCurrentTrackTime(driver.GetTickForSelection(next).ToSeconds(), canChangeSelection: true, canChangeCue: false);
    }
}
