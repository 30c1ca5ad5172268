/*
 * Holds the message queue and the life of the one dialog. AddMessage queues a message and calls
 * OpenMenu, which sets up the first one if the dialog was off; if it was on, the message waits
 * until UpdateAnimateInOut takes it. A button press goes through Answer, which runs the message's
 * callback and then closes it. CloseMenu(false) ends just the current message, while
 * CloseMenu(true) also empties the queue and switches the dialog off.
 */
namespace Zelk.UI;

/// <summary>
/// The one box for messages and questions. It shows what is queued, one after the other, and has the input meanwhile. A
/// play that goes on is paused.
/// </summary>
public partial class ModalMessageDialog : ZelkMenu, IOverrideMenu
{
    /// <summary>
    /// For a button that just closes the box: without a callback it would not be shown.
    /// </summary>
    public static readonly Action EmptyCallback = static () => { };

    private readonly List<ModalMessage> queuedMessages = [];
    [NotStored] private ModalMessage? currentMessage;
    [NotStored] private int _numMessagesDisplayedSinceOpened;

    static ModalMessageDialog() => StaticState.OnReset(static () => Instance = null);

    /// <summary>
    /// Reads as null once the dialog is destroyed, so AssignInstance can then take another.
    /// </summary>
    public static ModalMessageDialog? Instance { get => field.Alive(); private set; }

    public ModalMessage? CurrentMessage => currentMessage;

    /// <summary>There is a message, shown or queued.</summary>
    public bool IsActive => currentMessage != null || queuedMessages.Count > 0;

    /// <summary>The player has to decide something before the game can go on.</summary>
    public bool IsAsking => currentMessage is { IsQuestion: true } || queuedMessages.Exists(static queued => queued.IsQuestion);

    public override bool InputIsActive => IsActive && InputInFocus;

    /// <summary>The first one stays.</summary>
    public static void AssignInstance(ModalMessageDialog dialog) => Instance ??= dialog;

    public void AddMessage(ModalMessage message)
    {
        if (XRSystem.Connected) message.characterSide = CharacterSide.None;
        queuedMessages.Add(message);
        OpenMenu(false);
    }

    /// <returns>False when the same text is there already.</returns>
    public bool AddMessage(
        string text, TranslationReference? headerTranslation, Action? affirmativeCallback, TranslationReference? affirmativeText,
        Action? cancelCallback = null, TranslationReference? cancelText = null, ModalMessage.ButtonTypes? defaultButton = null)
    {
        // Compares the text with the shown and the waiting messages; the overload above does not
        // check.
        if (!IsNewValidMessage(text)) return false;
        AddMessage(new ModalMessage
        {
            message = text, headerTranslation = headerTranslation,
            affirmativeCallback = affirmativeCallback, affirmativeText = affirmativeText,
            cancelCallback = cancelCallback, cancelText = cancelText, defaultButton = defaultButton,
        });
        return true;
    }

    public bool IsNewValidMessage(string text) => currentMessage?.message != text && !IsMessageQueued(text);

    public bool IsMessageQueued(string text) => queuedMessages.Exists(queued => queued.message == text);

    public bool IsMessageObjectQueuedOrCurrent(ModalMessage message) =>
        currentMessage == message || queuedMessages.Contains(message);

    public void CloseMessage() => CloseMenu(false);

    /// <summary>It needs no answer any more, whether it is shown already or still waits.</summary>
    public void Withdraw(ModalMessage message)
    {
        // A shown one goes through CloseMenu and gets its onDisabled; a waiting one is dropped
        // without it.
        if (currentMessage == message) CloseMessage();
        else queuedMessages.Remove(message);
    }

    public override void OpenMenu(bool immediate)
    {
        var isFresh = !IsActiveAndEnabled;
        if (isFresh)
        {
            ResetMask();
            _openedOnFrame = Clock.Frame;
            _numMessagesDisplayedSinceOpened = 0;
            SetupNextMessage();
        }
        SceneObject.SetActiveIfNeeded(true);
        CanvasEnabler.ShouldEnableCanvas = true;
        if (GameStates.PlayingTrack.IsActive()) Track.PauseGame();
        // Comes after the dialog is switched on: the first time, OnCreated runs then and turns the
        // container off.
        container.SetActiveIfNeeded(true);
        ShouldBeOpen = currentMessage != null;
        if (immediate) InAmount = 1f;
        LastHadSelectionAtTime = Clock.UnscaledTime;
        // Applies alpha and scale now, so nothing of the last showing is seen first.
        if (isFresh) UpdateAnimateInOut();
    }

    /// <param name="immediate">Also forgets what is queued.</param>
    public override void CloseMenu(bool immediate)
    {
        InputMapping.DisableInputTemporarily(2);
        var closed = currentMessage;
        // State is cleared before onDisabled runs at the end, so a message added by that callback
        // is kept and can open the dialog anew. Messages dropped from the queue get no onDisabled.
        currentMessage = null;
        ShouldBeOpen = false;
        if (immediate)
        {
            queuedMessages.Clear();
            SceneObject.SetActiveIfNeeded(false);
            CanvasEnabler.ShouldEnableCanvas = false;
            InAmount = 0f;
        }
        closed?.onDisabled?.Invoke();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        container.SetActiveIfNeeded(false);
        affirmativeButton.RegisterOnClick(AffirmativePressed);
        altButton.RegisterOnClick(AltPressed);
        cancelButton.RegisterOnClick(CancelPressed);
        backingButton.RegisterOnClick(BackingPressed);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        InAmount = 0f;
        // While active, FadeBox only raises this, so a leftover 1 would make the next opening dark
        // at once.
        if (characterAndBackingCanvas.IsAlive()) characterAndBackingCanvas.Alpha = 0f;
        _numMessagesDisplayedSinceOpened = 0;
        if (ZuPopoutControlHandler.ActivePopoutHasNavigables)
            ZuPopoutControlHandler.ActivePopoutHandler?.ParentNavGroup?.BecomeSelected();
    }

    protected override void UpdateInputSelection() => RecoverInputSelection();

    private void AffirmativePressed() => Answer(currentMessage?.affirmativeCallback);

    private void AltPressed() => Answer(currentMessage?.altCallback);

    /// <summary>
    /// A cancel callback without a label is not run; the message then just closes.
    /// </summary>
    private void CancelPressed() => Answer(currentMessage?.cancelText == null ? null : currentMessage.cancelCallback);

    /// <summary>The dark around the box answers like the most careful button.</summary>
    private void BackingPressed()
    {
        // Ignores presses while the box is still coming in or already going.
        if (!ShouldBeOpen || InAmount <= OpenEnoughForInput) return;
        if (IsShown(cancelButton)) CancelPressed();
        else if (IsShown(affirmativeButton)) AffirmativePressed();
        else if (IsShown(altButton)) AltPressed();
    }

    private void Answer(Action? callback)
    {
        // Kept for the comparison after the callback. If that only queues a question, this message
        // is still current and is closed here; if it used CloseMenu(true) and then AddMessage, a
        // new message is current and stays.
        var answered = currentMessage;
        callback?.Invoke();
        // The answer may have closed it, and asked something else.
        if (answered != null && currentMessage == answered) CloseMessage();
    }
}
