namespace Brenko.Engine;

/// <summary>The player goes back from the selected object.</summary>
public interface ICancelHandler : IEventHandler
{
    void OnCancel(BaseEventData eventData);
}
