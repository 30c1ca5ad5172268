namespace Brenko.Engine;

/// <summary>
/// Something that happens to a control. Listeners that are methods of components are bound to the copies when a
/// template is copied.
/// </summary>
public sealed class UiEvent
{
    [Stored] private Action? _listeners;

    public void Add(Action listener) => _listeners += listener;

    /// <summary>Also one that was added several times.</summary>
    public void Remove(Action listener) => _listeners = (Action?)Delegate.RemoveAll(_listeners, listener);

    public void Clear() => _listeners = null;

    /// <summary>Whether one of the listeners is a method of this name.</summary>
    public bool HasListener(string methodName)
    {
        foreach (var listener in _listeners?.GetInvocationList() ?? [])
            if (listener.Method.Name == methodName) return true;
        return false;
    }

    public void Invoke() => _listeners?.Invoke();
}
