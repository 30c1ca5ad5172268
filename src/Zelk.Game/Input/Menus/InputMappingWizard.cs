/*
 * Runs as a named element of the modal dialog and polls the devices each frame until one gives an
 * answer. StartWizard arms it with the callback and the ids of the devices that can bind the
 * command, then puts the message up. OnUpdate first waits for a frame without input, then takes a
 * fitting control at once, while a movement of the mouse is summed up and taken only when it
 * rests. Answers, cancelling and the loss of all devices listened to end in Complete, which hands
 * the result to the callback.
 */
namespace Zelk.Input;

/// <summary>
/// Asks in the dialog for the next key that the player presses. Whatever was held when the question came has to be let go
/// first.
/// </summary>
public sealed partial class InputMappingWizard : Behaviour
{
    public const string ElementName = "InputMappingWizard";

    /// <summary>
    /// Started on frame 100, the wizard can first count as free of input on frame 103, and takes
    /// its first answer on frame 104.
    /// </summary>
    private const int FramesToOpen = 2;

    /// <summary>Seconds after which the mouse has come to where it was to go.</summary>
    private const float MouseRests = 0.35f;

    public SdfText? tutorialText;

    /// <summary>Names what is listened to.</summary>
    public SdfText? deviceText;

    /// <summary>Shows how to turn a wheel.</summary>
    public SceneObject? spinWheelTutorial;
    public string pressAButtonToMapToControlTranslation = "", moveTheMouseTranslation = "",
        pushAStickTranslation = "", spinTheWheelCounterClockwiseTranslation = "", counterClockwiseTranslation = "";

    /// <summary>
    /// The UniqueId of each device whose input is an answer. Filled once at the start, so a device
    /// that is plugged in later isn't listened to.
    /// </summary>
    private readonly List<int> controllerIds = [];
    private readonly List<IGameController> _allControllers = [];
    /// <summary>
    /// Refilled for each device in turn, so it holds only what the device read last has used.
    /// </summary>
    private readonly List<ISerializableControl> _controls = [];
    /// <summary>
    /// Waits for one answer; null once that was given or the element was disabled.
    /// </summary>
    [NotStored] private ReturnSerializableControl? onCompleteWizard;
    [NotStored] private MappingState mappingState = MappingState.Done;
    [NotStored] private ZelkCommands command;
    [NotStored] private int startedOnFrame;
    [NotStored] private bool hasHadNoInputSinceStarting;
    [NotStored] private MouseMovement _movement;
    [NotStored] private ParentComponentGetter<ModalMessageDialog> _dialog;

    /// <summary>Both are null when nothing was pressed.</summary>
    public delegate void ReturnSerializableControl(ISerializableControl? control, IMappableGameController? controller);

    public enum MappingState
    {
        GettingButton = 0,
        GettingMidiWheel = 1,
        GettingMidiSensitivity = 2,
        Done = 3,
    }

    /// <summary>Which way the mouse goes, until it rests.</summary>
    private struct MouseMovement
    {
        /// <summary>
        /// Null while no movement is waiting to be judged.
        /// </summary>
        public MouseSerializableControl? control;
        public IMappableGameController? controller;

        /// <summary>Frames in which it went sideways, less those in which it went up or down.</summary>
        public int sideways;
        public float lastAt;
    }

    public MappingState State => mappingState;

    /// <summary>
    /// Without a dialog, or without the element in it, this returns before the callback is stored,
    /// and the caller gets no answer.
    /// </summary>
    public static void StartWizard(
        IReadOnlyList<IGameController> controllers, bool isWheel, ReturnSerializableControl wizardCompleteCallback, ZelkCommands command)
    {
        if (ModalMessageDialog.Instance is not { } dialog ||
            dialog.GetNamedElement(ElementName)?.Get<InputMappingWizard>() is not { } wizard) return;
        // The wizard is armed before the message is added, so that its texts, device ids and state
        // are in place when the element shows.
        wizard.StartWizardInternal(controllers, isWheel, wizardCompleteCallback, command);
        dialog.AddMessage(new ModalMessageDialog.ModalMessage
        {
            headerTranslation = new TranslationReference("ControllerConfig_Header_AddingNewInput"),
            affirmativeCallback = wizard.Submit, affirmativeText = new TranslationReference("Accept"),
            cancelCallback = wizard.Cancel, cancelText = new TranslationReference("Cancel"),
            elements = [ElementName],
        });
    }

