namespace Brenko.Engine;

/// <summary>The pointer left the object and everything below it.</summary>
public interface IPointerExitHandler : IEventHandler
{
    void OnPointerExit(PointerEventData eventData);
}
