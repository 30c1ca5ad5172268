namespace Zelk.UI;

/// <summary>A slider whose steps grow while they are held, like those through menus.</summary>
public sealed class ZuNavigableSlider : Slider
{
    private const float Step = 0.1f;

    public override void OnMove(AxisEventData eventData)
    {
        var sign = IsActiveAndEnabled && IsInteractable() ? GetStep(eventData.MoveDirection) : 0;
        if (GetNeighbour(eventData.MoveDirection).Alive() is { } neighbour)
        {
            eventData.SelectedObject = neighbour.SceneObject;
            eventData.Use();
        }
        if (sign == 0 || eventData.Used) return;
        Value += sign * (WholeNumbers ? 1f : (MaxValue - MinValue) * Step) * ZuInputModule.GetMoveMultiplier();
        eventData.Use();
    }

    /// <returns>0 across the slider.</returns>
    private int GetStep(MoveDirection move)
    {
        var isVertical = Direction is SlideDirection.BottomToTop or SlideDirection.TopToBottom;
        if (isVertical != (move is MoveDirection.Up or MoveDirection.Down)) return 0;
        var step = move is MoveDirection.Right or MoveDirection.Up ? 1 : -1;
        return Direction is SlideDirection.RightToLeft or SlideDirection.TopToBottom ? -step : step;
    }

    private Selectable? GetNeighbour(MoveDirection move) => move switch
    {
        MoveDirection.Left => SelectOnLeft,
        MoveDirection.Right => SelectOnRight,
        MoveDirection.Up => SelectOnUp,
        _ => SelectOnDown,
    };
}
