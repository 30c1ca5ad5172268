namespace Brenko.Engine;

/// <summary>The pointer starts to drag the object.</summary>
public interface IBeginDragHandler : IEventHandler
{
    void OnBeginDrag(PointerEventData eventData);
}
