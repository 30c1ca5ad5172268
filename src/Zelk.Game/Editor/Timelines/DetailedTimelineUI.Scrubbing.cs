/*
 * Moves the track time while the strip is dragged. The first OnDrag keeps the time it started
 * from, and each one sets that time plus the summed movement; both ends of a drag clear the two.
 */
namespace Zelk.Editor;

/// <summary>The strip is drawn along below the cursor like a tape.</summary>
public sealed partial class DetailedTimelineUI
{
    public void OnBeginDrag(PointerEventData eventData) => ForgetDrag();

    public void OnDrag(PointerEventData eventData)
    {
        if (frameInfo is not { trackEditor: { } editor, trackData: { } track }) return;
        // The strip spans twice the zoom: at zoom 2, a quarter of the window to the right goes
        // back 1 second.
        _accumulatedDragInSeconds -= eventData.Delta.X / Window.Width * (frameInfo.zoom * 2f);
        _timeWhenStartedDragging ??= frameInfo.currentTrackTick.ToSeconds();
        var time = _timeWhenStartedDragging.Value + _accumulatedDragInSeconds;
        // Only the result snaps, not the sum, so small movements still add up to the next step.
        if (PlayerSettingsData.Instance is { EditorCursorTimelineSnappingValue: true } && !TrackEditorGUI.CurrentInput.minuteMoveModifierPressed)
            time = track.GetQuantizedTime(time, editor.Quantization);
        if (TrackEditorGUI.IsTrackDataMode && time.ToTrackTick() != frameInfo.currentTrackTick)
            editor.SetCurrentTrackTime(time, canChangeSelection: true, canChangeCue: false);
    }

    public void OnEndDrag(PointerEventData eventData) => ForgetDrag();

    private void ForgetDrag() => (_accumulatedDragInSeconds, _timeWhenStartedDragging) = (0.0, null);
}
