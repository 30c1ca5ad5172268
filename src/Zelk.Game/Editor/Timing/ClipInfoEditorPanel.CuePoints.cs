/*
 * Selects, adds, renames, moves and deletes the cue points of the clip. The selection is an index
 * kept by CurrentTrack, and ShowSelectedCuePoint fills the fields from it whenever it differs from
 * _shownCuePoint. The handlers of the fields reset _shownCuePoint, so that the fields come back to
 * what the clip really holds. A drag keeps an index of its own, since a place can change its index
 * while it moves, and its edit stays open until the drag ends.
 */
namespace Zelk.Editor;

/// <summary>The named places of the clip.</summary>
public sealed partial class ClipInfoEditorPanel
{
    /// <summary>
    /// Differs even from the null and 0 that stand for no selection, so the next comparison always
    /// fills the fields.
    /// </summary>
    private static readonly (string?, double) NothingShown = (null, double.NaN);

    /// <summary>
    /// -1 while nothing is dragged.
    /// </summary>
    [NotStored] private int currentCuePointDragIndex = -1;
    [NotStored] private (string?, double) _shownCuePoint = NothingShown;

    public void SelectCuePoint(int index, bool showPanel)
    {
        CurrentTrack?.SelectClipCuePoint(index);
        // A closed page that was not asked for stays closed, and only the highlight follows the
        // selection.
        if (!showPanel && !IsOpen(cuePointMarkerPanel))
        {
            UpdateHighlightedElements();
            return;
        }
        ShowSelectedCuePoint();
        ShowDetailsPanel(cuePointMarkerPanel);
    }

    /// <summary>In every frame, so that the fields follow what happens to the place. They wait while the player types.</summary>
    private void ShowSelectedCuePoint()
    {
        var cuePoint = CurrentTrack?.CurrentClipCuePoint ?? default;
        // The test for typing comes first, so _shownCuePoint is left alone meanwhile and the
        // difference is still found afterwards.
        if (ZuNavigableInputField.IsAnInputFieldActive || !Utils.UpdateValue(ref _shownCuePoint, (cuePoint.name, cuePoint.time))) return;
        Show(cuePointNameField, cuePoint.name);
        Show(cuePointTimeField, cuePoint.time.ToString(DoubleFormatting));
    }

    private void HandleCuePointNameChanged(string oldText, string newText)
    {
        // If the new name is not taken, the field goes back to the real one.
        _shownCuePoint = NothingShown;
        if (Clip is { } clip && CurrentTrack is { CurrentClipCuePointIndex: >= 0 and var index } && clip.cuePoints[index].name != newText &&
            BeginEditingClipInfo())
        {
            clip.cuePoints[index] = clip.cuePoints[index] with { name = newText };
            clip.SetDirty();
            EndEditing();
        }
        PopulateCuePointObjects(true);
    }

    private void HandleCuePointTimeChanged(string oldText, string newText)
    {
        _shownCuePoint = NothingShown;
        if (!TryReadNumber(newText, out var time) || Clip is not { } clip || CurrentTrack is not { } track) return;
        var index = track.CurrentClipCuePointIndex;
        // The clip moves places by an offset: 12.5 typed for a place at 10 gives 2.5.
        var offset = time - track.CurrentClipCuePointTime;
        // Asking first keeps a move without effect from opening an edit.
        if (clip.WillMoveCuePoint(index, offset, false) && BeginEditingClipInfo())
        {
            var moved = clip.MoveCuePoint(index, offset, false, out _);
            EndEditing();
            track.SelectClipCuePoint(moved);
        }
        PopulateCuePointObjects(true);
    }

    private void HandleCuePointMarkerDelete()
    {
        if (CurrentTrack?.GetCurrentCuePointWithContext() is not { clipInfo: { } clip, cuePoint: var cuePoint } || !BeginEditingObject(clip)) return;
        clip.RemoveCuePoint(cuePoint.time);
        EndEditing();
    }

    /// <param name="relativeTime">0 at the start of the clip, 1 at its end.</param>
    private void HandleAddCuePoint(float relativeTime)
    {
        if (Clip is not { } clip || CurrentTrack is not { } track) return;
        var time = clip.QuantizeTime(clip.ClipLength * relativeTime);
        // Only a time that adds a place needs an edit. For any other the call below still runs,
        // and EndEditing has no edit from here to close.
        if (clip.WouldAddCuePoint(time) && !BeginEditingClipInfo()) return;
        track.AddCuePointToClip(time);
        EndEditing();
        PopulateCuePointObjects(true);
    }

    /// <summary>Whoever clicks a place may name it at once.</summary>
    private void HandleCuePointClicked(int index)
    {
        SelectCuePoint(index, true);
        if (!ExecuteEvents.IsExecutingPointerClick || cuePointNameField.Alive()?.textField is not { } name) return;
        EventSystemHelper.SetSelectedSceneObject(name.SceneObject);
        name.ReactivateAndSelectAll();
    }

    private void HandleCuePointDragBegin(int index)
    {
        BeginDrag();
        currentCuePointDragIndex = index;
        SelectCuePoint(index, true);
    }

    private void HandleCuePointDragged(int index, float pixels)
    {
        AddDragOnFullTimeline(pixels);
        if (Clip is { } clip && CanDrag(clip.WillMoveCuePoint(currentCuePointDragIndex, currentDragAccumulator, true)))
        {
            var moved = clip.MoveCuePoint(currentCuePointDragIndex, currentDragAccumulator, true, out var timeUsed);
            // Takes off only what the clip has used: of 0.7 seconds gathered, a step of 0.5 leaves
            // 0.2 for the next movement.
            currentDragAccumulator -= timeUsed;
            // The objects stand in the order of the indices, so they are filled anew once the
            // index changes.
            if (Utils.UpdateValue(ref currentCuePointDragIndex, moved)) PopulateCuePointObjects(true);
        }
        SelectCuePoint(currentCuePointDragIndex, true);
    }

    private void HandleCuePointDragEnd(int index)
    {
        EndDrag();
        SelectCuePoint(currentCuePointDragIndex, true);
        currentCuePointDragIndex = -1;
    }
}
