namespace Zelk.UI;

/// <summary>
/// A scrolling list of the menus: the item that is chosen, and the place that is shown, which glides there. Items may hold
/// a list of their own along the other axis.
/// </summary>
public sealed class SelectionList
{
    private const float SameItem = 0.001f;
    private const float SmoothTime = 0.085f;

    /// <summary>The slot whose items the list offers.</summary>
    public string? EquipSlotName;
    public readonly List<ISelectionListItem> items = [];
    public ListDisplayPosition currentPosition, targetPosition;

    /// <summary>Of the place that is shown, in items per second.</summary>
    public float velocity;

    private int? _updatedOnFrame;

    public bool HasOrthogonalChildLists { get; set; }

    public bool UserControlEnabled { get; set; } = true;

    public bool IsAtRest => currentPosition == targetPosition && velocity == 0f;

    public ISelectionListItem? TargetItem => items.GetClampedElementOrDefault(targetPosition.index);

    public void SnapToIndex(int index)
    {
        velocity = 0f;
        currentPosition = targetPosition = index;
    }

    /// <summary>-1 for none.</summary>
    public int GetIndexOfType(Type type) => items.FindIndex(type.IsInstanceOfType);

    public bool ContainsType<T>() => GetIndexOfType(typeof(T)) >= 0;

    public T? GetItemOfType<T>() where T : class => items.GetElementOrDefault(GetIndexOfType(typeof(T))) as T;

    /// <returns>Whether the list has it.</returns>
    public bool SelectItem(ISelectionListItem? item)
    {
        var index = item == null ? -1 : items.IndexOf(item);
        if (index >= 0) targetPosition = index;
        return index >= 0;
    }

    /// <inheritdoc cref="SelectItem(ISelectionListItem?)"/>
    public bool SelectItem(ItemWithContext item) => SelectItem(item.item);

    public static ListDisplayPosition ClampPosition(ListDisplayPosition position, int count)
    {
        position = position.Sanitized;
        if (position.CompareTo(0) < 0) position = 0;
        return position.CompareTo(count - 1) > 0 ? count - 1 : position;
    }

    public ListDisplayPosition ClampPosition(ListDisplayPosition position) => ClampPosition(position, items.Count);

    /// <summary>Moves a choice. At the end of a list a step still counts while the list is catching up.</summary>
    public static bool ChangeValue(
        ListDisplayPosition currentLerpedPos, ListDisplayPosition currentPos, float offsetAmount, int clampWithCount,
        out ListDisplayPosition newPos)
    {
        var start = newPos = currentPos.Sanitized;
        if (MathF.Abs(offsetAmount) <= SameItem) return false;
        newPos = ClampPosition(new ListDisplayPosition(start.index, start.offset + offsetAmount), clampWithCount);
        return MathF.Abs(ListDisplayPosition.Delta(newPos, start)) > SameItem ||
            MathF.Abs(ListDisplayPosition.Delta(currentLerpedPos, newPos)) > 0.5f;
    }

    /// <param name="moveAmount">In items: y along the list, x along the lists in it.</param>
    /// <returns>Whether the list took it.</returns>
    public bool HandleMove(Vector2 moveAmount)
    {
        if (!UserControlEnabled) return false;
        var isTaken = ChangeValue(currentPosition, targetPosition, moveAmount.Y, items.Count, out targetPosition);
        if (HasOrthogonalChildLists && MathF.Abs(moveAmount.X) > SameItem &&
            items.GetClampedElementOrDefault(currentPosition.Sanitized.index) is IOrthogonalSelectionListItem inner &&
            ChangeValue(inner.GetOrthogonalPosition(), inner.DesiredOrthogonalPosition, moveAmount.X, inner.GetOrthogonalItemCount(), out var place))
        {
            inner.DesiredOrthogonalPosition = place;
            return true;
        }
        return isTaken;
    }

    /// <summary>Moves on, once a frame however many show the list.</summary>
    public void Update(float deltaTime)
    {
        if (_updatedOnFrame == Clock.Frame) return;
        _updatedOnFrame = Clock.Frame;
        targetPosition = ClampPosition(targetPosition);
        UpdateListPosition(deltaTime, ref currentPosition, ref velocity, targetPosition);
        if (!HasOrthogonalChildLists) return;
        foreach (var item in items) (item as IOrthogonalSelectionListItem)?.UpdateList(deltaTime);
    }

    public void OnSubmit() => TargetItem?.OnItemSubmit();

    /// <summary>Lets the position shown glide to the one chosen, without swinging past it.</summary>
    public static void UpdateListPosition(
        float deltaTime, ref ListDisplayPosition currentPosition, ref float velocity, ListDisplayPosition targetPosition)
    {
        var distance = ListDisplayPosition.Delta(targetPosition, currentPosition);
        if (MathF.Abs(distance) <= SameItem)
        {
            velocity = 0f;
            currentPosition = targetPosition.Sanitized;
            return;
        }

        const float omega = 2f / SmoothTime;
        var x = omega * deltaTime;
        var decay = 1f / (1f + x + 0.48f * x * x + 0.235f * x * x * x);
        var change = (velocity - omega * distance) * deltaTime;
        var step = distance + (change - distance) * decay;
        velocity = (velocity - omega * change) * decay;
        if (distance > 0f == step > distance)
        {
            step = distance;
            velocity = 0f;
        }
        currentPosition = new ListDisplayPosition(currentPosition.index, currentPosition.offset + step).Sanitized;
    }
}
