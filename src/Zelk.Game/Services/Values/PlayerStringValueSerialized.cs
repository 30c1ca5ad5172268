namespace Zelk.Services;

/// <summary>Names a stored text in data, and finds it again when another player's data is read.</summary>
public struct PlayerStringValueSerialized
{
    public string? key;

    private IPlayerStringValue? _value;
    private int _generationId;

    public IPlayerStringValue? Value
    {
        get
        {
            if (_value != null && _value.Key == key && _generationId == PlayerServiceManager.CurrentGenerationId)
                return _value;
            _generationId = PlayerServiceManager.CurrentGenerationId;
            return _value = PlayerServiceManager.Instance?.GetStringValue(key);
        }
    }
}
