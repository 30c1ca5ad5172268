/*
 * Selects, edits, adds, deletes and drags the tempo markers of the clip. Handlers work on the
 * selected index, change the clip inside an edit, refill the timeline objects and then show the
 * marker again. Typed values go through ReplaceBPMMarker, which drops those that change nothing.
 */
namespace Zelk.Editor;

/// <summary>The tempo markers.</summary>
public sealed partial class ClipInfoEditorPanel
{
    /// <summary>Whoever types the tempo that a new song has anyway knows it as well as anybody.</summary>
    [NotStored] private ClipInfo? _clipOfTypedTempo;

    public void SelectBPMMarker(int index)
    {
        // Clamped because the list may have become shorter since the index was taken.
        currentlySelectedBPMMarkerIndex = ClampIndex(index, Clip?.bpmMarkers.Length ?? 0);
        ShowSelectedBPMMarker();
        ShowDetailsPanel(bpmMarkerPanel);
    }

    private void ShowSelectedBPMMarker(bool force = false)
    {
        var marker = GetBPMMarker(currentlySelectedBPMMarkerIndex);
        Show(bpmMarkerField, marker.BPM.ToString(DoubleFormatting), force);
        Show(bpmMarkerTimeField, marker.clipTime.ToString(DoubleFormatting), force);
        // Set without notice, or showing a marker would count as the player switching it.
        bpmMarkerInterpolateToggle.Alive()?.SetIsOnWithoutNotify(marker.type == ClipInfo.BPMMarkerType.Interpolated);
    }

    /// <summary>
    /// Remembered even if the number stays the same, since ReplaceBPMMarker makes no edit then.
    /// FindNextStep reads it.
    /// </summary>
    private void HandleTempoTyped(string text) => _clipOfTypedTempo = Clip;

    private void HandleBPMMarkerBPMChanged(string oldText, string newText)
    {
        if (TryReadNumber(newText, out var bpm)) ChangeSelectedTempo(bpm);
        // Text that is no number is overwritten with the marker's own tempo; force does so even
        // while the field is in use.
        ShowSelectedBPMMarker(force: true);
    }

    private void ChangeSelectedTempo(double bpm) =>
        ReplaceBPMMarker(GetBPMMarker(currentlySelectedBPMMarkerIndex) with { beatLength = BPMUtils.BPMToBeatLength(bpm) });

    private void HandleBPMMarkerTimeChanged(string oldText, string newText)
    {
        var marker = GetBPMMarker(currentlySelectedBPMMarkerIndex);
        if (TryReadNumber(newText, out var time)) ReplaceBPMMarker(marker with { clipTime = time });
        ShowSelectedBPMMarker(force: true);
    }

    private void HandleBPMMarkerInterpolateToggleChanged(bool on)
    {
        // Index 0 is selected even when there are no markers, hence the range check. The edit is
        // begun last, so that no early return leaves it open.
        if (Clip is not { } clip || currentlySelectedBPMMarkerIndex >= clip.bpmMarkers.Length || !BeginEditingTrackData()) return;
        clip.SetBPMMarkerInterpolation(
            currentlySelectedBPMMarkerIndex, on ? ClipInfo.BPMMarkerType.Interpolated : ClipInfo.BPMMarkerType.Fixed);
        EndEditing();
    }

    private void ReplaceBPMMarker(ClipInfo.BPMMarker replacement)
    {
        if (Clip is not { } clip || !clip.CheckIfBPMChangeWillChangeData(replacement, currentlySelectedBPMMarkerIndex)) return;
        ChangeTiming(clip => clip.ReplaceBPMMarker(replacement, currentlySelectedBPMMarkerIndex));
        // The count is the same as before, so the texts change only when forced.
        PopulateBPMMarkerObjects(true);
    }

    private void HandleBPMMarkerAdd()
    {
        if (Clip is not { } clip || !clip.WouldAddBPMMarker(PreviewTime) || !BeginEditingTrackData()) return;
        var added = clip.AddBPMMarker(PreviewTime);
        EndEditing();
        PopulateBPMMarkerObjects(true);
        SelectBPMMarker(added);
    }

    private void HandleBPMMarkerDelete()
    {
        if (Clip is not { } clip || !BeginEditingTrackData()) return;
        clip.RemoveBPMMarker(currentlySelectedBPMMarkerIndex);
        EndEditing();
        PopulateBPMMarkerObjects(true);
        // The same index now means the following marker, or the new last one: after deleting index
        // 2 of 3, it is clamped to 1.
        SelectBPMMarker(currentlySelectedBPMMarkerIndex);
    }

    private void HandleBPMMarkerClicked(int index) => SelectBPMMarker(index);

    private void HandleBPMMarkerDragBegin(int index)
    {
        BeginDrag();
        SelectBPMMarker(index);
    }

    private void HandleBPMMarkerDragged(int index, float pixels)
    {
        AddDragOnZoomedTimeline(pixels);
        // What the clip did not move stays in the accumulator for the next call: of 0.3 pending
        // with 0.25 moved, 0.05 is left.
        if (Clip is { } clip && CanDrag(clip.WillMoveBPMMarker(index, currentDragAccumulator)))
            currentDragAccumulator -= clip.MoveBPMMarker(index, currentDragAccumulator);
        Show(bpmMarkerTimeField, GetBPMMarker(index).clipTime.ToString(DoubleFormatting));
    }

    private void HandleBPMMarkerDragEnd(int index)
    {
        EndDrag();
        SelectBPMMarker(index);
    }

    /// <summary>One with every field zero where there is none.</summary>
    private ClipInfo.BPMMarker GetBPMMarker(int index) => (Clip?.bpmMarkers).GetElementOrDefault(index);

    /// <summary>
    /// An empty list gives 0, not -1, so a clamped index may still have no marker behind it.
    /// </summary>
    private static int ClampIndex(int index, int count) => index.Clamp(0, Math.Max(count - 1, 0));

    /// <summary>What is infinite or no number is no tempo and no time: it would take every beat of the clip with it.</summary>
    private static bool TryReadNumber(string text, out double number) => double.TryParse(text, out number) && double.IsFinite(number);
}
