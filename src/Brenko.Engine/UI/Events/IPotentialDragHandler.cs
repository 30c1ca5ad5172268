namespace Brenko.Engine;

/// <summary>The pointer was pressed and may start to drag the object.</summary>
public interface IPotentialDragHandler : IEventHandler
{
    void OnPotentialDrag(PointerEventData eventData);
}
