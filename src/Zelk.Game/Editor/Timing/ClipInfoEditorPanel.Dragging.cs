namespace Zelk.Editor;

/// <summary>
/// A marker that is dragged goes from beat to beat or from bar to bar. What the pointer has moved and the clip has not taken
/// yet is kept, so that the two never drift apart. The whole drag is one step of the history.
/// </summary>
public sealed partial class ClipInfoEditorPanel
{
    /// <summary>In seconds.</summary>
    [NotStored] private double currentDragAccumulator;

    /// <summary>An edit is open for the drag.</summary>
    [NotStored] private bool dragHasCausedModification;

    private void BeginDrag() => currentDragAccumulator = 0;

    private void EndDrag()
    {
        currentDragAccumulator = 0;
        if (Utils.UpdateValue(ref dragHasCausedModification, false)) EndEditing();
    }

    /// <summary>Once the clip would take some of the movement, an edit is open until the drag ends.</summary>
    private bool CanDrag(bool wouldMove)
    {
        if (wouldMove && !dragHasCausedModification) dragHasCausedModification = BeginEditingTrackData();
        return wouldMove && dragHasCausedModification;
    }

    private void AddDragOnZoomedTimeline(float pixels) =>
        AddDrag(pixels, 2.0 * (Editor?.GUIEditorZoom ?? 0f), zoomedTimelineDragArea.Alive()?.RectTransform);

    private void AddDragOnFullTimeline(float pixels) =>
        AddDrag(pixels, Clip?.ClipLength ?? 0, fullTimelineDragArea.Alive()?.RectTransform);

    private void AddDrag(float pixels, double seconds, RectTransform? timeline)
    {
        var width = timeline.IsAlive() ? timeline.RectTransformToScreenSpace().width : 0f;
        if (width > 0f) currentDragAccumulator += pixels * seconds / width;
    }
}
