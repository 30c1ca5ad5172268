namespace Brenko.Engine;

/// <summary>The pointer was pressed over the object.</summary>
public interface IPointerDownHandler : IEventHandler
{
    void OnPointerDown(PointerEventData eventData);
}
