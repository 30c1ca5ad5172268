/*
 * Follows the headset's runtime in UpdateXR and moves the game in and out of it. UpdateReadiness
 * runs before the steps that read its timers and flags: a lost headset counts down _stopVRTimer,
 * LeaveForMainMenu then leads to the main menu and stops XR, and only after that does
 * CheckVRConnectionChanged end the connection. Both directions pass through ChangeConnection,
 * which sets IsConnected, blackens the picture and calls OnVRConnected or OnVRDisconnected; what
 * one subscribes, the other has to take off.
 */
namespace Zelk.XR;

/// <summary>How the headset comes and goes.</summary>
public sealed partial class XRSystem
{
    private const float SecondsUntilLost = 2f, LongestCountedFrame = 0.1f, LongestFadingFrame = 0.035f;
    private const int FirstSettledFrame = 11, MostStutters = 10;

    /// <summary>Tells the player that there is no headset to play with, or no graphics card for it.</summary>
    public static void ShowConnectionRequired() =>
        Tell(Xr.Runtime is { LacksGraphics: true } ? Strings.XR_GraphicsRequired : Strings.XR_ConnectionRequired);

    internal void CreateRigIfNeeded()
    {
        if (xrPlayerRigInstance.IsAlive() || Settings.Alive()?.playerRig.Alive() is not { } template) return;
        // It stays asleep until the player is connected.
        var rig = SceneObject.Instantiate(template);
        rig.SetActive(false);
        UseRig(rig);
    }

    /// <summary>Takes an object that holds a rig.</summary>
    public void UseRig(SceneObject rig)
    {
        xrPlayerRigInstance = rig;
        // A rig fresh from CreateRigIfNeeded is asleep already, so inactive objects have to be
        // searched as well.
        _xrOrigin = rig.FindInDescendants<TrackingSpace>(inactiveToo: true);
        _xrPlayerRig = rig.FindInDescendants<XRPlayerRig>(inactiveToo: true);
        TitleCameraTransform = _xrPlayerRig?.titleCameraTransform;
        // Taken out of the rig, as it would otherwise sleep whenever the rig does.
        TitleCameraTransform.Alive()?.SetParent(null);
    }

    /// <summary>The game goes over into the headset, or comes back from it.</summary>
    public void ChangeConnection(bool connected)
    {
        // The new state has to be confirmed by a ready frame of its own.
        _confirmedConnectionStateOnFrame = null;
        IsConnected = connected;
        GoBlack();
        if (connected) OnVRConnected();
        else OnVRDisconnected();
        BuildCondition.CheckNewBuildFlags();
    }

    private static void Tell(TranslationReference message)
    {
        // Before all scenes are loaded the message is dropped, not kept for later.
        if (!GameStateManager.AllScenesLoadedAndActivated) return;
        ModalMessageDialog.Instance?.AddMessage(new ModalMessageDialog.ModalMessage
        {
            message = message.Translation,
            affirmativeText = Strings.Okay,
            affirmativeCallback = ModalMessageDialog.EmptyCallback,
        });
    }

    private bool TryGetManager()
    {
        if (!_systemBehaviour.IsAlive()) _systemBehaviour = new SceneObject("XRSystem").Add<XRSystemBehaviour>();
        // When the runtime changes, the handler moves from the old one to the new one, so that no
        // view reset is heard from a runtime that is no longer used.
        if (_manager == Xr.Runtime) return _manager is not null;
        if (_manager is not null) _manager.ViewReset -= RequestOriginReset;
        _manager = Xr.Runtime;
        if (_manager is not null) _manager.ViewReset += RequestOriginReset;
        return _manager is not null;
    }

    private static bool AnyLoadersAvailable() => Settings.IsAlive() && GetConnectionStatus() != ConnectionStatus.Disabled;

    private void UpdateXR()
    {
        if (!TryGetManager()) return;
        if (Utils.UpdateValue(ref _anyVRLoadersAvailable, AnyLoadersAvailable())) BuildCondition.CheckNewBuildFlags();
        if (_toggleNextFrame)
        {
            _toggleNextFrame = false;
            ToggleVRConnectionInternal();
        }
        var isConfirmed = UpdateReadiness();
        if (_showStopDialogWhenOnMainMenu) LeaveForMainMenu();
        UpdateFade(isConfirmed);
        if (!_showStopDialogWhenOnMainMenu) CheckVRConnectionChanged();
        UpdateXrOriginInput();
        if (s_resetRequested) RecenterXrOriginInternal();
    }

    private void ToggleVRConnectionInternal()
    {
        _confirmedConnectionStateOnFrame = null;
        if (IsInitializedAndRunning || IsResting)
        {
            _systemBehaviour!.StopXR();
            if (IsConnected) ChangeConnection(false);
            return;
        }
        if (!AnyLoadersAvailable())
        {
            ShowConnectionRequired();
            return;
        }
        _stopVRTimer = null;
        _systemBehaviour!.StartXR();
    }

