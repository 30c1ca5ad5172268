namespace Zelk.UI;

/// <summary>May take a step for itself, on a navigable or between it and its group. It uses the event then.</summary>
public interface INavigableMoveHandler
{
    void OnNavigableMove(ZuNavigable navigable, AxisEventData eventData);
}
