namespace Brenko.Engine;

/// <summary>The player steps on from the selected object.</summary>
public interface IMoveHandler : IEventHandler
{
    void OnMove(AxisEventData eventData);
}
