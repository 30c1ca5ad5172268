namespace Zelk.Playback;

/// <summary>
/// Opens the sound device again when it stands still, for the clock of every song hangs on it, and looks for one while there is
/// none: the game may have started before the system's sound, or have outlived it.
/// </summary>
public sealed class AudioSystem : GameSystemSingletonNoSetting<AudioSystem>
{
    private const int ResetAudioSettingsAfterFrameCount = 30;
    private const int FramesBetweenAudioResets = 60;

    /// <summary>Some devices ask for much at once, and frames may be short.</summary>
    private const double ShortestStandstill = 0.5;
    private const double ShortestPause = 5.0, LongestPause = 60.0;

    private double _previousDspTime;
    private int _frameDspLastChanged;
    private double _dspLastChangedAt, _nextSearchAt, _pause = ShortestPause;
    private int _frameAudioConfigLastChanged;

    public override bool BlockSubsequentSystemsFromInitialising => !IsInitialized;

    public override void UpdateInitialised()
    {
        if (!AudioOutput.IsOpen) return;
        if (Utils.UpdateValue(ref _previousDspTime, AudioOutput.Clock)) (_frameDspLastChanged, _dspLastChangedAt) = (Clock.Frame, Clock.UnscaledNow);
        if (Clock.Frame - _frameDspLastChanged >= ResetAudioSettingsAfterFrameCount && Clock.UnscaledNow - _dspLastChangedAt >= ShortestStandstill)
            TryAndResetAudioSettings();
        // Not in a song: the search stops its clock for a moment.
        if (Clock.UnscaledNow >= _nextSearchAt && !GameStates.PlayingTrack.IsActive()) LookForDevice();
    }

    private void TryAndResetAudioSettings()
    {
        if (Clock.Frame - _frameAudioConfigLastChanged < FramesBetweenAudioResets) return;
        _frameAudioConfigLastChanged = Clock.Frame;
        Log.Warning("The sound device stands still. It is opened again.");
        OpenAgain();
    }

    /// <summary>Some machines never have a device.</summary>
    private void LookForDevice()
    {
        if (AudioOutput.IsWithoutDevice)
        {
            OpenAgain();
            var isSilent = AudioOutput.IsWithoutDevice;
            if (isSilent) PlayerWarnings.Add(Strings.NoSoundDevice);
            else PlayerWarnings.Forget(Strings.NoSoundDevice);
            _pause = isSilent ? Math.Min(_pause * 2, LongestPause) : ShortestPause;
        }
        _nextSearchAt = Clock.UnscaledNow + _pause;
    }

    private static void OpenAgain()
    {
        AudioOutput.Close();
        AudioOutput.Open();
    }
}
