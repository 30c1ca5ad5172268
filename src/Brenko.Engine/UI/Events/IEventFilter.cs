namespace Brenko.Engine;

/// <summary>A component that has the methods for more kinds of events than it wants.</summary>
internal interface IEventFilter
{
    bool Wants(Type handler);
}
