/*
 * Turns pointer events into changes of TargetIndex, by way of ChangeOption or the popout. A drag
 * is given at its start either to this control or to the parent, and _routeToParent keeps that
 * decision for the events that follow. An own drag collects movement in _dragState, in units of
 * values, and DragTo turns whole units into steps. What remains becomes a small offset that the
 * display code adds to the target. Clicks use the side that UpdateSelectedSide last stored in
 * _state.
 */
namespace Zelk.UI;

/// <summary>Clicks beside the value step to that side; what is dragged sideways takes the value along.</summary>
public partial class ZuNavigableOptionMultiChoice
{
    private const float WidthWithoutDots = 50f;

    [NotStored] private DragState _dragState;
    [NotStored] private bool _routeToParent;

    private struct DragState
    {
        public bool isDragging;

        /// <summary>In values, as what has not become a step yet.</summary>
        public float prevValue, accumulatedValue;

        /// <summary>How far the label runs ahead.</summary>
        public float dragVisualOffset;
    }

    public bool IsBeingDragged => _dragState.isDragging;

    public override void OnPointerDown(PointerEventData eventData)
    {
        base.OnPointerDown(eventData);
        UpdateSelectedSide(eventData);
    }

    public void OnPointerMove(PointerEventData eventData) => UpdateSelectedSide(eventData);

    public void OnPointerClick(PointerEventData eventData)
    {
        // A click that arrives while a drag is still on must not change the value as well.
        if (eventData.Button != PointerButton.Left || _dragState.isDragging) return;
        UpdateSelectedSide(eventData);
        // Comes before the test of valueContainer, so a click that opens the list or switches
        // between two values counts outside it, too. Stepping to a side is left for bars and for
        // ranges of fewer than two values.
        if (ActivatePopout()) return;
        if (valueContainer.Alive()?.RectTransform is { } values && !ScreenSpace.Contains(values, eventData.Position, eventData.PressCamera)) return;
        ChangeOption(_state.highlightedSide, instant: false);
    }

    public void OnPotentialDrag(PointerEventData eventData)
    {
        // Nobody knows yet whose drag this will be, so the parent gets the chance to prepare.
        if (eventData.Button == PointerButton.Left) SendToParent(eventData, UiEvents.PotentialDrag);
    }

    public void OnBeginDrag(PointerEventData eventData)
    {
        _dragState = default;
        if (!IsActiveAndEnabled) return;
        var isSideways = MathF.Abs(eventData.Delta.X) >= MathF.Abs(eventData.Delta.Y);
        // An open list, a mostly vertical move or a pointer without a place on the control leaves
        // the drag to the parent. A tie between both directions counts as sideways.
        _routeToParent = ActivePopout != null || !isSideways || GetSelectionPos(eventData) == null;
        if (_routeToParent) SendToParent(eventData, UiEvents.BeginDrag);
        else _dragState = new DragState { isDragging = true, prevValue = GetSelectionPos(eventData, fromPress: XRPlayerRig.IsRayActive)!.Value };
    }

    public void OnDrag(PointerEventData eventData)
    {
        if (_routeToParent) SendToParent(eventData, UiEvents.Drag);
        else if (_dragState.isDragging && GetSelectionPos(eventData) is { } place) DragTo(place);
    }

    public void OnEndDrag(PointerEventData eventData)
    {
        if (_routeToParent) SendToParent(eventData, UiEvents.EndDrag);
        _dragState = default;
    }

    private void DragTo(float place)
    {
        // A hand in a headset moves far.
        const float headsetShare = 0.66f;
        const float mostPendingSteps = 2f, mostPending = 0.75f, mostLead = 0.25f;
        // By reference, as DragState is a struct: changes to a copy would be lost with the end of
        // the method.
        ref var drag = ref _dragState;
        drag.accumulatedValue += (place - drag.prevValue) * (XRPlayerRig.IsRayActive ? headsetShare : 1f);
        drag.prevValue = place;
        // Example: at value 1 of 0 to 3, a pull of 0.6 rounds to one step. The target becomes 2
        // and -0.4 stays pending, so it takes another 0.9 or so to reach the next value.
        var steps = IntRangeHelpers.ClampIndex(TargetIndex + drag.accumulatedValue.RoundToInt(), ValueRange) - TargetIndex;
        // The rounded pull is tested too, because steps can differ from 0 without one when the
        // stored value lies outside the range.
        if (drag.accumulatedValue.RoundToInt() != 0 && steps != 0)
        {
            ChangeOption(steps, instant: false);
            drag.accumulatedValue -= steps;
        }
        if (UseBarDisplay)
        {
            drag.accumulatedValue = drag.accumulatedValue.Clamp(-mostPendingSteps, mostPendingSteps);
            drag.dragVisualOffset = 0f;
            // A bar follows the pointer directly, without the glide.
            _state.currentPosition = TargetIndex;
            return;
        }
        // At the end of the range no step uses up the pull. The limit keeps a long overrun from
        // having to be dragged back in full.
        drag.accumulatedValue = drag.accumulatedValue.Clamp(-mostPending, mostPending);
        // The lead is at most 0.125 of a value, which moves the label by 7.5 and leaves it an
        // alpha of 0.75.
        drag.dragVisualOffset = 0.5f * drag.accumulatedValue.Clamp(-mostLead, mostLead);
    }

    /// <param name="fromPress">Where the drag comes from: a hand has gone a long way by the time it counts as one.</param>
    private float? GetSelectionPos(PointerEventData eventData, bool fromPress = false)
    {
        var rect = (RectTransform)(dotGraphic.Alive()?.Transform ?? Transform);
        var place = fromPress ? eventData.PressPosition : eventData.Position;
        if (!ScreenSpace.ToLocalPoint(rect, place, eventData.PressCamera, out var point)) return null;
        // Without dots, 50 units of width make one value. Dragging uses only differences between
        // such places, so their origin does not matter.
        return dotGraphic.IsAlive() ? dotGraphic.GetSelectedValueForLocalPoint(point) : point.X / WidthWithoutDots;
    }

    private void UpdateSelectedSide(PointerEventData eventData)
    {
        // SelectedDot is the gliding place counted from range.min, so the side is judged by what
        // is shown and not by the target. Without dots the stored side stays as it was.
        if (dotGraphic.IsAlive() && GetSelectionPos(eventData) is { } place)
            _state.highlightedSide = MathF.Sign(place - dotGraphic.SelectedDot);
    }

    private void SendToParent<T>(PointerEventData eventData, EventFunction<T> function) where T : class, IEventHandler =>
        UiEvents.ExecuteHierarchy(Transform.Parent.Alive()?.SceneObject, eventData, function);
}
