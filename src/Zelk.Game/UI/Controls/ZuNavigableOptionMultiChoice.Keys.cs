namespace Zelk.UI;

/// <summary>Steps, which grow while a direction is held, and numbers that are typed.</summary>
public partial class ZuNavigableOptionMultiChoice
{
    private const int LongestTypedValue = 8;

    /// <summary>None for what is no number. Nothing, and a minus sign alone, count as 0.</summary>
    public static int? DefaultNumberValueForString(string str) =>
        str is "" or "-" ? 0 : TryParseExtension.TryParse(str, out int value) ? value : null;

    /// <summary>Long ranges go by in steps of 5 and more once a direction has been held for a while.</summary>
    public int GetMoveMultiplierForMoveCount(int consecutiveMoveCount)
    {
        const int firstLargeMultiplier = 4, roundTo = 5;
        var multiplier = ZuInputModule.GetMoveMultiplierForCount(consecutiveMoveCount);
        if (multiplier < firstLargeMultiplier) return multiplier;
        var share = (ValueRange.Length / 25f).RoundToInt();
        var rounded = (share / (float)roundTo).FloorToInt() * roundTo;
        return Math.Max(share - rounded > 2 ? rounded + roundTo : rounded, multiplier);
    }

    public override void OnMove(AxisEventData eventData)
    {
        var direction = eventData.MoveDirection switch
        {
            MoveDirection.Left => -1,
            MoveDirection.Right => 1,
            MoveDirection.Up when ActivePopout != null => -1,
            MoveDirection.Down when ActivePopout != null => 1,
            _ => 0,
        };
        if (eventData.Used || direction == 0 || !(StepsChangeValue() || (stepsBeforeMovingOn && HasValueBeside(direction))))
        {
            base.OnMove(eventData);
            return;
        }
        var size = GetMoveMultiplierForMoveCount(ZuInputModule.ConsecutiveMovesMadeInActiveDirection);
        ChangeOption(direction * size, instant: size > 1);
        eventData.Use();
    }

    public void OnSubmit(BaseEventData eventData)
    {
        TogglePopout();
        eventData.Use();
    }

    /// <summary>Leaves the list of the values with the one that it began with.</summary>
    public void OnCancel(BaseEventData eventData)
    {
        if (ActivePopout is not { } popout) return;
        popout.RevertAndDeactivate();
        eventData.Use();
    }

    public override void OnDeselect(BaseEventData eventData)
    {
        base.OnDeselect(eventData);
        ApplyCurrentTypedValue();
    }

    public void OnUpdateSelected(BaseEventData eventData)
    {
        if (!ZuInput.TryGetZuInputForEvent(eventData, out _) || ZuInputModule.HasDisableMenuNavigation) return;
        // Whoever types does so faster than commands follow each other.
        if (_state.callbacks.onValueRequestedForText != null) Type();
        else if (ZuNavigable.CanUseShortcut) Choose(FindTypedDigit());
    }

    /// <summary>Shows the value again instead of what was typed.</summary>
    public bool ApplyCurrentTypedValue()
    {
        if (_state.currentTypedValue == null) return false;
        (_state.currentTypedValue, _state.displayTypedValue) = (null, false);
        UpdateText();
        return true;
    }

    /// <summary>Elsewhere steps lead on to the neighbours.</summary>
    private bool StepsChangeValue() =>
        UseBarDisplay || ActivePopout != null || ZuCustomiseMenu.ShouldCustomiseMenuBeActive || GameStates.MainMenu.IsActive();

    private bool HasValueBeside(int direction) => IntRangeHelpers.ClampIndex(TargetIndex + direction, ValueRange) != TargetIndex;

    private static IReadOnlyList<char> TypedCharacters => InputDevices.Keyboard?.TypedCharacters ?? [];

