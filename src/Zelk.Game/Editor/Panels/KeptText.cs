namespace Zelk.Editor;

/// <summary>The text for a value that is shown in every frame. It is written anew only when the value changes.</summary>
internal sealed class KeptText<T>(Func<T, string> write) where T : struct, IEquatable<T>
{
    private T _value;
    private string? _text;

    public string Of(T value)
    {
        if (_text == null || !value.Equals(_value)) (_value, _text) = (value, write(value));
        return _text;
    }
}
