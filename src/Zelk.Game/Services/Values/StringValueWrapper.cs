/*
 * Caches the parsed number beside the text it came from and parses again only when the store
 * returns another string object or the last parse failed. The cache lives in this mutable struct,
 * so it is lost when a copy is read, as happens with a readonly field.
 */
using System.Globalization;

namespace Zelk.Services;

/// <summary>A number in a stored text, where an int does not suffice. What is no number reads as 0.</summary>
public struct StringValueWrapper<T> : IStringValueWrapper where T : struct, IEquatable<T>, IFormattable
{
    private IPlayerStringValue? _playerValue;
    private T? _value;
    private string? _savedStringValue;

    public IPlayerStringValue? PlayerValue
    {
        readonly get => _playerValue;
        set => (_playerValue, _value, _savedStringValue) = (value, null, null);
    }

    public T Value
    {
        get
        {
            var text = _playerValue?.Value;
            if (_value is { } known && ReferenceEquals(_savedStringValue, text)) return known;
            _savedStringValue = text;
            // Null marks a failed parse, which reads as 0 but is not taken for a known number.
            _value = text.TryParse<T>(out var parsed) ? parsed : null;
            return _value.GetValueOrDefault();
        }
        set
        {
            if (_value is { } known && known.Equals(value)) return;
            _value = value;
            // The invariant culture keeps the text independent of the player's language settings.
            _savedStringValue = value.ToString(null, CultureInfo.InvariantCulture);
            _playerValue.SetValue(_savedStringValue);
        }
    }
}
