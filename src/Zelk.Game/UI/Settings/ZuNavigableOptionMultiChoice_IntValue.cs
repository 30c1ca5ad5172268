/*
 * Ties a multiple choice control to a stored number by translating between the control's index and
 * the number saved. SetupValues hands the control its callbacks and its index; a choice then goes
 * through GetSaveValueForTargetIndex into Value, and OnUpdate brings the stored number back
 * through GetTargetIndexForSaveValue. Value is looked up by name and kept in _value, which must be
 * cleared whenever the name may lead to another number.
 */
namespace Zelk.UI;

/// <summary>Lets the control beside it set a stored number. Whoever else changes the number is followed.</summary>
public sealed partial class ZuNavigableOptionMultiChoice_IntValue : Behaviour, ISetToDefaultsHandler
{
    public bool clampDisplayValueToRange;

    /// <summary>The names of the values. Without any, numbers are shown, and can be typed.</summary>
    public string[] translations = [];

    /// <summary>The numbers that are stored, where they are others than the places in the list.</summary>
    public int[] RemapValues = [];

    /// <summary>Empty for as many values as there are names.</summary>
    public IntRange NumberRange;

    /// <summary>Stored are multiples of it.</summary>
    public int ValueMultiple;
    public bool ShowNonMultipliedValue;

    [Stored] private string? _valueName;
    [NotStored] private IIntValue? _value;
    [NotStored] private ZuNavigableOptionMultiChoice? _control;
    [NotStored] private ZuNavigableOptionMultiChoice.Callbacks _callbacks;
    [NotStored] private ZuNavigableOptionMultiChoice.Callbacks.OnValueRequestedForText? _valueRequestedForText;

    public string? ValueName
    {
        get => _valueName;
        set
        {
            if (!Utils.UpdateClass(ref _valueName, value)) return;
            _value = null;
            SetupValues();
        }
    }

    /// <summary>
    /// A lookup that gave null is repeated at the next read; a found number stays until _value is
    /// cleared.
    /// </summary>
    public IIntValue? Value => _value ??= GetValueForName(_valueName, allowCreation: true);

    public IntRange ValueRange => NumberRange != default ? NumberRange : IntRange.FromCount(translations.Length);

    public int ExpectedTargetIndex => GetTargetIndexForSaveValue(Value.GetValue());

    private bool HasMultiple => ValueMultiple >= 2;

    /// <summary>
    /// The cast turns a negative index into a huge one, so it goes to the multiplication too. With
    /// RemapValues [0, 5, 20], index 2 stores 20; with none and a ValueMultiple of 5 it stores 10.
    /// </summary>
    public int GetSaveValueForTargetIndex(int targetIndex) => (uint)targetIndex < (uint)RemapValues.Length
        ? RemapValues[targetIndex]
        : targetIndex * Math.Max(ValueMultiple, 1);

    public int GetTargetIndexForSaveValue(int saveValue)
    {
        var index = Array.IndexOf(RemapValues, saveValue);
        // Numbers missing from RemapValues land here. The division drops the remainder: with a
        // ValueMultiple of 5, a stored 12 gives index 2, just as 10 does.
        if (index < 0) index = HasMultiple ? saveValue / ValueMultiple : saveValue;
        return clampDisplayValueToRange && ValueRange.Length > 0 ? IntRangeHelpers.ClampIndex(index, ValueRange) : index;
    }

    public void SetupValues()
    {
        _control ??= SceneObject.Get<ZuNavigableOptionMultiChoice>();
        if (!_control.IsAlive()) return;
        // Built once: the lambdas read ValueRange and Value when called, so they follow a new name
        // or profile.
        if (_callbacks.onValueChanged == null)
        {
            _valueRequestedForText = Parse;
            _callbacks = new(() => ValueRange, GetText, null, index => Value.SetValue(GetSaveValueForTargetIndex(index)));
        }
        _callbacks.onValueRequestedForText = translations.Length > 0 ? null : _valueRequestedForText;
        _control.SetCallbacksAndValue(ExpectedTargetIndex, _callbacks);
    }

    public void SetToDefaults()
    {
        Value?.ResetData();
        SetupValues();
    }

    protected override void OnEnable()
    {
        AllActive.AddUnique(this);
        // RecheckValues does not reach a disabled option, so what it found earlier may be out of
        // date.
        _value = null;
        SetupValues();
    }

    protected override void OnDisable() => AllActive.Remove(this);

    protected override void OnUpdate()
    {
        if (_control.IsAlive() && Value != null) _control.TargetIndex = ExpectedTargetIndex;
    }

    private string GetText(int index)
    {
        var shown = HasMultiple && !ShowNonMultipliedValue ? index * ValueMultiple : index;
        return translations.GetElementOrDefault(shown - NumberRange.min) ?? StringUtils.GetTextForNumberBelow1000(shown);
    }

    private int? Parse(string text)
    {
        if (ZuNavigableOptionMultiChoice.DefaultNumberValueForString(text) is not { } number) return null;
        // Undoes the multiplication in GetText: with a ValueMultiple of 5, a typed 50 becomes
        // index 10, and so does 52.
        return HasMultiple && !ShowNonMultipliedValue ? number / ValueMultiple : number;
    }
}
