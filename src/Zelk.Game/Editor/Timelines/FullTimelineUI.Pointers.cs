/*
 * Turns pointer input over the whole song into track time. A press clears hasDragged, a drag sets
 * it and moves the time freely, and a release without a drag goes to the nearest cue point. Apart
 * from that, activePointers follows the hovering pointers, and UpdateState reads it through
 * GetHoveredCuePoint to place the highlighted name.
 */
namespace Zelk.Editor;

public sealed partial class FullTimelineUI : IPointerDownHandler, IDragHandler, IPointerUpHandler,
    IPointerEnterHandler, IPointerMoveHandler, IPointerExitHandler
{
    /// <summary>Where on the screen the pointers are that lie over the strip, from 0 to 1.</summary>
    private readonly Dictionary<int, double> activePointers = [];

    /// <summary>Since the last press.</summary>
    private bool hasDragged;

    public void OnPointerDown(PointerEventData eventData)
    {
        if (eventData.Button == PointerButton.Left) hasDragged = false;
    }

    public void OnDrag(PointerEventData eventData)
    {
        hasDragged = true;
        var (from, until) = TimeRange;
        // A song of 100 seconds has a range from -10 to 110, so the middle of the screen leads to
        // 50.
        frameInfo.trackEditor.Alive()?.SetCurrentTrackTime(
            from + (until - from) * GetNormalizedPosition(eventData), canChangeSelection: true, canChangeCue: false);
    }

    public void OnPointerUp(PointerEventData eventData)
    {
        if (hasDragged || eventData.Button != PointerButton.Left || frameInfo is not { trackEditor: { } editor, trackData: { } track }) return;
        // Must come before the time is set, which is read from the cue point chosen here.
        track.SelectTrackCuePointClosestToTime((float)GetTimeForNormalizedPosition(GetNormalizedPosition(eventData)));
        editor.SetCurrentTrackTime(track.CurrentTrackCuePointTime, canChangeSelection: true, canChangeCue: false);
    }

    public void OnPointerEnter(PointerEventData eventData) => activePointers[eventData.PointerId] = GetNormalizedPosition(eventData);

    public void OnPointerMove(PointerEventData eventData)
    {
        // Only pointers that have entered are updated, so a move cannot bring back one that left.
        if (activePointers.ContainsKey(eventData.PointerId)) OnPointerEnter(eventData);
    }

    public void OnPointerExit(PointerEventData eventData) => activePointers.Remove(eventData.PointerId);

    protected override void OnEnable()
    {
        base.OnEnable();
        activePointers.Clear();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // An exit that does not arrive while disabled would otherwise leave a pointer hovering.
        activePointers.Clear();
    }

    private int? GetHoveredCuePoint()
    {
        // Returns in the first pass: one pointer decides, even if several hover.
        foreach (var position in activePointers.Values)
            return frameInfo.trackData?.GetCuePointClosestToTime(GetTimeForNormalizedPosition(position));
        return null;
    }
}
