using System.Diagnostics.CodeAnalysis;

namespace Zelk.UI;

/// <summary>
/// Turns the game's commands, the mouse and touches into events of the interface. It does its work in its own update,
/// whether or not the event system has chosen it.
/// </summary>
public sealed partial class ZuInputModule : PointerInputModule
{
    private static readonly ZelkCommands[] UiMenuAxes =
        [ZelkCommands.JoystickMenu, ZelkCommands.MidiWheelDelta, ZelkCommands.ControllerWheelDelta];
    private static readonly ZelkCommands[] ControllerAxes = [ZelkCommands.JoystickMenu, ZelkCommands.ControllerWheelDelta];

    private int _noNavigationUntilAfterFrame;
    private bool _mouseActivated;

    static ZuInputModule() => StaticState.OnReset(static () => Instance = null);

    /// <summary>The kind of device that the player steers the menus with.</summary>
    public enum NavigationMode
    {
        None = 0,
        Midi = 1,
        Joystick = 2,
        SingleAxis = 3,
        Digital = 4,
        Mouse = 5,
        Touch = 6,
    }

    public static ZuInputModule? Instance { get; private set; }

    public static bool IsActiveModule => Instance.Alive() is { IsActiveAndEnabled: true };

    /// <summary>The player points at things, with a mouse or a finger, instead of stepping through them.</summary>
    public static bool IsPointerNavigation =>
        Instance.Alive()?.NavigationModeThisFrame is NavigationMode.Mouse or NavigationMode.Touch;

    public static bool NavModeIsMouseOrTouch =>
        Instance.Alive()?.NavigationModeThisFrame is NavigationMode.Mouse or NavigationMode.SingleAxis;

    public static bool ActiveNavModeIsTouch =>
        Instance.Alive() is { InputIsActive: true, NavigationModeThisFrame: NavigationMode.Touch };

    public static bool HasDisableMenuNavigation => Instance.Alive()?._noNavigationUntilAfterFrame >= Clock.Frame;

    public static ZelkMenu? CurrentMenu => GameStateManager.Instance?.CurrentMenu;

    /// <summary>The current menu takes input, or there is none.</summary>
    public bool InputIsActive => CurrentMenu?.InputIsActive ?? true;

    public ZuInput? ZuInput { get; private set; }

    public NavigationMode NavigationModeThisFrame { get; set; }

    public NavigationMode NavigationModeLastFrame { get; set; }

    public static bool TryGetInput([NotNullWhen(true)] out ZuInput? input)
    {
        input = IsActiveModule ? Instance!.ZuInput.Alive() : null;
        return input != null;
    }

    /// <summary>No steps, submits and cancels in this frame and the next.</summary>
    public void DisableNavigationEventsThisFrame() => _noNavigationUntilAfterFrame = Clock.Frame + 1;

    public override void Process()
    {
    }

    /// <summary>With any device: a gamepad alone is enough.</summary>
    public override bool IsModuleSupported() => InputMapping.IsEnabled;

    public override bool ShouldActivateModule()
    {
        if (!base.ShouldActivateModule() || InputMapping.IsInputDisabled || ZuInput is not { } input) return false;
        if (input.TouchCount > 0)
        {
            NavigationModeThisFrame = NavigationMode.Touch;
            return true;
        }
        return input.GetButtonDown(ZelkCommands.Submit) || input.GetButtonDown(ZelkCommands.Cancel) ||
            input.InputIsNonZero(UiMenuAxes) || _mouseActivated || input.GetMouseButtonDown(0);
    }

    public override void ActivateModule()
    {
        if (IsWithoutFocus) return;
        EventSystem.SetSelectedObject(EventSystem.SelectedObject ?? EventSystem.FirstSelectedObject.Alive(), GetBaseEventData());
    }

    public override void DeactivateModule() => ClearSelection();

    public override void UpdateModule()
    {
        if (IsWithoutFocus) EndAllActiveDrags();
    }

    protected override void OnCreated()
    {
        Instance = this;
        InputOverride = ZuInput = SceneObject.GetOrAdd<ZuInput>();
        SceneObject.GetOrAdd<ZuDummyInputModule>().InputOverride = SceneObject.GetOrAdd<ZuDummyInput>();
        BuildCondition.OnBuildFlagsChanged += EndAllActiveDrags;
    }

    protected override void OnDestroy() => BuildCondition.OnBuildFlagsChanged -= EndAllActiveDrags;

