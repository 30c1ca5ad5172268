namespace Zelk.Framework;

/// <summary>Hands play the stored settings, read once a frame.</summary>
internal static class PlaySettingsReader
{
    private static readonly PlaySettings Settings = new();
    private static int _readInFrame;

    static PlaySettingsReader() => StaticState.OnReset(static () => _readInFrame = 0);

    /// <summary>All players share them; only their looks are their own.</summary>
    public static PlaySettings Read(int playerIndex)
    {
        if (!Utils.UpdateValue(ref _readInFrame, Clock.Frame)) return Settings;
        if (PlayerSettingsData.Instance is { } general) Read(general);
        if (PlayerSettingsProfileStore.Instance is { } play) Read(play);
        if (PlayerInputSettingsProfileStore.Instance is { } input) Read(input);
        Settings.MotionAimAssist = InputAccessibilityPlayerSettings.Instance?.MotionAimAssist.GetValue() ?? 0;
        Settings.TrackSpeedOverride = TrackPlayerSettings.Instance?.TrackSpeedOverride.GetValue() ?? 0;
        Settings.DisableTrackMotion = TrackPlayerSettings.Instance?.DisableTrackMotion.GetBoolValue() ?? false;
        return Settings;
    }

    private static void Read(PlayerSettingsData from)
    {
        Settings.PlayNoteTickSFX = from.PlayNoteTickSFX.GetBoolValue();
        Settings.DisableAudioFilter = from.DisableAudioFilter;
        Settings.MouseAlwaysMoves = from.MouseAlwaysMoves.GetBoolValue();
        Settings.PauseOnLostFocus = from.PauseOnLostFocus.GetBoolValue();
        Settings.MuteOnLostFocus = from.MuteOnLostFocus.GetBoolValue();
    }

    private static void Read(PlayerSettingsProfileStore from)
    {
        Settings.ClearNotesAfterConsecutiveMisses = from.ClearNotesAfterConsecutiveMisses.GetBoolValue();
        Settings.NoFailMode = from.NoFailMode.GetBoolValue();
        Settings.HoldNoteAssistance = from.HoldNoteAssistance.GetBoolValue();
    }

    private static void Read(PlayerInputSettingsProfileStore from)
    {
        Settings.UseMotionControls = from.UseMotionControls.GetValue();
        Settings.GamepadMotionAlwaysMoves = from.GamepadMotionAlwaysMoves.GetBoolValue();
        Settings.GamepadControlStyle = from.GamepadControlStyle.GetValue();
        Settings.SensitivityStick = from.SensitivityStick.GetValue();
        Settings.SensitivityMouse = from.SensitivityMouse.GetValue();
        Settings.SensitivityTouch = from.SensitivityTouch.GetValue();
        Settings.SensitivityGyro = from.SensitivityGyro.GetValue();
        Settings.GamepadAssistAmount = from.GamepadAssistAmount.GetValue();
        Settings.BeatTouchPositionPortrait = from.BeatTouchPositionPortrait.GetValue();
        Settings.BeatTouchOffsetPortrait = from.BeatTouchOffsetPortrait.GetValue();
        Settings.BeatTouchPositionLandscape = from.BeatTouchPositionLandscape.GetValue();
        Settings.BeatTouchOffsetLandscape = from.BeatTouchOffsetLandscape.GetValue();
        Settings.BeatTouchOpacity = from.BeatTouchOpacity.GetValue();
        Settings.WheelTouchOpacity = from.WheelTouchOpacity.GetValue();
        Settings.HapticFeedbackEnable = from.HapticFeedbackEnable.GetValue();
    }
}