    /// <summary>-1 for none.</summary>
    private static int FindTypedDigit()
    {
        foreach (var character in TypedCharacters)
            if (char.IsAsciiDigit(character)) return character - '0';
        // French keys want Shift for their digits; here they have nothing else to say.
        for (var i = 0; i < 10 && !HasTypedMinus(); i++)
            if (KeyboardKey.GetKeyDown(KeyCode.Alpha0 + i) || KeyboardKey.GetKeyDown(KeyCode.Keypad0 + i)) return i;
        return -1;
    }

    private static bool HasTypedMinus()
    {
        foreach (var character in TypedCharacters)
            if (character == '-') return true;
        return KeyboardKey.GetKeyDown(KeyCode.KeypadMinus);
    }

    private void Choose(int digit)
    {
        // The tenth value has no key: 0 stands for the eleventh.
        var index = digit == 0 ? 10 : digit - 1;
        if (digit >= 0 && index < ValueRange.Length)
        {
            TargetIndex = index;
            ZuNavigable.UsedShortcut();
        }
        if (!KeyboardKey.GetKeyDown(KeyCode.Delete) || SceneObject.Get<ISetToDefaultsHandler>() is not { } defaults) return;
        defaults.SetToDefaults();
        ZuNavigable.UsedShortcut();
    }

    private void Type()
    {
        var before = _state.currentTypedValue ?? "";
        // First, as a wrong digit goes before the right one comes.
        if (KeyboardKey.GetKeyDown(KeyCode.Delete) || KeyboardKey.GetKeyDown(KeyCode.Backspace)) Erase();
        if (!TypeCharacters()) TypeKey();
        if (_state.currentTypedValue is { } typed && typed != before) Take(typed);
        if ((KeyboardKey.GetKeyDown(KeyCode.Return) || KeyboardKey.GetKeyDown(KeyCode.KeypadEnter)) && ApplyCurrentTypedValue())
            ZuNavigable.UsedShortcut();
    }

    private void Take(string typed)
    {
        ZuNavigable.UsedShortcut();
        if (_state.callbacks.onValueRequestedForText!(typed) is not { } value) return;
        _state.displayTypedValue = true;
        SetValueInstantly(IntRangeHelpers.ClampIndex(value, ValueRange));
        UpdateText();
    }

    /// <summary>All of the frame.</summary>
    private bool TypeCharacters()
    {
        var hasTyped = false;
        foreach (var character in TypedCharacters)
        {
            if (character == '-') ToggleMinus();
            else if (FindDigit(character) is { } digit) Append(digit);
            else continue;
            hasTyped = true;
        }
        return hasTyped;
    }

    /// <summary>For keys that write nothing of use.</summary>
    private void TypeKey()
    {
        if (FindTypedDigit() is >= 0 and var digit) Append(digit);
        else if (HasTypedMinus()) ToggleMinus();
    }

    private static int? FindDigit(char character)
    {
        if (char.IsAsciiDigit(character)) return character - '0';
        for (var i = 0; i < 10; i++)
            if (InputDevices.Keyboard?.Layout.GetPrint(KeyCode.Alpha0 + i) == char.ToUpperInvariant(character)) return i;
        return null;
    }

    private void Append(int digit)
    {
        if ((_state.currentTypedValue?.Length ?? 0) < LongestTypedValue) _state.currentTypedValue += (char)('0' + digit);
    }

    private void ToggleMinus() => _state.currentTypedValue =
        _state.currentTypedValue?.Contains('-') == true ? _state.currentTypedValue.Replace("-", "") : "-" + _state.currentTypedValue;

    private void Erase()
    {
        if (_state.currentTypedValue is { } typed)
        {
            ZuNavigable.UsedShortcut();
            _state.currentTypedValue = typed.Length < 2 ? "" : typed[..^1];
        }
        else if (_state.callbacks.onValueRequestedForText!("") != null)
        {
            ZuNavigable.UsedShortcut();
            (_state.displayTypedValue, _state.currentTypedValue) = (true, "");
            UpdateText();
        }
    }
}