    protected override void OnUpdate()
    {
        if (IsWithoutFocus) return;
        // A menu that is on its way in or out hears nothing.
        if (!InputIsActive || InputMapping.IsInputDisabled)
        {
            SendUpdateToSelectedObject();
            return;
        }
        // A hand that moves slowly has the mouse too: what keys had selected is given up by then, so the pointer must show.
        _mouseActivated = XRPlayerRig.IsRayActive || MouseGameController.MouseMovementAccumulator.MovementExceedsThreshold ||
            (InputMapping.LastControllerType == GameControllerType.Mouse && MouseWrapper.MouseDelta != Vector2.Zero);
        NavigationModeThisFrame = InputMapping.TouchCount > 0 ? NavigationMode.Touch
            : _mouseActivated ? NavigationMode.Mouse
            : NavigationModeLastFrame;
        GiveFocusToWhoWantsTyping();
        SendNavigation(wasUsed: SendUpdateToSelectedObject());
        // A pointer that is held plays, and points at nothing.
        if (!ProcessTouchEvents() && Input.MousePresent && !Cursor.IsHeld) ProcessMouseEvent();
        NavigationModeLastFrame = NavigationModeThisFrame;
    }

    private bool IsWithoutFocus => !EventSystem.IsFocused;

    private bool SendUpdateToSelectedObject()
    {
        if (EventSystem.SelectedObject is not { } selected) return false;
        var data = GetBaseEventData();
        UiEvents.Execute(selected, data, UiEvents.UpdateSelected);
        return data.Used;
    }

    private void SendNavigation(bool wasUsed)
    {
        // Also in vain, so that modes and wheels stay up to date.
        var move = GetRawMoveVector();
        if (HasDisableMenuNavigation)
        {
            EventSystem.SendNavigationEvents = false;
            return;
        }
        EventSystem.SendNavigationEvents |= move.LengthSquared() > 0f ||
            ZuInput!.GetButtonDown(ZelkCommands.Submit) || ZuInput.GetButtonDown(ZelkCommands.Cancel);
        if (EventSystem.SendNavigationEvents && !wasUsed && !SendMoveEventToSelectedObject(move)) SendSubmitEventToSelectedObject();
    }

    private bool SendSubmitEventToSelectedObject()
    {
        if (EventSystem.SelectedObject == null || GameStates.PlayingTrack.IsActive() ||
            (Track.IsEditing && !TrackEditorGUI.AllowUICommands) || !ZuNavigable.CanUseShortcut) return false;
        var data = GetBaseEventData();
        if (ZuInput!.GetButtonDown(ZelkCommands.Submit)) UiEvents.Execute(EventSystem.SelectedObject, data, UiEvents.Submit);
        if (ZuInput.GetButtonDown(ZelkCommands.Cancel)) UiEvents.Execute(EventSystem.SelectedObject, data, UiEvents.Cancel);
        if (data.Used) ZuNavigable.UsedShortcut();
        return data.Used;
    }

    /// <summary>Whoever begins to type means the search field, wherever they are.</summary>
    private void GiveFocusToWhoWantsTyping()
    {
        // A question is answered first.
        if (ZuNavigableInputField.IsAnInputFieldActive || ModalMessageDialog.Instance is { IsActive: true } || !HasTypedText()) return;
        foreach (var field in ZuNavigableInputField.EnabledInputFields)
        {
            // The list of songs is still there below the results, but not in use.
            if (!field.stealFocusOnAnyAlphaNumericKey || !field.IsActiveAndEnabled || !field.IsInteractable()) continue;
            _mouseActivated = false;
            NavigationModeThisFrame = NavigationMode.Digital;
            EventSystemHelper.SetSelectedSceneObject(field.SceneObject);
            field.StartEditing(KeyboardInputService.LastTypedCharacters);
            // The letter is the field's now: keys that were read as commands are read again.
            KeyboardInputService.Instance?.UpdateService();
            return;
        }
    }

    private static bool HasTypedText()
    {
        if (KeyboardInputService.LastTypedAlphaNumericKeyOnFrame < Clock.Frame - 1 || !KeyboardKey.GetAnyKeyDown()) return false;
        foreach (var key in NavigationKeys)
            if (KeyboardKey.GetKeyDown(key)) return false;
        return true;
    }

    private static readonly KeyCode[] NavigationKeys =
    [
        KeyCode.LeftArrow, KeyCode.DownArrow, KeyCode.RightArrow, KeyCode.UpArrow, KeyCode.KeypadEnter, KeyCode.Escape, KeyCode.Tab,
    ];
}
