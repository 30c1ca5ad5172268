namespace Brenko.Engine;

/// <summary>The pointer drags the object: in each frame in which it moves.</summary>
public interface IDragHandler : IEventHandler
{
    void OnDrag(PointerEventData eventData);
}