    /// <summary>Nothing was ready to be taken.</summary>
    public void Submit() => Complete(null, null);

    public void Cancel() => Complete(null, null);

    public void Complete(ISerializableControl? control, IMappableGameController? controller)
    {
        // State and callback are cleared before the call. So the callback may start the wizard
        // again without losing the new question, and a second Complete finds nothing to call.
        mappingState = MappingState.Done;
        var callback = onCompleteWizard;
        onCompleteWizard = null;
        callback?.Invoke(control, controller);
    }

    protected override void OnEnable() => InputMapping.DisableInputTemporarily(2);

    /// <summary>
    /// Drops the callback without calling it: if the element goes away before Complete ran, no
    /// answer is sent.
    /// </summary>
    protected override void OnDisable()
    {
        InputMapping.DisableInputTemporarily(2);
        (onCompleteWizard, mappingState) = (null, MappingState.Done);
    }

    protected override void OnUpdate()
    {
        if (mappingState == MappingState.Done) return;
        // What is pressed now is an answer, and no way round the dialog.
        ZuNavigable.DisableShortcutsTemporarily();
        // Collected anew each frame, since devices may come and go while the question is open.
        InteractiveInputBindingMenu.CollectControllers(_allControllers);
        UpdateButtonVisibility();
        var (isAnyListenedTo, hasInput) = (false, false);
        foreach (var device in _allControllers)
        {
            if (device is not IMappableGameController controller || !controllerIds.Contains(device.UniqueId))
            {
                // The cancel key ends the question only on a device that isn't listened to. On the
                // others it is a key like any other and may be the answer.
                if (!device.GetKeyDown(ZelkCommands.Cancel)) continue;
                Cancel();
                return;
            }
            isAnyListenedTo = true;
            _controls.Clear();
            // Read even before answers are accepted, because this shows whether something is still
            // held.
            device.GetAllInputThatWasUsed(_controls, command);
            hasInput |= _controls.Count > 0;
            // Uses the flag as the frame before left it. A key held since the start therefore has
            // to be released for a frame before it can be taken.
            if (hasHadNoInputSinceStarting) GotInput(device, controller);
            if (mappingState == MappingState.Done) return;
        }
        // Comes after all devices, so that a movement of this frame has already restarted the wait
        // for rest.
        TakeMovement();
        if (mappingState == MappingState.Done) return;
        // With no listened device left, nobody could answer, so the question ends empty.
        if (!isAnyListenedTo) Complete(null, null);
        else hasHadNoInputSinceStarting = Clock.Frame > startedOnFrame + FramesToOpen && (hasHadNoInputSinceStarting || !hasInput);
    }

    private void StartWizardInternal(
        IReadOnlyList<IGameController> controllers, bool isWheel, ReturnSerializableControl wizardCompleteCallback, ZelkCommands command)
    {
        (startedOnFrame, hasHadNoInputSinceStarting) = (Clock.Frame, false);
        (this.command, onCompleteWizard, _movement) = (command, wizardCompleteCallback, default);
        controllerIds.Clear();
        // Asks for the command under the name the device uses. A mouse may bind the tap of the
        // wheel as CursorGrabWheel and would be missed under TapWheelButton.
        foreach (var controller in new BasicListEnumerator<IGameController>(controllers))
            if (controller is IMappableGameController mappable &&
                mappable.BindableCommands.Contains(InteractiveInputBindingMenu.GetCommandOnDevice(controller, command))) controllerIds.Add(controller.UniqueId);
        mappingState = isWheel ? MappingState.GettingMidiWheel : MappingState.GettingButton;
        spinWheelTutorial.SetActiveIfNeeded(isWheel);
        if (!tutorialText.IsAlive()) return;
        tutorialText.Text = isWheel
            ? new TranslationReference(spinTheWheelCounterClockwiseTranslation).Formated(new TranslationReference(counterClockwiseTranslation).Translation)
            : new TranslationReference(FindQuestion()).Formated(InteractiveInputBindingMenu.GetUserFriendlyStringForCommand(command));
        // The empty list keeps numbers such as "(1/2)" out of the titles, so two devices that are
        // alike become equal strings and Distinct names them once.
        if (deviceText.IsAlive()) deviceText.Text = string.Join(" / ", controllers
            .Where(c => controllerIds.Contains(c.UniqueId)).Select(static c => InteractiveInputBindingMenu.GetControllerTitle(c, [])).Distinct());
    }

