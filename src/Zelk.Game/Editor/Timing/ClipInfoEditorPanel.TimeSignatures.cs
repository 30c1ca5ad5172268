/*
 * Selects, edits, adds, deletes and drags the time signatures of the clip, in the same way as the
 * tempo markers. Typed whole numbers become a changed copy of the selected marker, which
 * ReplaceTimeSignature writes to the clip if it differs. The fields are then filled from the clip
 * again, so they show what was really kept.
 */
namespace Zelk.Editor;

/// <summary>The time signatures.</summary>
public sealed partial class ClipInfoEditorPanel
{
    public void SelectTimeSignatureMarker(int index)
    {
        currentlySelectedTimeSignatureMarkerIndex = ClampIndex(index, Clip?.timeSignatureMarkers.Length ?? 0);
        ShowSelectedTimeSignature();
        ShowDetailsPanel(timeSignatureMarkerPanel);
    }

    /// <summary>The nearest power of two; half way between two it is the larger one. No note is divided by less than one.</summary>
    public static int RoundTickDivisor(int divisor)
    {
        // Zero and negative numbers end here, too, before the cast to uint would make them huge.
        if (divisor < 2) return 1;
        // Above the largest power that an int holds there is none to round up to.
        var above = Math.Min((long)BitOperations.RoundUpToPowerOf2((uint)divisor), 1 << 30);
        // Compares the distances to the powers below and above. For 5 they are 1 and 3, giving 4;
        // for 6 both are 2, giving 8. A power of two has distance 0 to above and stays as it is.
        return (int)(divisor - above / 2 < above - divisor ? above / 2 : above);
    }

    private void ShowSelectedTimeSignature(bool force = false)
    {
        var marker = GetTimeSignature();
        Show(timeSignatureTicksPerBarField, marker.ticksPerBar.ToString(), force);
        Show(timeSignatureTickDivisorField, marker.tickDivisor.ToString(), force);
        Show(timeSignatureStartingBeatField, marker.startingTick.ToString(), force);
        // Where the value has no translation, Show writes an empty text.
        Show(timeSignatureBeatLengthField, Strings.TranslationForEnum(marker.beatLengthType)?.Translation, force);
        Show(timeSignatureBeatLengthDottedField, (marker.beatLengthDotted == ClipInfo.BeatLengthDotted.Dotted ? Strings.UI_Yes : Strings.UI_No).Translation, force);
    }

    private void HandleTimeSignatureStartingBeatChanged(string oldText, string newText)
    {
        if (int.TryParse(newText, out var tick)) ReplaceTimeSignature(GetTimeSignature() with { startingTick = tick });
        ShowSelectedTimeSignature(force: true);
    }

    private void HandleTimeSignatureTicksPerBarChanged(string oldText, string newText)
    {
        if (int.TryParse(newText, out var ticks)) ReplaceTimeSignature(GetTimeSignature() with { ticksPerBar = ticks });
        ShowSelectedTimeSignature(force: true);
    }

    private void HandleTimeSignatureTickDivisorChanged(string oldText, string newText)
    {
        // Rounded before the comparison: typing 6 over a divisor of 8 makes no edit, and the
        // forced refresh turns the 6 back into 8.
        if (int.TryParse(newText, out var divisor)) ReplaceTimeSignature(GetTimeSignature() with { tickDivisor = RoundTickDivisor(divisor) });
        ShowSelectedTimeSignature(force: true);
    }

    private void ReplaceTimeSignature(ClipInfo.TimeSignatureMarker replacement)
    {
        // Held in a local so that the check and the change speak of the same marker.
        var index = currentlySelectedTimeSignatureMarkerIndex;
        if (Clip is not { } clip || !clip.CheckIfTimeSignatureChangeWillChangeData(replacement, index)) return;
        ChangeTiming(clip => clip.ReplaceTimeSignature(replacement, index));
        PopulateTimeSignatureObjects(true);
    }

    private void HandleTimeSignatureMarkerAdd()
    {
        // The clip is asked first, so that a place where no marker would be added begins no edit.
        if (Clip is not { } clip || !clip.WouldAddTimeSignatureMarker(PreviewTime) || !BeginEditingTrackData()) return;
        var added = clip.AddTimeSignatureMarker(PreviewTime);
        EndEditing();
        PopulateTimeSignatureObjects(true);
        SelectTimeSignatureMarker(added);
    }

    private void HandleTimeSignatureMarkerDelete()
    {
        if (Clip is not { } clip || !BeginEditingTrackData()) return;
        clip.RemoveTimeSignatureMarker(currentlySelectedTimeSignatureMarkerIndex);
        EndEditing();
        // The objects must match the shorter list before the selection highlights one of them.
        PopulateTimeSignatureObjects(true);
        SelectTimeSignatureMarker(currentlySelectedTimeSignatureMarkerIndex);
    }

    private void HandleTimeSignatureMarkerClicked(int index) => SelectTimeSignatureMarker(index);

    private void HandleTimeSignatureMarkerDragBegin(int index)
    {
        BeginDrag();
        SelectTimeSignatureMarker(index);
    }

    private void HandleTimeSignatureMarkerDragged(int index, float pixels)
    {
        AddDragOnZoomedTimeline(pixels);
        // Goes by the selection, which the start of the drag has set to the dragged marker, and
        // not by the index passed in.
        var selected = currentlySelectedTimeSignatureMarkerIndex;
        // Only the part that the clip reports as moved is taken off, so small movements add up
        // until they are enough for a move.
        if (Clip is { } clip && CanDrag(clip.WillMoveTimeSignatureMarker(selected, currentDragAccumulator)))
            currentDragAccumulator -= clip.MoveTimeSignatureMarker(selected, currentDragAccumulator);
    }

    private void HandleTimeSignatureMarkerDragEnd(int index)
    {
        EndDrag();
        // Fills the fields, which are not refreshed during the drag.
        SelectTimeSignatureMarker(currentlySelectedTimeSignatureMarkerIndex);
    }

    /// <summary>
    /// Gives a marker with default values when there is no clip or no marker at that index, so the
    /// fields can be filled without a check.
    /// </summary>
    private ClipInfo.TimeSignatureMarker GetTimeSignature() =>
        (Clip?.timeSignatureMarkers).GetElementOrDefault(currentlySelectedTimeSignatureMarkerIndex);
}
