/*
 * Shows a heading beside one of three things: a text, a button or an input field. A caller sets
 * the heading first and then one kind of value, and Show hides the other two, so a row can change
 * its kind from one pass to the next. The registered delegates are remembered, so that a reused
 * row answers to its latest caller alone.
 */
namespace Zelk.Editor;

/// <summary>A row with a heading and its value, which can be a text, a button or a field.</summary>
public sealed class TrackEditorInfoPanelElement : EditorPanelRow
{
    public SdfText? buttonText;
    public Button? button;
    public ZuNavigableInputField? inputText;

    [NotStored] private Action? _registeredAction;
    [NotStored] private Action<string>? _registeredEditing;

    public void SetHeading(TranslationReference? translationReference, int? intParam1 = null, int? intParam2 = null)
    {
        IsSpacing = false;
        if (HeadingTranslation is not { } heading) return;
        heading.TranslationReference = translationReference;
        if (intParam1 is { } first) heading.IntParam1 = first;
        if (intParam1 != null && intParam2 is { } second) heading.IntParam2 = second;
        // The type decides which numbers count, so ones left from earlier use do no harm: 3 alone
        // gives Int, 3 and 5 give IntInt, and a second without a first gives None.
        heading.ParameterType = intParam1 == null ? TranslatedText.ParamType.None
            : intParam2 == null ? TranslatedText.ParamType.Int : TranslatedText.ParamType.IntInt;
    }

    public void SetValue(string newValue)
    {
        Show(valueText);
        SetText(valueText, newValue);
    }

    public void SetValueAndButton(string inputValue, Action action)
    {
        Show(button);
        SetText(buttonText, inputValue);
        button.SetOnlyAction(ref _registeredAction, action);
    }

    /// <param name="endEditingFinalEvent">Comes after the other one.</param>
    public void SetInputValue(string inputValue, Action<string> endEditingEvent, Action<string> endEditingFinalEvent)
    {
        Show(inputText);
        if (!inputText.IsAlive()) return;
        // Delegates are equal if they have the same method and target, so an unchanged handler is
        // not registered again in every pass. A new one first clears the old, or the edit would
        // also reach the row's former use. The final event is only replaced together with it.
        if (_registeredEditing != endEditingEvent)
        {
            inputText.EditEnded.Clear();
            inputText.EditEnded.Add(endEditingEvent);
            inputText.EditEnded.Add(endEditingFinalEvent);
            _registeredEditing = endEditingEvent;
        }
        inputText.SetText(inputValue, force: false);
        // The value also stands in as the placeholder, so it can still be read when the field is
        // emptied.
        SetText(inputText.placeholder as SdfText, inputValue);
    }

    private void Show(Component? shown)
    {
        valueText.SetSceneObjectActiveIfNeeded(shown == valueText);
        button.SetSceneObjectActiveIfNeeded(shown == button);
        inputText.SetSceneObjectActiveIfNeeded(shown == inputText);
    }
}
