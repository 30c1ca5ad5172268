/*
 * Turns the next queued message into what is seen. SetupNextMessage takes it from queuedMessages,
 * makes it currentMessage, and then fills texts, character, buttons, named elements and sound from
 * it. OpenMenu calls it for a fresh dialog and UpdateAnimateInOut once the previous box has faded,
 * so the contents change while the box is nearly out of sight. The message's Mode decides whether
 * buttons and navigation are set up or switched off.
 */
namespace Zelk.UI;

/// <summary>What the dialog consists of, and how it shows a message.</summary>
public partial class ModalMessageDialog
{
    public CanvasGroup? canvasGroup;
    public SceneObject? container;
    public SdfText? text;

    /// <summary>Turns while something is going on.</summary>
    public SceneObject? spinner;
    public SceneObject? headerObject;
    public SdfText? headerText;
    public Button? affirmativeButton, altButton, cancelButton;
    public TranslatedText? affirmativeText, altButtonText, cancelText;

    /// <summary>Fills the screen behind the box.</summary>
    public Button? backingButton;
    public CanvasGroup? characterAndBackingCanvas;

    /// <summary>In degrees, on the left; on the right it looks the other way.</summary>
    public float characterAngle;
    public RectTransform? characterContainerTransform, characterFlipper;
    public NamedElements[] namedElements = [];

    /// <summary>
    /// What supportedNavigationType was before the first message. Messages without buttons
    /// overwrite that field with None, and ShowButtons restores it from here.
    /// </summary>
    [NotStored] private NavigationType? _definedNavigationType;

    public struct NamedElements
    {
        public string name;
        public SceneObject? element;
    }

    public SceneObject? GetNamedElement(string name)
    {
        // The first entry of that name wins; a destroyed element counts as none.
        foreach (var named in namedElements)
            if (named.name == name) return named.element.Alive();
        return null;
    }

    private static bool IsShown(Button? button) => button.Alive() is { SceneObject.ActiveSelf: true };

    private void SetupNextMessage()
    {
        // The first message may come before the dialog was ever awake.
        _definedNavigationType ??= supportedNavigationType;
        if (queuedMessages.Count == 0) return;
        var message = queuedMessages[0];
        queuedMessages.RemoveAt(0);
        // Set before onEnabled runs, so that callback already finds its message as CurrentMessage.
        currentMessage = message;
        // Messages without buttons count their 3.5 seconds from here, not from when they were
        // queued.
        message.displayedAtTime = Clock.UnscaledNow;
        _numMessagesDisplayedSinceOpened++;
        ShowTexts(message);
        // Questions are the player's own.
        ShowCharacter(message.IsQuestion ? CharacterSide.None : message.characterSide);
        if (message.Mode == ModalMessageMode.ButtonDialog) ShowButtons(message);
        else
        {
            supportedNavigationType = NavigationType.None;
            foreach (var button in new[] { affirmativeButton, altButton, cancelButton }) button.Alive()?.SceneObject.SetActiveIfNeeded(false);
        }
        message.onEnabled?.Invoke();
        // No list means no match, so elements left on by the previous message go off.
        foreach (var named in namedElements) named.element.SetActiveIfNeeded(message.elements?.Contains(named.name) == true);
        if (message.soundEffect is { } sound) SoundEffectAssets.Instance?.GetSoundEffect(sound).Play();
    }

    private void ShowTexts(ModalMessage message)
    {
        if (text.IsAlive()) text.Text = message.message ?? "";
        spinner.SetActiveIfNeeded(message.displaySpinner);
        var header = message.headerTranslation?.Translation ?? "";
        if (headerText.IsAlive()) headerText.Text = header;
        headerObject.SetActiveIfNeeded(header != "");
    }

    private void ShowCharacter(CharacterSide side)
    {
        var isShown = side != CharacterSide.None && !GameStates.PracticeModePaused.IsActive() &&
            !GameStates.PlayingTrack.IsActive() && !GameStates.EditingTrack.IsActive();
        characterContainerTransform.Alive()?.SceneObject.SetActiveIfNeeded(isShown);
        if (!isShown || !characterContainerTransform.IsAlive()) return;
        var isRight = side == CharacterSide.Right;
        // The sign may be left from the last message's side: -120 on the left gives 120, which the
        // right side uses as it is.
        var distance = MathF.Abs(characterContainerTransform.AnchoredPosition.X);
        characterContainerTransform.Pivot = characterContainerTransform.Pivot with { X = isRight ? 1f : 0f };
        characterContainerTransform.AnchoredPosition =
            characterContainerTransform.AnchoredPosition with { X = isRight ? distance : -distance };
        if (!characterFlipper.IsAlive()) return;
        characterFlipper.LocalScale = new Vector3(isRight ? -1f : 1f, 1f, 1f);
        characterFlipper.LocalEuler = new Vector3(0f, isRight ? characterAngle : -characterAngle, 0f);
    }

    private void ShowButtons(ModalMessage message)
    {
        // SetupNextMessage has filled the field by now, so the value is there.
        supportedNavigationType = _definedNavigationType!.Value;
        // Undoes a disabling left over from an earlier message.
        if (affirmativeButton.IsAlive()) affirmativeButton.Interactable = true;
        Show(affirmativeButton, affirmativeText, message.affirmativeCallback, message.affirmativeText);
        Show(altButton, altButtonText, message.altCallback, message.altText);
        Show(cancelButton, cancelText, message.cancelCallback, message.cancelText);

        var wanted = message.defaultButton switch
        {
            ModalMessage.ButtonTypes.Cancel => cancelButton,
            ModalMessage.ButtonTypes.Affirmitive => affirmativeButton,
            ModalMessage.ButtonTypes.Alternative => altButton,
            _ => null,
        };
        // Needs the three Show calls above, as it reads which buttons are on. With no default, or
        // a hidden one, the choice falls to affirmative, then alternative, then cancel, the last
        // without a check.
        var selected = IsShown(wanted) ? wanted : IsShown(affirmativeButton) ? affirmativeButton : IsShown(altButton) ? altButton : cancelButton;
        LastSelectedSceneObject = selected.Alive()?.SceneObject;
        selected.BecomeSelected();
    }

    private static void Show(Button? button, TranslatedText? label, Action? callback, TranslationReference? translation)
    {
        // A callback alone is not enough: without a label the button stays hidden, and the other
        // way round.
        button.Alive()?.SceneObject.SetActiveIfNeeded(callback != null && translation != null);
        if (label.IsAlive()) label.TranslationReference = translation;
    }
}
