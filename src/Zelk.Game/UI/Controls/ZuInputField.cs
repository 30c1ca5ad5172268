namespace Zelk.UI;

/// <summary>Stands beside a text field for those who keep one.</summary>
public sealed class ZuInputField : Component
{
    [NotStored] private LocalComponentGetter<ZuNavigableInputField> _field;

    public ZuNavigableInputField? textField => _field.GetValue(this);
}
