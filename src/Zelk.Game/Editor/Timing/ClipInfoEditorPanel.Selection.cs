namespace Zelk.Editor;

/// <summary>One marker of each kind is selected. Its page of the details shows it, and keys step on to the next.</summary>
public sealed partial class ClipInfoEditorPanel
{
    [NotStored] private int currentlySelectedBPMMarkerIndex, currentlySelectedTimeSignatureMarkerIndex;

    public void ChangeSelectionInDirection(int direction)
    {
        if (GetActiveObjectTypeCallbacks() is not { } kind) return;
        var index = (kind.GetSelectedIndex() + direction).Clamp(0, Math.Max(kind.objectList.Count - 1, 0));
        kind.OnObjectClicked(index);
        Editor?.SetClipInfoTime(kind.GetTimeForIndex(index), false);
    }

    /// <summary>Places are named all the time, tempo and signature only while their page is open.</summary>
    public void UpdateHighlightedElements()
    {
        Highlight(callbacksBpmMarkerCallbacks, IsOpen(bpmMarkerPanel));
        Highlight(callbacksTimeSignatureMarker, IsOpen(timeSignatureMarkerPanel));
        Highlight(callbacksCuePoint, true);
    }

    public void OnObjectClicked(ClipInfoTimelineObject marker) => GetCallbacksForObject(marker)?.OnObjectClicked(marker.ObjectIndex);

    public void OnObjectDrag(ClipInfoTimelineObject marker, float deltaX) =>
        GetCallbacksForObject(marker)?.OnObjectDragged(marker.ObjectIndex, deltaX);

    public void OnBeginDragObject(ClipInfoTimelineObject marker) => GetCallbacksForObject(marker)?.OnObjectDragBegin(marker.ObjectIndex);

    public void OnEndDragObject(ClipInfoTimelineObject marker) => GetCallbacksForObject(marker)?.OnObjectDragEnd(marker.ObjectIndex);

    /// <summary>Of the page that is open; none for the song's own.</summary>
    private ObjectTypeCallbacks? GetActiveObjectTypeCallbacks() =>
        IsOpen(bpmMarkerPanel) ? callbacksBpmMarkerCallbacks :
        IsOpen(timeSignatureMarkerPanel) ? callbacksTimeSignatureMarker :
        IsOpen(cuePointMarkerPanel) ? callbacksCuePoint : null;

    private ObjectTypeCallbacks? GetCallbacksForObject(ClipInfoTimelineObject marker) => marker switch
    {
        BPMMarkerObject => callbacksBpmMarkerCallbacks,
        TimeSignatureObject => callbacksTimeSignatureMarker,
        CuePointObject => callbacksCuePoint,
        _ => null,
    };

    private bool IsOpen(ClipInfoDetailsPanel? panel) => panel.IsAlive() && panel == currentDetailsPanel;

    private static void Highlight(ObjectTypeCallbacks kind, bool isShown)
    {
        var selected = isShown ? kind.GetSelectedIndex() : -1;
        for (var i = 0; i < kind.objectList.Count; i++) kind.objectList[i].SetHighlighted(i == selected);
    }
}