    /// <returns>Whether the headset, or the window without one, is as it should be in this frame.</returns>
    private bool UpdateReadiness()
    {
        if (!IsConnected && !IsInitializedAndRunning)
        {
            // Without a headset the window counts as ready from frame 11 on.
            if (Clock.Frame < FirstSettledFrame) return false;
            _confirmedConnectionStateOnFrame ??= Clock.Frame;
            return true;
        }
        var isReady = false;
        if (IsInitializedAndRunning)
        {
            _stopVRTimer = null;
            _showStopDialogWhenOnMainMenu = false;
            // A frame without tracking, or with an origin other than the floor, is not ready, and
            // UpdateFade starts the fade over as long as the picture is not fully clear.
            isReady = _manager!.Headset.IsTracked.IsPressed && _manager.Origin == XrOrigin.Floor;
        }
        else if (IsResting)
        {
            // Nobody looks into it, and it is not lost. Whoever puts it on next may stand elsewhere, or be taller.
            (_stopVRTimer, isReady) = (null, true);
            (_hasBeenWorn, s_resetRequested) = (false, true);
        }
        else
        {
            _confirmedConnectionStateOnFrame = null;
            // One frame takes off at most 0.1 s, so a single hitch of 5 s cannot use up the 2 s;
            // about 20 frames without the headset have to pass at least.
            _stopVRTimer = (_stopVRTimer ?? SecondsUntilLost) - MathF.Min(Clock.UnscaledDelta, LongestCountedFrame);
            if (_stopVRTimer < 0f) _showStopDialogWhenOnMainMenu = true;
        }
        _fadeTimer ??= 0f;
        if (isReady) _confirmedConnectionStateOnFrame ??= Clock.Frame;
        return isReady;
    }

    private void LeaveForMainMenu()
    {
        // Who edits a song goes on at the desk: else they would be asked again and again to leave without their changes.
        var canStay = !GameStateManager.AllScenesLoadedAndActivated || PlayState.Active is { SetupParameters.editMode: true };
        // Tried again in each frame while the flag stands: IsInMainMenu starts the change and
        // answers false until the menu is there. While scenes still load, or a song is edited, XR
        // stops at once.
        if (!canStay && !IsInMainMenu()) return;
        _systemBehaviour!.StopXR();
        _showStopDialogWhenOnMainMenu = false;
        // With timer and flag cleared, CheckVRConnectionChanged can end the connection later in
        // this same frame.
        _stopVRTimer = null;
        Tell(Strings.XR_DeviceDisconnected);
    }

    /// <summary>Leads there while the game is elsewhere.</summary>
    private static bool IsInMainMenu()
    {
        if (!GameStates.MainMenu.ShouldBeActive()) GameStates.MainMenu.BecomeActive();
        return GameStates.MainMenu.IsAndShouldBeActive() && InputMapping.IsEnabled;
    }

    /// <summary>
    /// Counts fade time only in ready frames, and passes over the first ten of 0.035 s or longer
    /// since the last GoBlack. At a steady 0.04 s a frame, the eleventh is the first to count.
    /// </summary>
    private void UpdateFade(bool isConfirmed)
    {
        if (_fadeTimer is null || BlackFadeAmount <= 0f) return;
        if (!isConfirmed) GoBlack();
        // A stutter would be seen as a jump. Where every frame is slow, that is how the game looks.
        else if (Clock.UnscaledDelta < LongestFadingFrame || ++_stuttersInFade > MostStutters) _fadeTimer += Clock.UnscaledDelta;
    }

    private void GoBlack() => (_fadeTimer, _stuttersInFade) = (0f, 0);

    private void CheckVRConnectionChanged()
    {
        if (IsInitializedAndRunning && GameStateManager.AllScenesLoadedAndActivated)
        {
            // A stored 150 gives a scale of 1.5; a value outside 25 to 400 percent is brought to
            // the nearer end.
            _manager!.PictureScale = (XRPlayerSettingsData.Instance?.ResolutionScale).GetValue().Clamp(25, 400) / 100f;
            if (!IsConnected) ChangeConnection(true);
        }
        // Somebody whose headset is gone is led out of it first, and told.
        else if (IsConnected && !IsResting && _stopVRTimer is null) ChangeConnection(false);
        else if (!IsConnected) xrPlayerRigInstance.Alive()?.SetActive(false);
    }

    private void OnVRConnected()
    {
        (_connectedToVROnFrame, _hasBeenWorn) = (Clock.Frame, false);
        CreateRigIfNeeded();
        _xrPlayerRig.Alive()?.ApplyConfig(_manager);
        xrPlayerRigInstance.Alive()?.SetActive(true);
        // The event tells only of later changes, so the present camera is handed over here.
        if (CurrentGameCamera is { } camera) CameraChanged(camera);
        MainCamera.OnCurrentCameraChanged += CameraChanged;
        if (ZuInputModule.Instance.Alive() is { } module)
        {
            module.DragBegan += OnBeginDrag;
            module.DragEnded += OnEndDrag;
        }
        OnConnectionChanged?.Invoke(true);
        if (_manager is not null) _manager.WantedOrigin = XrOrigin.Device;
        // UpdateXR acts on this at its end, when the rig is already awake.
        s_resetRequested = true;
    }

    private void OnVRDisconnected()
    {
        MainCamera.OnCurrentCameraChanged -= CameraChanged;
        if (xrPlayerRigInstance.IsAlive())
        {
            // Detached first, so that nothing in the game that goes away can take the sleeping rig
            // along.
            xrPlayerRigInstance.Transform.SetParent(null);
            xrPlayerRigInstance.SetActive(false);
        }
        if (CurrentGameCamera is { } camera) camera.Enabled = true;
        if (ZuInputModule.Instance.Alive() is { } module)
        {
            module.DragBegan -= OnBeginDrag;
            module.DragEnded -= OnEndDrag;
        }
        OnConnectionChanged?.Invoke(false);
    }
}
