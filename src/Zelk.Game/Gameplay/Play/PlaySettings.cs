namespace Zelk.Gameplay;

/// <summary>What a player has set, as play reads it. The stores keep the values, and what they are before anybody sets them.</summary>
public readonly struct PlaySettings(int playerIndex)
{
    private static PlayerSettingsData General => PlayerSettingsData.Instance!;
    private static PlayerSettingsProfileStore Play => PlayerSettingsProfileStore.Instance!;
    private static PlayerInputSettingsProfileStore Input => PlayerInputSettingsProfileStore.Instance!;
    private static TrackPlayerSettings Track => TrackPlayerSettings.Instance!;

    /// <summary>Each player has notes and a track of their own.</summary>
    private PlayerProfileStore Look => PlayerProfileStore.GetProfile(playerIndex)!;

    /// <summary>After much damage at once, the next notes are taken away.</summary>
    public bool ClearNotesAfterConsecutiveMisses => Play.ClearNotesAfterConsecutiveMisses.GetBoolValue();
    public bool NoFailMode => Play.NoFailMode.GetBoolValue();
    public bool HoldNoteAssistance => Play.HoldNoteAssistance.GetBoolValue();
    public bool PlayNoteTickSFX => General.PlayNoteTickSFX.GetBoolValue();
    public bool DisableAudioFilter => General.DisableAudioFilter;
    public bool PauseOnLostFocus => General.PauseOnLostFocus.GetBoolValue();
    public bool MuteOnLostFocus => General.MuteOnLostFocus.GetBoolValue();

    /// <summary>While latency is measured, by ear instead of by eye.</summary>
    public bool ShowsOnlyWheelForCalibration => General.CalibrationPracticeType.GetValue() == 1;

    /// <summary>The mouse turns the wheel without a button held.</summary>
    public bool MouseAlwaysMoves => General.MouseAlwaysMoves.GetBoolValue();

    /// <summary>0 for off, else the axis about which a device is turned.</summary>
    public int UseMotionControls => Input.UseMotionControls.GetValue();
    public bool GamepadMotionAlwaysMoves => Input.GamepadMotionAlwaysMoves.GetBoolValue();

    /// <summary>0 turns towards notes, 1 turns by one axis, 2 follows the stick round.</summary>
    public int GamepadControlStyle => Input.GamepadControlStyle.GetValue();

    // In percent.
    public int SensitivityStick => Input.SensitivityStick.GetValue();
    public int SensitivityMouse => Input.SensitivityMouse.GetValue();
    public int SensitivityTouch => Input.SensitivityTouch.GetValue();
    public int SensitivityGyro => Input.SensitivityGyro.GetValue();
    public int GamepadAssistAmount => Input.GamepadAssistAmount.GetValue();
    public int MotionAimAssist => InputAccessibilityPlayerSettings.Instance!.MotionAimAssist.GetValue();
    public int HapticFeedbackEnable => Input.HapticFeedbackEnable.GetValue();
    public int BeatTouchOffsetPortrait => Input.BeatTouchOffsetPortrait.GetValue();
    public int BeatTouchOffsetLandscape => Input.BeatTouchOffsetLandscape.GetValue();
    public int BeatTouchOpacity => Input.BeatTouchOpacity.GetValue();
    public int WheelTouchOpacity => Input.WheelTouchOpacity.GetValue();

    /// <summary>Where beats are tapped: at the bottom, or for 0 at the top.</summary>
    public int BeatTouchPositionPortrait => Input.BeatTouchPositionPortrait.GetValue();

    /// <summary>On the right, or for 0 on the left.</summary>
    public int BeatTouchPositionLandscape => Input.BeatTouchPositionLandscape.GetValue();

    /// <summary>The song's name stands above an upright screen.</summary>
    public bool ShowsTrackInfo => HUDPlayerSettings.Instance!.HudTrackInfo.GetValue() == 1;

    /// <summary>Units a second, in tenths; 0 leaves it to the chart.</summary>
    public int TrackSpeedOverride => Track.TrackSpeedOverride.GetValue();
    public bool DisableTrackMotion => Track.DisableTrackMotion.GetBoolValue();

    /// <summary>1 takes notes away as soon as they have passed, 2 all but match notes.</summary>
    public int HideMissedNotes => Play.HideMissedNotes.GetValue();

    /// <summary>Nothing lights up with a hit, and no colours change by themselves.</summary>
    public bool DisableFlashes => General.DisableScratchColorFlashing.GetBoolValue();

    /// <summary>No flash over the wheel when a spin begins.</summary>
    public bool DisableSpinFlash => Play.DisableSpinFlash.GetBoolValue();
    public bool EnableColoredTrackLines => Play.EnableColoredTrackLines;

    /// <summary>0 for the built-in colours, else a set of the player's own.</summary>
    public int ColorProfile => Look.EnableColorOverrides.GetValue();

    /// <summary>Null until the equipped skins are loaded.</summary>
    public NoteSkinConfig.CurrentSelectedMeshes? NoteMeshes => ItemSystem.Instance?.NoteSkins.GetSelected(playerIndex);

    // In percent.
    public int TrackLinesLength => Play.TrackLinesLength.GetValue();
    public int TrackLinesBrightness => Play.TrackLinesBrightness.GetValue();
    public int NoteBeamLength => Play.NoteBeamLength.GetValue();
    public int NoteBeamBrightness => Play.NoteBeamBrightness.GetValue();
    public int TrackOpacity => Look.TrackOpacity.GetValue();
    public int TrackSkinSaturation => Look.TrackSkinSaturation.GetValue();
    public int TrackSkinOpacity => Look.TrackSkinOpacity.GetValue();
    public int TrackSkinNoteShadow => Look.TrackSkinNoteShadow.GetValue();

    /// <summary>Its colours turn once in four bars (1), a bar (2) or a beat (3).</summary>
    public int TrackSkinHueCycleStyle => Look.TrackSkinHueCycleStyle.GetValue();

    public static PlaySettings OfPlayer(int playerIndex) =>
        new(playerIndex.Clamp(0, PlayerProfileStore.ProfileCount - 1));
}
