namespace Brenko.Engine;

/// <summary>The object is selected now.</summary>
public interface ISelectHandler : IEventHandler
{
    void OnSelect(BaseEventData eventData);
}
