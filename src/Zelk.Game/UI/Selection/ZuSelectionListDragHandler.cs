/*
 * Turns drags into movement of the column's active list, then lets it run on after release.
 * OnBeginDrag sorts left-button pointers: into _activeDrags if the list accepts user control,
 * otherwise into _pointersToRouteToParent, whose events go up the hierarchy until the drag ends.
 * OnDrag moves the list and records the speed, and OnEndDrag adjusts that speed so that the run
 * ends on a whole item. OnUpdate plays the run once _activeDrags is empty, and Settle closes it.
 */
namespace Zelk.UI;

/// <summary>
/// Lets a finger or the mouse drag a list. Thrown, it runs out and comes to rest on an item. What the list cannot take goes
/// to whatever lies around it.
/// </summary>
public sealed class ZuSelectionListDragHandler : UIBehaviour, IPotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    private const float Stopped = 0.001f;

    public ZuSelectionListColumn? column;

    /// <summary>Units of the rectangle for one item.</summary>
    public float sensitivity = 150f;

    /// <summary>What is left of the speed after a second.</summary>
    public float m_DecelerationRate = 0.9f;

    private readonly List<ActiveDrag> _activeDrags = [];
    private readonly List<int> _pointersToRouteToParent = [];
    [NotStored] private bool _needsToSettlePostDrag;
    [NotStored] private float _velocity;
    [NotStored] private int _lastDraggedOnFrame;

    private record struct ActiveDrag(int PointerId, Vector2 PreviousLocalPos);

    public SelectionList? ActiveList => column.Alive()?.ActiveList;

    /// <summary>In items per second.</summary>
    public float Velocity => _velocity;

    public void OnPotentialDrag(PointerEventData eventData)
    {
        if (eventData.Button != PointerButton.Left) return;
        // A press stops a list that is still running: the next OnUpdate finds no speed and settles
        // it, unless a drag has begun by then.
        _velocity = 0f;
        PassOn(eventData, UiEvents.PotentialDrag);
    }

    public void OnBeginDrag(PointerEventData eventData)
    {
        if (eventData.Button != PointerButton.Left || !IsActiveAndEnabled) return;
        if (ActiveList is not { UserControlEnabled: true })
        {
            _pointersToRouteToParent.AddUnique(eventData.PointerId);
            PassOn(eventData, UiEvents.BeginDrag);
            return;
        }
        if (IndexOfActiveDrag(eventData.PointerId) >= 0) return;
        ScreenSpace.ToLocalPoint(RectTransform, eventData.Position, eventData.PressCamera, out var local);
        _activeDrags.Add(new ActiveDrag(eventData.PointerId, local));
        _needsToSettlePostDrag = true;
    }

    public void OnDrag(PointerEventData eventData)
    {
        if (_pointersToRouteToParent.Contains(eventData.PointerId))
        {
            PassOn(eventData, UiEvents.Drag);
            return;
        }
        if (ActiveList is not { UserControlEnabled: true } list)
        {
            // Control was lost in mid-drag. With the pointers forgotten, their further moves are
            // ignored until a new drag begins, and OnUpdate is free to settle.
            _activeDrags.Clear();
            _velocity = 0f;
            return;
        }
        var index = IndexOfActiveDrag(eventData.PointerId);
        if (index < 0 || eventData.Button != PointerButton.Left || !IsActiveAndEnabled ||
            !ScreenSpace.ToLocalPoint(RectTransform, eventData.Position, eventData.PressCamera, out var local)) return;
        // At a sensitivity of 150, a move of 75 units is half an item. Each pointer is measured
        // from its own last position, so the moves of several fingers add up.
        var moved = (local.Y - _activeDrags[index].PreviousLocalPos.Y) / sensitivity;
        _activeDrags[index] = new ActiveDrag(eventData.PointerId, local);
        _lastDraggedOnFrame = Clock.Frame;
        _velocity = moved / MathF.Max(Clock.UnscaledDelta, 0.0001f);
        MoveBy(list, moved);
    }

    public void OnEndDrag(PointerEventData eventData)
    {
        if (_pointersToRouteToParent.Remove(eventData.PointerId)) PassOn(eventData, UiEvents.EndDrag);
        var index = IndexOfActiveDrag(eventData.PointerId);
        if (eventData.Button != PointerButton.Left || index < 0) return;
        _activeDrags.RemoveAt(index);
        if (_activeDrags.Count > 0 || ActiveList is not { UserControlEnabled: true } list) return;
        // Held still before it was let go, it is not thrown.
        if (_lastDraggedOnFrame + 1 < Clock.Frame)
        {
            _velocity = 0f;
            return;
        }
        // The speed decays exponentially, so the whole run covers speed times way. At a rate of
        // 0.9 way is about 9.49: one item per second would run 9.49 items. The landing is taken as
        // a whole index and the speed worked back from it, so 9 items need about 0.948. The rate
        // must lie between 0 and 1, both excluded.
        var way = -1f / MathF.Log(m_DecelerationRate);
        ListDisplayPosition landing = (list.currentPosition + _velocity * way).index;
        _velocity = ListDisplayPosition.Delta(landing, list.currentPosition) / way;
    }

    public int IndexOfActiveDrag(int pointerId) => _activeDrags.FindIndex(drag => drag.PointerId == pointerId);

    protected override void OnEnable()
    {
        _activeDrags.Clear();
        _pointersToRouteToParent.Clear();
    }

    protected override void OnUpdate()
    {
        if (!_needsToSettlePostDrag || _activeDrags.Count > 0) return;
        // MoveBy keeps target and current position equal, so a gap between them means that
        // something else has chosen a target, and the run gives way to it.
        if (ActiveList is not { } list) Settle(null);
        else if (!list.UserControlEnabled ||
            MathF.Abs(ListDisplayPosition.Delta(list.targetPosition, list.currentPosition)) > Stopped) Settle(list);
        else
        {
            var rate = MathF.Log(m_DecelerationRate);
            // The exact distance for this frame, not speed times delta, so the steps add up to the
            // planned landing at any frame rate.
            var rest = MathF.Exp(rate * Clock.UnscaledDelta);
            MoveBy(list, _velocity / -rate * (1f - rest));
            list.velocity = 0f;
            _velocity *= rest;
            if (MathF.Abs(_velocity) <= Stopped) Settle(list);
        }
    }

    /// <summary>The rest of the way is the list's own.</summary>
    private void Settle(SelectionList? list)
    {
        _velocity = 0f;
        _needsToSettlePostDrag = false;
        if (list != null) list.targetPosition.offset = 0f;
    }

    private static void MoveBy(SelectionList list, float items) =>
        list.currentPosition = list.targetPosition = list.ClampPosition(list.currentPosition + items);

    /// <summary>
    /// Starts at the parent, since a search from here would find this handler again.
    /// </summary>
    private void PassOn<T>(PointerEventData eventData, EventFunction<T> function) where T : class, IEventHandler =>
        UiEvents.ExecuteHierarchy(Transform.Parent?.SceneObject, eventData, function);
}
