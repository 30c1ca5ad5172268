using System.Diagnostics.CodeAnalysis;

namespace Brenko.Utility;

/// <summary>
/// Remembers a component of the same object, found or absent, after the first look. Keep it in a field that is neither
/// readonly nor stored: it changes in place. What it has found may have been destroyed since.
/// </summary>
public struct LocalComponentGetter<T> where T : class
{
    /// <summary>0: not looked for yet, 1: found, -1: absent.</summary>
    private int _existenceState;
    private T? _value;

    public readonly bool HasLookedForValue => _existenceState != 0;

    public readonly bool HasValue => _existenceState > 0;

    public bool TryGetValue(Component? comp, [NotNullWhen(true)] out T? result)
    {
        if (_existenceState == 0)
            _existenceState = comp.TryGetComponentOrNull(out _value) ? 1 : -1;
        result = _value;
        return result != null;
    }

    public T? GetValue(Component? comp) => TryGetValue(comp, out var value) ? value : null;
}
