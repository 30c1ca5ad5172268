/*
 * Keeps listeners that take one value in a single delegate, which is null while there are none, so
 * Invoke then does nothing.
 */
namespace Brenko.Engine;

/// <inheritdoc cref="UiEvent"/>
public sealed class UiEvent<T>
{
    [Stored] private Action<T>? _listeners;

    public void Add(Action<T> listener) => _listeners += listener;

    /// <inheritdoc cref="UiEvent.Remove"/>
    public void Remove(Action<T> listener) => _listeners = (Action<T>?)Delegate.RemoveAll(_listeners, listener);

    public void Clear() => _listeners = null;

    public void Invoke(T value) => _listeners?.Invoke(value);
}
