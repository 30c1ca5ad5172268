/*
 * Turns a held direction into growing slider steps, unless a neighbour is set on that side: then
 * the selection goes there and the value stays.
 */
namespace Zelk.UI;

/// <summary>A slider whose steps grow while they are held, like those through menus.</summary>
public sealed class ZuNavigableSlider : Slider
{
    public override void OnMove(AxisEventData eventData)
    {
        var sign = GetStepSign(eventData.MoveDirection);
        if (GetNeighbour(eventData.MoveDirection).Alive() is { } neighbour)
        {
            eventData.SelectedObject = neighbour.SceneObject;
            eventData.Use();
        }
        if (sign == 0 || eventData.Used) return;
        // With a step of 2 and a multiplier of 3, one move shifts the value by 6.
        Value += sign * Step * ZuInputModule.GetMoveMultiplier();
        eventData.Use();
    }

    private Selectable? GetNeighbour(MoveDirection move) => move switch
    {
        MoveDirection.Left => SelectOnLeft,
        MoveDirection.Right => SelectOnRight,
        MoveDirection.Up => SelectOnUp,
        _ => SelectOnDown,
    };
}
