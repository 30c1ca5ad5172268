namespace Brenko.Engine;

/// <summary>The pointer moved over the object.</summary>
public interface IPointerMoveHandler : IEventHandler
{
    void OnPointerMove(PointerEventData eventData);
}
