namespace Zelk.States;

/// <summary>Devices that come and go while the game runs, and what the platform has to say.</summary>
public sealed partial class GameStateManager
{
    /// <summary>At the start the system reports the devices that were there all along.</summary>
    private const float IgnoreSoundDevicesFor = 5f;

    private static bool _lostSoundOnTheWay;

    /// <summary>Whether the song that begins now would have had sound when it was chosen. Said once.</summary>
    public static bool TakeLossOfSound()
    {
        var isLost = _lostSoundOnTheWay && AudioOutput.IsWithoutDevice;
        _lostSoundOnTheWay = false;
        return isLost;
    }

    protected override void OnDestroy() => AudioOutput.DevicesChanged -= OnSoundDevicesChanged;

    private void ListenToDevices()
    {
        foreach (var service in PlayerServiceManager.Instance?.GetProviders<IInputService>() ?? [])
            service.RegisterControllerDisconnectCallback(static _ => PauseIfPlaying());
        AudioOutput.DevicesChanged += OnSoundDevicesChanged;
    }

    private void ListenToPlatform()
    {
        if (PlayerServiceManager.Instance is not { } services) return;
        services.RegisterProviderStoleGameFocusCallback(static _ => PauseIfPlaying());
        services.RegisterRichPresenceJoinCallback(static (_, _, _) => AllScenesLoadedAndActivated);
        services.RegisterForNewCommandArguments((_, line, _) => HandleLaunchArguments(FileUtils.TokenizeCommandlineString(line)));
        services.GetPreferredServiceProvider<IHardwareSwitching>()?.RegisterHardwareSwitchCallback(static _ => OfferCalibration());
    }

    /// <summary>Losing the device in hand must not cost a play, nor must a message of the platform's.</summary>
    private static void PauseIfPlaying()
    {
        if (GameStates.PlayingTrack.IsActive()) Track.PauseGame();
    }

    /// <summary>Whoever looks for another device tells the player when there is none, each time that it stops a song.</summary>
    private static void PauseForSilence()
    {
        _lostSoundOnTheWay = GameStates.IsOnTheWayToPlay;
        if (_lostSoundOnTheWay || GameStates.PlayingTrack.IsActive()) PlayerWarnings.Forget(Strings.NoSoundDevice);
        PauseIfPlaying();
    }

    private void OnSoundDevicesChanged()
    {
        if (!AllScenesLoadedAndActivated || Clock.UnscaledNow <= _startedAt + IgnoreSoundDevicesFor) return;
        // Where none is left there is nothing to measure.
        if (AudioOutput.IsWithoutDevice) PauseForSilence();
        else OfferCalibration();
    }

    /// <summary>Wireless headphones are much later than those with a cable.</summary>
    private static void OfferCalibration()
    {
        if (CalibrationMenu.IsOpen || ModalMessageDialog.Instance is not { } dialog) return;
        if (PlayerSettingsData.Instance?.DisableAudioDeviceChangePopup is not { Value: 0 } isUnwanted) return;
        var question = Strings.NewAudioDeviceCalibrationRequest.Translation;
        if (!dialog.IsNewValidMessage(question)) return;
        dialog.AddMessage(new ModalMessageDialog.ModalMessage
        {
            message = question,
            affirmativeText = Strings.Accept,
            affirmativeCallback = static () =>
                GameStates.FindRelativeToDeepestState(ZuCustomiseMenu.StateNames.CustomiseCalibration).BecomeActive(),
            cancelText = Strings.Cancel,
            cancelCallback = ModalMessageDialog.EmptyCallback,
            altText = Strings.Ignore,
            altCallback = () => isUnwanted.Value = 1,
        });
    }
}
