namespace Brenko.Engine;

/// <summary>The pointer that was pressed over the object was released, wherever it is now.</summary>
public interface IPointerUpHandler : IEventHandler
{
    void OnPointerUp(PointerEventData eventData);
}
