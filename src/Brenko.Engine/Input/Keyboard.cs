namespace Brenko.Engine;

/// <summary>Keys by their place on the keyboard, so that bindings fit the hand on every layout.</summary>
public sealed class Keyboard : InputDevice
{
    private readonly ButtonControl?[] _byCode = new ButtonControl?[(int)KeyCode.Menu + 1];
    private readonly List<ButtonControl> _keys = [];
    private readonly Queue<(KeyCode Code, bool IsDown, double? At)> _waiting = new();
    private List<char> _typed = [], _typedNext = [];
    private bool _hasPress;

    public Keyboard(string name = "Keyboard") : base(name)
    {
        AddKeys(KeyCode.Backspace, KeyCode.Tab, KeyCode.Return, KeyCode.Pause, KeyCode.Escape, KeyCode.Space);
        AddKeys(KeyCode.Quote, KeyCode.Semicolon, KeyCode.Equals, KeyCode.BackQuote, KeyCode.Delete);
        AddRange(KeyCode.Comma, KeyCode.Alpha9);
        AddRange(KeyCode.LeftBracket, KeyCode.RightBracket);
        AddRange(KeyCode.A, KeyCode.Z);
        AddRange(KeyCode.Keypad0, KeyCode.F15);
        AddRange(KeyCode.Numlock, KeyCode.LeftCommand);
        AddKeys(KeyCode.Print, KeyCode.Menu);
        // Beside the left Shift in Europe; the others are on keyboards of Brazil, Japan and Korea.
        AddKeys(KeyCode.Less, KeyCode.Underscore, KeyCode.Pipe, KeyCode.Kana, KeyCode.Henkan, KeyCode.Muhenkan, KeyCode.KeypadComma);
        Share(KeyCode.DoubleQuote, KeyCode.Quote);
        Share(KeyCode.LeftWindows, KeyCode.LeftCommand);
        Share(KeyCode.RightWindows, KeyCode.RightCommand);
        Share(KeyCode.AltGr, KeyCode.RightAlt);
    }

    /// <summary>A character was typed, as the player's layout has it.</summary>
    public event Action<char>? CharacterTyped;

    /// <summary>
    /// A key went down, or is held and the system repeats it. Text fields want this; for all others a held key is one
    /// press.
    /// </summary>
    public event Action<KeyCode>? KeyTyped;

    /// <summary>The player plugged in another keyboard, or switched to another layout.</summary>
    public event Action? LayoutChanged;

    public KeyboardLayout Layout
    {
        get;
        set
        {
            if (field.IsSameAs(value)) return;
            field = value;
            LayoutChanged?.Invoke();
        }
    } = KeyboardLayout.Usual;

    /// <summary>The characters that were typed since the last frame.</summary>
    public IReadOnlyList<char> TypedCharacters => _typed;

    public bool AnyKeyWentDown { get; private set; }

    /// <summary>
    /// Of several keys that went down within a frame each gets one of its own, in their order. So commands follow each other as
    /// they were given, however long frames take. Shift and its like are in that frame as they were when the key went down.
    /// </summary>
    public bool GivesPressesInTurn { get; set; }

    /// <summary>The key, or null for a code that no keyboard has.</summary>
    public ButtonControl? this[KeyCode code] => (uint)code < (uint)_byCode.Length ? _byCode[(int)code] : null;

    public void Press(KeyCode code)
    {
        if (!Waits(code, isDown: true)) PressNow(code);
    }

    public void Repeat(KeyCode code) => KeyTyped?.Invoke(code);

    public void Release(KeyCode code)
    {
        if (!Waits(code, isDown: false)) this[code]?.Release();
    }

    public void Type(string text)
    {
        _typedNext.AddRange(text);
        foreach (var character in text) CharacterTyped?.Invoke(character);
    }

    internal override void Freeze()
    {
        base.Freeze();
        (_typed, _typedNext) = (_typedNext, _typed);
        _typedNext.Clear();
        AnyKeyWentDown = false;
        foreach (var key in _keys) AnyKeyWentDown |= key.WentDown;
        _hasPress = false;
        GiveWaiting();
    }

    private static bool IsModifier(KeyCode code) => code is >= KeyCode.Numlock and <= KeyCode.LeftCommand;

    private void PressNow(KeyCode code)
    {
        _hasPress |= !IsModifier(code);
        this[code]?.Press();
        Repeat(code);
    }

    private bool Waits(KeyCode code, bool isDown)
    {
        if (_waiting.Count == 0 && !BelongsToNextPress(code, isDown)) return false;
        _waiting.Enqueue((code, isDown, InputDevices.ReportedAt));
        return true;
    }

    private bool BelongsToNextPress(KeyCode code, bool isDown) => GivesPressesInTurn && _hasPress && (isDown || IsModifier(code));

    private void GiveWaiting()
    {
        var reportedAt = InputDevices.ReportedAt;
        while (_waiting.TryPeek(out var next) && !BelongsToNextPress(next.Code, next.IsDown))
        {
            _waiting.Dequeue();
            InputDevices.ReportedAt = next.At;
            if (next.IsDown) PressNow(next.Code);
            else this[next.Code]?.Release();
        }
        InputDevices.ReportedAt = reportedAt;
    }

    private void AddRange(KeyCode first, KeyCode last)
    {
        for (var code = first; code <= last; code++) AddKeys(code);
    }

    private void AddKeys(params ReadOnlySpan<KeyCode> codes)
    {
        foreach (var code in codes) _keys.Add(_byCode[(int)code] = new ButtonControl(this, code.ToString()));
    }

    private void Share(KeyCode code, KeyCode key) => _byCode[(int)code] = _byCode[(int)key];
}
