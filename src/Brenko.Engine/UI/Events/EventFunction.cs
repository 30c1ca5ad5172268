namespace Brenko.Engine;

/// <summary>Hands an event to one handler. There is exactly one function for each kind, in <see cref="UiEvents"/>.</summary>
public delegate void EventFunction<in T>(T handler, BaseEventData eventData) where T : IEventHandler;
