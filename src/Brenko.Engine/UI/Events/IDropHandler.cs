namespace Brenko.Engine;

/// <summary>Something that was dragged was let go over the object.</summary>
public interface IDropHandler : IEventHandler
{
    void OnDrop(PointerEventData eventData);
}
