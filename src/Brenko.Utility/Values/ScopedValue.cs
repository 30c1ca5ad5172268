namespace Brenko.Utility;

/// <summary>
/// A value that a block of code overrides for its own length: <c>using var _ = guard.SetValue(true);</c>. For guards
/// against re-entry, switches and nesting depths.
/// </summary>
public sealed class ScopedValue<T>
{
    private T _currentValue = default!;

    public T Value => _currentValue;

    public Scope SetValue(T newValue) => new(this, newValue);

    public static implicit operator ScopedValue<T>(T value) => new() { _currentValue = value };

    public static implicit operator T(ScopedValue<T>? value) => value == null ? default! : value._currentValue;

    /// <summary>Holds the value that was in force before, and puts it back when disposed.</summary>
    public readonly struct Scope : IDisposable
    {
        private readonly T _oldValue;
        private readonly ScopedValue<T>? _value;

        public Scope(ScopedValue<T>? value, T newValue)
        {
            _value = value;
            if (value == null)
            {
                _oldValue = default!;
                return;
            }
            _oldValue = value._currentValue;
            value._currentValue = newValue;
        }

        public void Dispose()
        {
            if (_value != null) _value._currentValue = _oldValue;
        }
    }
}
