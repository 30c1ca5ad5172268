namespace Zelk.Playback;

/// <summary>
/// Opens the sound device again when it stands still, for the clock of every song hangs on it. The system's own drivers
/// see to that as a rule, so the game doesn't start it by itself.
/// </summary>
public sealed class AudioSystem : GameSystemSingletonNoSetting<AudioSystem>
{
    private const int ResetAudioSettingsAfterFrameCount = 30;
    private const int FramesBetweenAudioResets = 60;

    private double _previousDspTime;
    private int _frameDspLastChanged;
    private int _frameAudioConfigLastChanged;

    public override bool BlockSubsequentSystemsFromInitialising => !IsInitialized;

    public override void UpdateInitialised()
    {
        if (!AudioOutput.IsOpen) return;
        if (Utils.UpdateValue(ref _previousDspTime, AudioOutput.Clock)) _frameDspLastChanged = Clock.Frame;
        if (Clock.Frame - _frameDspLastChanged >= ResetAudioSettingsAfterFrameCount) TryAndResetAudioSettings();
    }

    private void TryAndResetAudioSettings()
    {
        if (Clock.Frame - _frameAudioConfigLastChanged < FramesBetweenAudioResets) return;
        _frameAudioConfigLastChanged = Clock.Frame;
        Log.Warning("The sound device stands still. It is opened again.");
        AudioOutput.Close();
        AudioOutput.Open();
    }
}
