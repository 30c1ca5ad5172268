/*
 * Lets the pointer choose among the rows of the open list, writing the choice straight to the
 * TargetIndex of the control in AssignedTo. Moves count only after enough movement has gathered in
 * _state.accumulatedCursorMovement; presses, clicks and leaving the rows add a full row to it,
 * which passes that threshold at once. The wheel only fills _scrollLeftToMove, which
 * UpdateScrolling spends step by step. PlaceCursor works the other way round and moves the mouse
 * to the choice. FindRow and PlaceCursor both count from _state.firstRow, so it has to match the
 * rows on screen.
 */
namespace Zelk.UI;

public partial class ZuNavigableOptionPopout : IPointerMoveHandler, IPointerClickHandler, IPointerExitHandler,
    IPointerDownHandler, IScrollHandler, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    private const float ScrollFriction = 0.9f;
    private const float MostPendingSteps = 5f;

    /// <summary>In rows: a list that opens under a pointer at rest does not jump to what lies there.</summary>
    private const float MovementBeforeChoice = 0.15f;

    [NotStored] private float _scrollLeftToMove;
    /// <summary>
    /// With -2 a step can be sent even in frame 0, since -2 + 1 is less than 0.
    /// </summary>
    [NotStored] private int _lastSentScrollEventFrame = -2;
    [NotStored] private bool _scrollReceivedThisFrame;

    public void OnPointerMove(PointerEventData eventData) => UpdatePointerMove(eventData, snap: false);

    public void OnPointerDown(PointerEventData eventData)
    {
        // A press is a clear choice, so it needs no movement before it. The snap then skips the
        // glide.
        _state.accumulatedCursorMovement += OffsetPerItem;
        UpdatePointerMove(eventData, snap: true);
    }

    public void OnPointerClick(PointerEventData eventData)
    {
        // The end of a drag closes the list itself.
        if (_state.isDraggingPopout || !AssignedTo.IsAlive()) return;
        _state.accumulatedCursorMovement += OffsetPerItem;
        UpdatePointerMove(eventData, snap: false);
        var isOutside = Tags.Compare(Tags.InvisibleBacking, eventData.CurrentHit.SceneObject);
        // Has to follow UpdatePointerMove, which may just have chosen a row. A left click on the
        // rows leaves TargetIndex as it now stands; other buttons, and clicks on the backing, go
        // through Revert before the list closes.
        if (eventData.Button != PointerButton.Left || isOutside) Revert();
        Deactivate();
        if (eventData.Button == PointerButton.Left) eventData.Use();
    }

    public void OnPointerExit(PointerEventData eventData)
    {
        if (!_state.isDraggingPopout && AssignedTo.IsAlive()) LeaveRows();
    }

    public void OnScroll(PointerEventData eventData)
    {
        _scrollLeftToMove += eventData.ScrollDelta.Y;
        _scrollReceivedThisFrame = true;
        // The wheel moves this list, and none behind it.
        CustomScrollRect.UseScroll();
        eventData.Use();
    }

    public void OnBeginDrag(PointerEventData eventData)
    {
        eventData.Use();
        _state.isDraggingPopout = true;
    }

    public void OnDrag(PointerEventData eventData)
    {
        // Needs no threshold, unlike a plain move. Past the upper or lower edge FindRow returns
        // values that are scrolled out of sight, so dragging there scrolls the list.
        if (!_state.isDraggingPopout || !AssignedTo.IsAlive() || FindRow(eventData, out _) is not { } row) return;
        AssignedTo.TargetIndex = row;
        eventData.Use();
    }

    public void OnEndDrag(PointerEventData eventData)
    {
        if (!_state.isDraggingPopout) return;
        Deactivate();
        eventData.Use();
        // Clears the movement as well, so that later moves have to pass the threshold anew.
        _state = _state with { lastCursorPos = null, accumulatedCursorMovement = 0f, isDraggingPopout = false };
    }

    /// <summary>Also when the pointer goes to what surrounds the rows: that belongs to the list, too.</summary>
    private void LeaveRows()
    {
        // A pointer that comes back to the rows chooses at once.
        _state.accumulatedCursorMovement += OffsetPerItem;
        Revert();
        UpdateItems();
    }

    private void UpdatePointerMove(PointerEventData eventData, bool snap)
    {
        if (!ZuNavigable.IsValidPointerEventForTakeover(eventData) || !AssignedTo.IsAlive()) return;
        var isOutside = Tags.Compare(Tags.InvisibleBacking, eventData.CurrentHit.SceneObject);
        // UpdateValue stands first because it must store the new state on entering, too. LeaveRows
        // then runs once on the way out, not with each move outside.
        if (Utils.UpdateValue(ref _state.isPointerOnRows, !isOutside) && isOutside) LeaveRows();
        if (isOutside || FindRow(eventData, out var point) is not { } row) return;
        // Sums the path and not the distance from the start, so small moves add up. The first
        // event has no earlier point and adds nothing. With rows 40 high, choosing begins at 6.
        if (_state.lastCursorPos is { } last) _state.accumulatedCursorMovement += Vector2.Distance(last, point);
        _state.lastCursorPos = point;
        if (_state.accumulatedCursorMovement < MovementBeforeChoice * OffsetPerItem) return;
        if (snap) AssignedTo.SetValueInstantly(row);
        else AssignedTo.TargetIndex = row;
    }

    /// <summary>The value below the pointer, or the nearest one.</summary>
    private int? FindRow(PointerEventData eventData, out Vector2 point)
    {
        point = default;
        if (_optionItemsContainer == null ||
            !ScreenSpace.ToLocalPoint(_optionItemsContainer, eventData.Position, eventData.PressCamera ?? eventData.EnterCamera, out point))
            return null;
        var range = AssignedTo!.ValueRange;
        // Callers check AssignedTo first. Y runs downward from 0 at the top: with rows 40 high,
        // -90 lies in row 2, and with firstRow at 3 that is the sixth value, range.min + 5.
        return range.min + ((_state.firstRow ?? 0) + (-point.Y / OffsetPerItem).FloorToInt()).Clamp(0, range.Length - 1);
    }

    private void UpdateScrolling()
    {
        // Only new input can raise the amount, so the limit is needed only then. A turn of 7
        // leaves 5 steps.
        if (Utils.UpdateValue(ref _scrollReceivedThisFrame, false)) _scrollLeftToMove = _scrollLeftToMove.Clamp(-MostPendingSteps, MostPendingSteps);
        // At least one frame lies between two steps: after one in frame 10 the next can come in
        // frame 12.
        if (MathF.Abs(_scrollLeftToMove) >= 1f && _lastSentScrollEventFrame + 1 < Clock.Frame)
        {
            var step = MathF.Sign(_scrollLeftToMove);
            // A positive scroll goes to lower values, which stand higher in the list.
            AssignedTo!.ChangeOption(-step, instant: false);
            _state.hasCorrectedCursorPosition = false;
            _scrollLeftToMove -= step;
            _lastSentScrollEventFrame = Clock.Frame;
        }
        // A remainder of less than one step fades, so that it does not add to a much later turn of
        // the wheel.
        if (MathF.Abs(_scrollLeftToMove) < 1f) _scrollLeftToMove *= MathUtils.GetChangeAmountFromFriction(ScrollFriction, Clock.UnscaledDelta);
    }

    /// <summary>Brings the mouse to the chosen value, once, and again after the wheel has changed it.</summary>
    private void PlaceCursor(ZuNavigableOptionMultiChoice control, IntRange range, float rowHeight)
    {
        const float margin = 5f;
        // The flag is set only once a camera is there; without one, a later call tries again.
        if (MainCamera.MainCameraObject is not { } camera || !Utils.UpdateValue(ref _state.hasCorrectedCursorPosition, true) ||
            _optionItemsContainer is not { } rows || !ScreenSpace.ToLocalPoint(rows, MouseWrapper.MousePosition, camera, out var point)) return;
        var inside = rows.Rect;
        // X stays where the mouse is, kept off the edges, and Y becomes the middle of the chosen
        // row. With rows 40 high, the choice at place 5 and firstRow 3, that is -100.
        point = new Vector2(
            point.X.Clamp(inside.xMin + margin, inside.xMax - margin), -rowHeight * (control.TargetIndex - range.min - (_state.firstRow ?? 0) + 0.5f));
        MouseWrapper.SetMousePosition(ScreenSpace.FromWorld(camera, rows.PointToWorld(new Vector3(point, 0f))));
    }
}
