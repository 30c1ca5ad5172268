namespace Zelk.UI;

/// <summary>Knows the default of a stored number whose control sets it in a way of its own.</summary>
public sealed class ZuOptionValueResetter : Behaviour, ISetToDefaultsHandler
{
    public string? valueName;

    public event Action? onSetToDefaults;

    public void SetToDefaults()
    {
        ZuNavigableOptionMultiChoice_IntValue.GetValueForName(valueName, allowCreation: false)?.ResetData();
        onSetToDefaults?.Invoke();
    }
}
