namespace Zelk.UI;

/// <summary>The player can take the preview and play it.</summary>
public sealed partial class ZuCustomiseMenu
{
    private const float AutoPracticeSeconds = 0.5f, TouchDelay = 0.03f;
    private const float TimelineFriction = 0.7f, LongestFrame = 1f / 30f, Near = 0.001f;

    private static readonly ZelkCommands[] LeavingCommands =
        [ZelkCommands.Pause, ZelkCommands.Context, ZelkCommands.Cancel, ZelkCommands.Exit, ZelkCommands.Up, ZelkCommands.Down];

    /// <summary>What is left of <see cref="PracticeModeState.Auto"/>, in seconds.</summary>
    [NotStored] public float previewPracticeModeTimer;

    [NotStored] private float? _currentPracticeInOutValue;
    [NotStored] private Touch? _pendingSyntheticTouch;
    [NotStored] private float _pendingSyntheticTouchTime;
    [NotStored] private bool? _wasPreviewUserControlled;

    public event Action<bool>? onPreviewUserControlledChanged;

    public enum PracticeModeState
    {
        Regular = 0,

        /// <summary>The player pressed the button with a finger.</summary>
        TouchButton = 1,

        /// <summary>The player touched the preview, and has it until they let go.</summary>
        Auto = 2,
    }

    [field: NotStored] public PracticeModeState CurrentPracticeMode { get; set; }

    public bool PreviewHasUserControl
    {
        get => ActivePlayState is { AllowUserControl: true };
        set
        {
            ActivePlayState?.AllowControl(value);
            CheckPreviewControlChange();
        }
    }

    public void ActivatePreviewUserControl()
    {
        UIUtils.SelectedObject = null;
        previewPracticeModeTimer = 0f;
        PreviewHasUserControl = !PreviewHasUserControl;
        CurrentPracticeMode = PracticeModeState.Regular;
        if (!CalibrationMenu.IsOpen && PreviewHasUserControl) NoticeFinger();
    }

    public void StartPracticeModeTimer()
    {
        previewPracticeModeTimer = AutoPracticeSeconds;
        PreviewHasUserControl = true;
    }

    /// <summary>A finger still lies on the preview.</summary>
    public void KeepAutoPractice()
    {
        if (CurrentPracticeMode == PracticeModeState.Auto) previewPracticeModeTimer = AutoPracticeSeconds;
    }

    /// <summary>A finger on the preview turns its wheel at once, and has it for as long as it stays.</summary>
    public void OnPointerDownTrackPreview(BaseEventData eventData)
    {
        if (CalibrationMenu.IsOpen || PreviewHasUserControl || eventData is not PointerEventData pointer || !pointer.IsDirectTouchPointer()) return;
        StartPracticeModeTimer();
        CurrentPracticeMode = PracticeModeState.Auto;
        _pendingSyntheticTouch = new Touch { id = pointer.PointerId, position = pointer.Position, phase = TouchPhase.Began, type = TouchType.Direct };
        _pendingSyntheticTouchTime = Clock.UnscaledTime;
        ActivePlayState?.wheelState.UsedTouch(true);
    }

    private void UpdatePreviewControl()
    {
        var isPlaying = PreviewHasUserControl;
        if (isPlaying && CurrentPracticeMode == PracticeModeState.Regular) NoticeFinger();
        if (isPlaying && CurrentPracticeMode == PracticeModeState.Auto && (previewPracticeModeTimer -= Clock.UnscaledDelta) <= 0f)
            PreviewHasUserControl = false;
        // Whoever is told something needs the pointer for the answer.
        if (isPlaying && (CustomScrollRect.LastUsedDragOnFrame >= Clock.Frame - 1 || ModalMessageDialog.Instance is { IsActive: true }))
            PreviewHasUserControl = false;
        else if (isPlaying)
        {
            ZuInputModule.Instance?.DisableNavigationEventsThisFrame();
            if (!ZuNavigable.HasUsedShortcutRecently && WantsToLeavePreview()) ExitButtonPressed();
        }
        if (activatePracticeButton.IsAlive())
        {
            activatePracticeButton.forceDisplayAsSelected = isPlaying;
            // The page of delays has buttons of its own that begin.
            activatePracticeButton.SceneObject.SetActiveIfNeeded(isPlaying || !(CalibrationMenu.IsOpen || TouchPanelLayoutMenu.IsUsed));
        }
        PassOnTouch();
    }

    /// <summary>The preview needs a moment to know that somebody plays.</summary>
    private void PassOnTouch()
    {
        if (_pendingSyntheticTouch is not { } touch || Clock.UnscaledTime - _pendingSyntheticTouchTime < TouchDelay) return;
        ActivePlayState?.wheelState.wheelInputMethods.touchInputMethod.CreateSyntheticTouch(touch);
        _pendingSyntheticTouch = null;
    }

    private void NoticeFinger()
    {
        foreach (var touch in InputMapping.GetTouches())
        {
            if (touch.type != TouchType.Direct) continue;
            CurrentPracticeMode = PracticeModeState.TouchButton;
            ActivePlayState?.wheelState.UsedTouch(true);
            return;
        }
    }

    /// <summary>
    /// Anybody may: the mouse that began it need not be of the player who drives the menus. A gamepad plays with the same
    /// buttons that drive menus: those don't count.
    /// </summary>
    private static bool WantsToLeavePreview()
    {
        foreach (var command in LeavingCommands)
        {
            if (InputMapping.CheckVirtualPressForCommand(command)) return true;
            var isForMenus = InputMapping.SetForCommand.GetValueOrDefault(command) == ActionSets.Menu;
            foreach (var controller in PlayerServiceManager.Instance!.GetAllGameControllers())
            {
                if ((isForMenus && controller.GetControllerType() == GameControllerType.Controller) || !controller.GetKeyDown(command)) continue;
                InputMapping.SetLastControllerInput(controller);
                return true;
            }
        }
        return false;
    }

    private void CheckPreviewControlChange()
    {
        var isControlled = PreviewHasUserControl;
        if (_wasPreviewUserControlled == isControlled) return;
        _wasPreviewUserControlled = isControlled;
        onPreviewUserControlledChanged?.Invoke(isControlled);
        if (!isControlled) CurrentPracticeMode = PracticeModeState.Regular;
    }

    private void UpdatePracticeTimeline()
    {
        if (!practiceModeTimeline.IsAlive()) return;
        var target = PreviewHasUserControl ? 1f : 0f;
        var friction = MathUtils.GetChangeAmountFromFriction(TimelineFriction, MathF.Min(Clock.UnscaledDelta, LongestFrame));
        var value = target + friction * ((_currentPracticeInOutValue ?? target) - target);
        if (MathF.Abs(value - target) <= Near) value = target;
        if (_currentPracticeInOutValue == value) return;
        _currentPracticeInOutValue = value;
        practiceModeTimeline.Time = value;
        practiceModeTimeline.Evaluate();
    }
}
