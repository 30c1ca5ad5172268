/*
 * Turns wheel and pointer events into positions for the scrolled content. A press stops the fling,
 * and the start of a drag decides once, in _routeToParent, whether the drag moves this view or is
 * handed to the one around it; OnDrag and OnEndDrag obey that choice. A drag kept here is measured
 * from the places that OnBeginDrag stored. Wheel and drag both stamp the current frame in static
 * properties that the scroll views share.
 */
namespace Zelk.UI;

public partial class CustomScrollRect
{
    /// <summary>A press whose pointer went further than this is no click any more.</summary>
    private const float LongestClickMovement = 10f;

    private readonly List<int> _pottentialDragPointers = [];
    private Vector2 _pointerStart, _lastPointer, _contentStart;
    private bool _routeToParent, _hasntSettledSinceDrag;

    /// <summary>The wheel has found what it moves.</summary>
    public static void UseScroll() => LastUsedScrollOnFrame = Clock.Frame;

    public override void OnScroll(PointerEventData eventData)
    {
        if (!IsActive)
            return;
        EnsureLayoutHasRebuilt();
        UpdateBounds();
        UseScroll();
        ClearSelectionFromScroll();

        var position = content!.AnchoredPosition + WheelAlongAxes(eventData.ScrollDelta) * scrollSensitivity;
        if (movementType == MovementType.Clamped)
            position += CalculateOffset(position - content.AnchoredPosition);
        SetContentAnchoredPosition(position);
        UpdateBounds();
    }

    public override void OnPotentialDrag(PointerEventData eventData)
    {
        if (eventData.Button != PointerButton.Left)
            return;
        Velocity = Vector2.Zero;
        _pottentialDragPointers.Add(eventData.PointerId);
        // The direction is not known at the press, so the surrounding view hears of it even if the
        // drag later stays here.
        PassOn(eventData, UiEvents.PotentialDrag);
    }

    public override void OnBeginDrag(PointerEventData eventData)
    {
        if (eventData.Button != PointerButton.Left || !IsActive)
            return;
        _routeToParent = LeadsAcross(eventData.Delta);
        if (_routeToParent)
        {
            PassOn(eventData, UiEvents.BeginDrag);
            return;
        }

        _pottentialDragPointers.Remove(eventData.PointerId);
        LastUsedDragOnFrame = Clock.Frame;
        eventData.EligibleForClick = false;
        UpdateBounds();
        ScreenSpace.ToLocalPoint(View, eventData.Position, eventData.PressCamera, out _pointerStart);
        TotalDragDistance = Vector2.Zero;
        _lastPointer = _pointerStart;
        _contentStart = content!.AnchoredPosition;
        IsDragging = _hasntSettledSinceDrag = true;
        // The player's hand outranks a glide that was under way.
        TargetContentRect = null;
    }

    public override void OnDrag(PointerEventData eventData)
    {
        if (_routeToParent)
        {
            PassOn(eventData, UiEvents.Drag);
            return;
        }

        if (eventData.Button != PointerButton.Left || !IsActive)
            return;
        if (!ScreenSpace.ToLocalPoint(View, eventData.Position, eventData.PressCamera, out var pointer))
            return;
        UpdateBounds();
        LastUsedDragOnFrame = Clock.Frame;
        TotalDragDistance += Vector2.Abs(pointer - _lastPointer);
        if (TotalDragDistance.X + TotalDragDistance.Y > LongestClickMovement)
            eventData.EligibleForClick = false;
        _lastPointer = pointer;

        // Measured from the start of the drag, not from the last event, so the damping below is
        // not applied again to its own result.
        var position = _contentStart + pointer - _pointerStart;
        var offset = CalculateOffset(position - content!.AnchoredPosition);
        position += offset;
        // The offset has put the content back at the edge; taking off its damped part lets it
        // stand past the edge by that much.
        if (movementType == MovementType.Elastic)
            position -= new Vector2(RubberDelta(offset.X, ViewBounds.Size.X), RubberDelta(offset.Y, ViewBounds.Size.Y));
        SetContentAnchoredPosition(position);
    }

    public override void OnEndDrag(PointerEventData eventData)
    {
        if (eventData.Button != PointerButton.Left)
            return;
        if (_routeToParent)
            PassOn(eventData, UiEvents.EndDrag);
        // IsActive is not asked here, so the drag can end even if the view was disabled meanwhile.
        IsDragging = _routeToParent = false;
    }

    /// <summary>The pull past an edge moves the content ever less, and never by more than the view is long.</summary>
    private static float RubberDelta(float overStretching, float viewSize)
    {
        // Without this, a view of zero length would divide zero by zero and yield NaN.
        if (overStretching == 0f)
            return 0f;
        // A pull of 100 in a view of 400 gives 1 - 1 / 1.1375, about 0.121, so the content moves
        // about 48.
        var way = (1f - 1f / (MathF.Abs(overStretching) * 0.55f / viewSize + 1f)) * viewSize;
        return overStretching < 0f ? -way : way;
    }

    /// <summary>A drag along an axis that does not scroll here belongs to the view around this one.</summary>
    private bool LeadsAcross(Vector2 delta)
    {
        var (x, y) = (MathF.Abs(delta.X), MathF.Abs(delta.Y));
        // With only vertical scrolling, a drag of (8, 3) goes to the parent and (3, 8) stays; an
        // exact diagonal stays too.
        return (!horizontal && x > y) || (!vertical && x < y);
    }

    /// <summary>
    /// Starts at the parent, or this view would be handed its own event again.
    /// </summary>
    private void PassOn<T>(PointerEventData eventData, EventFunction<T> function) where T : class, IEventHandler =>
        UiEvents.ExecuteHierarchy(Transform.Parent?.SceneObject, eventData, function);
}
