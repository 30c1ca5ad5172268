namespace Brenko.Engine;

/// <summary>The drag is over. It comes even when the object was disabled meanwhile.</summary>
public interface IEndDragHandler : IEventHandler
{
    void OnEndDrag(PointerEventData eventData);
}
