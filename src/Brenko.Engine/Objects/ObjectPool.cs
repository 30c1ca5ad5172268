namespace Brenko.Engine;

/// <summary>Objects that are lent and come back. Above the largest number kept, what comes back is destroyed.</summary>
public sealed class ObjectPool<T>(Func<T> create, Action<T>? onRelease = null, Action<T>? onDestroy = null, int mostKept = 10)
    : IDisposable where T : class
{
    private readonly Stack<T> _idle = new();

    public T Get() => _idle.TryPop(out var item) ? item : create();

    public void Release(T item)
    {
        if (_idle.Contains(item)) throw new InvalidOperationException("It is in the pool already.");
        onRelease?.Invoke(item);
        if (_idle.Count < mostKept) _idle.Push(item);
        else onDestroy?.Invoke(item);
    }

    /// <summary>Destroys what lies in the pool.</summary>
    public void Dispose()
    {
        while (_idle.TryPop(out var item)) onDestroy?.Invoke(item);
    }
}
