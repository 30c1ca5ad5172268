using System.Diagnostics.CodeAnalysis;

namespace Brenko.Utility;

/// <summary>
/// Remembers a component of the object or the nearest one above it that has such, found or absent, after the first
/// look. Keep it as you would a <see cref="LocalComponentGetter{T}"/>.
/// </summary>
public struct ParentComponentGetter<T> where T : class
{
    private int _existenceState;
    private T? _value;

    public bool TryGetValue(Component? comp, [NotNullWhen(true)] out T? result)
    {
        if (_existenceState == 0)
            _existenceState = comp.TryGetComponentInParent(out _value) ? 1 : -1;
        result = _value;
        return result != null;
    }

    public T? GetValue(Component? comp) => TryGetValue(comp, out var value) ? value : null;
}
