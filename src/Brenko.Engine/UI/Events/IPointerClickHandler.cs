namespace Brenko.Engine;

/// <summary>The pointer was pressed and released over the object.</summary>
public interface IPointerClickHandler : IEventHandler
{
    void OnPointerClick(PointerEventData eventData);
}
