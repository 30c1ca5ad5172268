namespace Brenko.Engine;

/// <summary>Base of all that a component can implement to receive events of the interface.</summary>
public interface IEventHandler;
