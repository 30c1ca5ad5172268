namespace Zelk.Services;

/// <summary>Names a stored number in data, and finds it again when another player's data is read.</summary>
public struct IntValueReference(string? key)
{
    public string? key = key;

    private string? _currentKey;
    private IIntValue? _value;
    private int _saveGenerationId;

    /// <summary>None for an empty key.</summary>
    public IIntValue? Value
    {
        get
        {
            var isKnown = _value != null || key.IsNullOrEmpty();
            if (isKnown && _saveGenerationId == PlayerServiceManager.CurrentGenerationId && _currentKey == key) return _value;
            (_currentKey, _saveGenerationId) = (key, PlayerServiceManager.CurrentGenerationId);
            return _value = PlayerServiceManager.Instance?.GetExistingIntValueOrCreateAsPlayerValue(key);
        }
    }

    public int GetValue() => Value.GetValue();

    public void SetValue(int value) => Value.SetValue(value);

    public readonly int GetDefault() => PlayerValueDefaults.GetDefaultInt(key);
}
