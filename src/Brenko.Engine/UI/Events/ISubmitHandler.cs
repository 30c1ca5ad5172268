namespace Brenko.Engine;

/// <summary>The player confirms the selected object.</summary>
public interface ISubmitHandler : IEventHandler
{
    void OnSubmit(BaseEventData eventData);
}
