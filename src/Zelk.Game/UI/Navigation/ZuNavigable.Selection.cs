/*
 * Moves the selection from one control to the next, by steps or by the pointer. A step comes in
 * through OnMove and is first offered to the move handlers from this object up to its group; only
 * if none uses it does the search name the next control. The pointer takes the selection on
 * entering or moving, after one shared test. However the selection arrives, OnSelect tells the
 * group, which remembers it for later.
 */
namespace Zelk.UI;

/// <summary>Who may take the selection, and where a step leads.</summary>
public partial class ZuNavigable
{
    /// <summary>
    /// Counts the HandleMove calls that are under way, one inside another.
    /// </summary>
    private static readonly ScopedValue<int> HandleMoveDepth = 0;

    public static bool IsHandlingMove => HandleMoveDepth > 0;

    /// <summary>A step that no device has made.</summary>
    public static AxisEventData CreateAxisEventData(MoveDirection direction) =>
        new(EventSystem.Current!) { MoveVector = direction.ToVector(), MoveDirection = direction };

    /// <param name="direction">Below 1 to the left.</param>
    public static AxisEventData CreateHorizontalAxisData(int direction) =>
        new(EventSystem.Current!) { MoveVector = new Vector2(direction, 0f), MoveDirection = direction < 1 ? MoveDirection.Left : MoveDirection.Right };

    /// <summary>Neither a drag nor a held button selects what it passes, and nothing interrupts typing.</summary>
    public static bool IsValidPointerEventForTakeover(PointerEventData eventData)
    {
        if (eventData.IsDragging) return false;
        // Only negative pointer ids are checked for a held button; touches are told apart by ids
        // from 0 up.
        if (eventData.PointerId < 0 && ZuInput.TryGetZuInputForEvent(eventData, out var input) && input.GetMouseButton(0)) return false;
        return !ZuNavigableInputField.IsAnInputFieldActive;
    }

    public void OnPointerEnter(PointerEventData eventData)
    {
        if (CanUsePointerToTakeSelection(eventData)) TakeSelection(eventData);
    }

    public void OnPointerMove(PointerEventData eventData)
    {
        // Gives a refused enter another chance: if a drag ended over the control, the next
        // movement there selects it.
        if (eventData.PointerEnter.Alive()?.Transform.IsChildOf(Transform) == true && !IsSelected &&
            CanUsePointerToTakeSelection(eventData)) TakeSelection(eventData);
    }

    public void OnSelect(BaseEventData eventData)
    {
        // The group now remembers this control as its last selected child, so the mark from an
        // earlier visit is cleared.
        WasUsedToChangeGameState = 0;
        _navigableGroup?.NavigableSelected(this);
        SoundEffectAssets.Instance?.uiNavigationSelectionSound.Play(selectSoundOverride);
    }

    public void OnMove(AxisEventData eventData)
    {
        if (!eventData.Used) HandleMove(eventData, eventData.MoveDirection);
    }

    public ZuNavigable? GetNavigableInDirection(MoveDirection direction) => _navigableGroup?.GetSelectableInDirection(this, direction);

    private void HandleMove(AxisEventData eventData, MoveDirection direction)
    {
        // Must come before the handlers are asked, so that they see IsHandlingMove as true.
        using var depth = HandleMoveDepth.SetValue(HandleMoveDepth + 1);
        OfferMove(eventData);
        // Used is read again because a handler may have taken the step. With nothing in that
        // direction the selection stays.
        if (!eventData.Used && GetNavigableInDirection(direction) is { } next) eventData.SelectedObject = next.SceneObject;
    }

    /// <summary>To everybody on the way up to the group, until somebody takes it.</summary>
    private void OfferMove(AxisEventData eventData)
    {
        using var handlers = ListPool<INavigableMoveHandler>.GetBorrowBlock();
        for (var at = Transform; at.IsAlive(); at = at.Parent)
        {
            at.SceneObject.GetAll(handlers.List);
            foreach (var handler in handlers.List)
            {
                handler.OnNavigableMove(this, eventData);
                if (eventData.Used) return;
            }
            // Checked after the handlers of the same object, so those beside the group are still
            // asked, but none above it.
            if (at.SceneObject.Get<ZuNavigableGroup>() != null) return;
        }
    }

    private bool CanUsePointerToTakeSelection(PointerEventData eventData)
    {
        // A finger selects only controls with a tooltip opener, and need not move. Other pointers
        // must be moving, so a control that slides under a resting one does not take the
        // selection.
        var isFinger = eventData.IsDirectTouchPointer();
        if (isFinger && SceneObject.Get<ZuTooltipPopoutOpener>() == null) return false;
        return selectOnHover && Selectable is { } selectable && selectable.IsInteractable() &&
            IsValidPointerEventForTakeover(eventData) && (isFinger || eventData.IsPointerMoving);
    }

    private void TakeSelection(PointerEventData eventData)
    {
        eventData.SelectedObject = SceneObject;
        eventData.Use();
    }
}