    /// <summary>What turns a wheel is no button.</summary>
    private string FindQuestion() => command switch
    {
        ZelkCommands.CursorWheelDelta => moveTheMouseTranslation,
        ZelkCommands.ControllerWheelDelta or ZelkCommands.ControllerWheelDelta_Alt => pushAStickTranslation,
        _ => pressAButtonToMapToControlTranslation,
    };

    /// <summary>Where every device is listened to, pressing a button of the dialog would be an answer itself.</summary>
    private void UpdateButtonVisibility()
    {
        if (_dialog.GetValue(this) is not { } dialog) return;
        var hasOther = false;
        // Cancelling needs something that can press the button without answering: a mouse, whose
        // clicks on it are sorted out, or a plugged-in device that isn't listened to.
        foreach (var device in _allControllers)
            hasOther |= device.GetControllerType() == GameControllerType.Mouse || (device.IsPluggedIn() && !controllerIds.Contains(device.UniqueId));
        dialog.affirmativeButton.Alive()?.SceneObject.SetActiveIfNeeded(false);
        dialog.cancelButton.Alive()?.SceneObject.SetActiveIfNeeded(hasOther);
        // Nothing may look as if the next press went there.
        dialog.supportedNavigationType = ZelkMenu.NavigationType.None;
    }

    private void GotInput(IGameController device, IMappableGameController controller)
    {
        if (mappingState != MappingState.GettingButton) return;
        foreach (var control in _controls)
        {
            // A movement is only noted here. IsMeant then refuses it, so the loop goes on to the
            // other controls.
            if (control is MouseSerializableControl { mouseKeyType: MouseKeyType.CursorPosition } movement) Follow(movement, controller);
            if (control is MouseSerializableControl mouse && !IsMeant(mouse)) continue;
            control.Command = InteractiveInputBindingMenu.GetCommandOnDevice(device, command);
            Complete(control, controller);
            return;
        }
    }

    private bool IsMeant(MouseSerializableControl mouse)
    {
        // Of what isn't a button, all but the cursor's position counts as an answer.
        if (mouse.mouseKeyType != MouseKeyType.Button) return mouse.mouseKeyType != MouseKeyType.CursorPosition;
        if (command == ZelkCommands.CursorWheelDelta) return false;
        // A click on the button that cancels is no answer.
        return mouse.buttonId != 0 || !IsPointingAtCancel();
    }

    /// <summary>
    /// False as soon as the dialog, its button, the input module or a focused object is missing.
    /// </summary>
    private bool IsPointingAtCancel() => _dialog.GetValue(this)?.cancelButton.Alive() is { } cancel &&
        ZuInputModule.Instance.Alive()?.CurrentFocusedSceneObject.Alive()?.Transform.IsChildOf(cancel.Transform) == true;

    private void Follow(MouseSerializableControl control, IMappableGameController controller) => _movement = new MouseMovement
    {
        control = control, controller = controller, lastAt = Clock.UnscaledTime,
        sideways = _movement.sideways + (control.mouseWheelAxis == MouseWheelAxis.X ? 1 : -1),
    };

    /// <summary>Only once the mouse rests is it known where it went. On the button that cancels it has chosen nothing.</summary>
    private void TakeMovement()
    {
        // Each new movement sets lastAt again, so 0.35 s have to pass without one.
        if (_movement.control is not { } control || Clock.UnscaledTime - _movement.lastAt < MouseRests) return;
        // Five steps sideways and two up or down give 5 - 2 = 3, hence X. A tie gives 0 and also
        // counts as X.
        control.mouseWheelAxis = _movement.sideways >= 0 ? MouseWheelAxis.X : MouseWheelAxis.Y;
        control.Command = command;
        var controller = _movement.controller;
        // Cleared even when the mouse rests on the cancel button, so that the next movement is
        // counted from zero.
        _movement = default;
        if (!IsPointingAtCancel()) Complete(control, controller);
    }
}
