/*
 * Shows a list of translation references as the options of a Dropdown and ties the chosen index to
 * a player value. ChangeText runs on every update and writes only the option texts and the caption
 * that differ, so a new language shows without anyone announcing it. OnEnable fetches the player
 * value, shows it and only then listens; from there ValueChanged carries each choice back to the
 * value.
 */
namespace Zelk.UI;

/// <summary>Keeps the options of a dropdown translated, and the chosen one in a stored value.</summary>
public class TranslatedTextDropdown : Behaviour
{
    [Stored] private Dropdown? _dropdown;
    public List<TranslationReference> translations = [];

    /// <summary>The key of the stored value.</summary>
    public string? playerValueName;

    private IIntValue? _playerValue;

    public Dropdown? Dropdown => _dropdown = _dropdown.Alive() ?? Get<Dropdown>();

    public void ChangeText()
    {
        if (Dropdown is not { } dropdown)
            return;
        if (dropdown.Options.Count != translations.Count)
        {
            dropdown.Options.Clear();
            dropdown.AddOptions(translations.Select(static t => t.Translation));
        }

        // The rebuild above leaves one option per reference, so i fits both lists. The caption is
        // a text of its own and would keep the old language if only the options changed.
        for (var i = 0; i < dropdown.Options.Count; i++)
        {
            var text = translations[i].Translation;
            if (i == dropdown.Value && dropdown.captionText.IsAlive() && dropdown.captionText.Text != text)
                dropdown.captionText.Text = text;
            if (dropdown.Options[i].text != text)
                dropdown.Options[i].text = text;
        }
    }

    public void ValueChanged(int newValue) => _playerValue.SetValue(newValue);

    public void ResetToDefault()
    {
        _playerValue?.ResetData();
        ShowStoredValue();
    }

    protected override void OnStart() => ChangeText();

    protected override void OnUpdate() => ChangeText();

    protected override void OnEnable()
    {
        _playerValue = PlayerServiceManager.Instance?.GetExistingIntValueOrCreateAsPlayerValue(playerValueName);
        if (_playerValue == null)
            return;
        ChangeText();
        ShowStoredValue();
        Dropdown?.ValueChanged.Add(ValueChanged);
    }

    protected override void OnDisable()
    {
        if (_playerValue != null)
            Dropdown?.ValueChanged.Remove(ValueChanged);
    }

    private void ShowStoredValue()
    {
        Dropdown?.SetValueWithoutNotify(_playerValue.GetValue());
        Dropdown?.RefreshShownValue();
    }
}
