namespace Brenko.Engine;

/// <summary>The pointer came over the object or something below it.</summary>
public interface IPointerEnterHandler : IEventHandler
{
    void OnPointerEnter(PointerEventData eventData);
}
