namespace Zelk.Services;

/// <summary>
/// A list, or something else with a text form of its own, in one stored text. It is parsed when it is first read and
/// when the text was replaced.
/// </summary>
public abstract class StringComplexWrapper<T> : IStringValueWrapper
{
    private IPlayerStringValue? _playerValue;
    private bool _hasValue;
    private T? _value;
    private string? _savedStringValue;

    public event Action<T?>? OnValueChange;

    public IPlayerStringValue? PlayerValue
    {
        get => _playerValue;
        set
        {
            _playerValue = value;
            if (_hasValue) UpdateValueFromSave();
            else (_value, _savedStringValue) = (default, null);
        }
    }

    /// <summary>Who changes the object in place says so with <see cref="SetNewValue"/>.</summary>
    public T? Value
    {
        get
        {
            UpdateValueFromSave();
            return _value;
        }
        set
        {
            if (!_hasValue || !ReferenceEquals(_value, value)) SetNewValue(value);
        }
    }

    protected abstract T? Parse(string? text);

    protected abstract string Format(T? value);

    protected void UpdateValueFromSave()
    {
        var text = _playerValue?.Value;
        if (_hasValue && ReferenceEquals(_savedStringValue, text)) return;
        (_savedStringValue, _hasValue) = (text, true);
        _value = Parse(text);
        OnValueChange?.Invoke(_value);
    }

    protected void SetNewValue(T? value)
    {
        _value = value;
        _savedStringValue = Format(value);
        _hasValue = true;
        _playerValue.SetValue(_savedStringValue);
        OnValueChange?.Invoke(_value);
    }
}
