namespace Zelk.Editor;

/// <summary>A button in the place of a row.</summary>
public sealed class TrackEditorInfoPanelButton : Behaviour
{
    public SdfText? buttonText;
    public Button? button;

    /// <summary>Lights up what waits to be pressed.</summary>
    public SceneObject? mark;

    [NotStored] private TranslatedText? _buttonTranslation;
    [NotStored] private Action? _registeredAction;

    public TranslatedText? ButtonTranslation => _buttonTranslation ??= buttonText.Alive()?.SceneObject.GetOrAdd<TranslatedText>();

    public void SetButton(TranslationReference? translationReference, Action onClickAction)
    {
        ButtonTranslation.SetTranslation(translationReference);
        SetMark(false);
        button.SetOnlyAction(ref _registeredAction, onClickAction);
    }

    /// <summary>There is something to do for this button: it gets a star, and shines.</summary>
    public void SetMark(bool isMarked)
    {
        ButtonTranslation?.TextToAppend = isMarked ? "*" : "";
        mark.SetActiveIfNeeded(isMarked);
    }
}
