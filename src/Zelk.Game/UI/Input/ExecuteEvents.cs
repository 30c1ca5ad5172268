namespace Zelk.UI;

/// <summary>Which events of the interface run right now, for handlers that must tell a click from a key.</summary>
public static class ExecuteEvents
{
    /// <summary>Set while a button handles a click.</summary>
    public static readonly ScopedValue<bool> IsInPointerClick = false;

    public static bool IsExecutingPointerClick => IsInPointerClick || UiEvents.IsRunning(UiEvents.PointerClick);

    public static bool IsExecutingMove => UiEvents.IsRunning(UiEvents.Move);

    public static bool IsExecutingSubmit => UiEvents.IsRunning(UiEvents.Submit);
}
