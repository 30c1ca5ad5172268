namespace Brenko.Engine;

/// <summary>
/// Whether the player writes text. Only then does the system's input method take part, which may keep keys to itself;
/// otherwise each key types its own character.
/// </summary>
public static class TextInput
{
    private static bool _isActive;

    static TextInput() => StaticState.OnReset(static () => _isActive = false);

    public static bool IsActive
    {
        get => _isActive;
        set
        {
            if (_isActive == value) return;
            _isActive = value;
            Window.Driver.EditText(value);
        }
    }
}
