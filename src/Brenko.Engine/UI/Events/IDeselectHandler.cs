namespace Brenko.Engine;

/// <summary>The object is selected no longer.</summary>
public interface IDeselectHandler : IEventHandler
{
    void OnDeselect(BaseEventData eventData);
}
