/*
 * Copies values from the settings stores into one PlaySettings object per player, so that play
 * reads plain fields instead of going through the stores. The public Read picks the player's
 * object, returns it at once if it was filled in this frame, and otherwise lets one private
 * overload per store overwrite its share. General, play and input settings come from single
 * instances and are the same for all players; what the profile holds differs from player to
 * player.
 */
namespace Zelk.Framework;

/// <summary>Hands play the stored settings, read once a frame for each player who plays.</summary>
internal static class PlaySettingsReader
{
    /// <summary>
    /// Made on first request and then refilled in place, so a caller who keeps the object sees its
    /// values change in a later frame. Whoever needs a fixed state has to copy it.
    /// </summary>
    private static readonly PlaySettings[] Settings = new PlaySettings[PlayerProfileStore.ProfileCount];
    private static readonly int[] ReadInFrame = new int[PlayerProfileStore.ProfileCount];

    static PlaySettingsReader() => StaticState.OnReset(static () =>
    {
        // Both are cleared together: a new, empty object beside an old frame number could pass for
        // one already filled in this frame.
        Array.Clear(Settings);
        Array.Clear(ReadInFrame);
    });

    public static PlaySettings Read(int playerIndex)
    {
        // A number out of range gets the nearest player's settings: with four profiles, -1 reads
        // as 0 and 7 as 3.
        var player = playerIndex.Clamp(0, Settings.Length - 1);
        var settings = Settings[player] ??= new PlaySettings();
        // The frame number is noted before anything is read, so further calls in the same frame
        // cost no more than this comparison, and a setting changed after the first call shows in
        // the next frame.
        if (!Utils.UpdateValue(ref ReadInFrame[player], Clock.Frame)) return settings;
        // While one of these four stores is missing, its share keeps what was read last, or the
        // initial values of PlaySettings. The single values further down fall back to 0 or false
        // instead.
        if (PlayerSettingsData.Instance is { } general) Read(general, settings);
        if (PlayerSettingsProfileStore.Instance is { } play) Read(play, settings);
        if (PlayerInputSettingsProfileStore.Instance is { } input) Read(input, settings);
        // Asking for a profile makes it if it does not exist yet; the result is null only while
        // the first profile is missing.
        if (PlayerProfileStore.GetProfile(player) is { } profile) Read(profile, settings);
        settings.MotionAimAssist = InputAccessibilityPlayerSettings.Instance?.MotionAimAssist.GetValue() ?? 0;
        // Without a store the comparison is null == 1, which is false, so the info stays hidden.
        settings.ShowsTrackInfo = HUDPlayerSettings.Instance?.HudTrackInfo.GetValue() == 1;
        settings.TrackSpeedOverride = TrackPlayerSettings.Instance?.TrackSpeedOverride.GetValue() ?? 0;
        settings.DisableTrackMotion = TrackPlayerSettings.Instance?.DisableTrackMotion.GetBoolValue() ?? false;
        return settings;
    }

    private static void Read(PlayerSettingsData from, PlaySettings into)
    {
        into.PlayNoteTickSFX = from.PlayNoteTickSFX.GetBoolValue();
        into.DisableAudioFilter = from.DisableAudioFilter;
        into.MouseAlwaysMoves = from.MouseAlwaysMoves.GetBoolValue();
        into.PauseOnLostFocus = from.PauseOnLostFocus.GetBoolValue();
        into.MuteOnLostFocus = from.MuteOnLostFocus.GetBoolValue();
        // A number with one special case: just 1 turns this on, and other values leave it off.
        into.ShowsOnlyWheelForCalibration = from.CalibrationPracticeType.GetValue() == 1;
    }

    private static void Read(PlayerSettingsProfileStore from, PlaySettings into)
    {
        into.ClearNotesAfterConsecutiveMisses = from.ClearNotesAfterConsecutiveMisses.GetBoolValue();
        into.NoFailMode = from.NoFailMode.GetBoolValue();
        into.HoldNoteAssistance = from.HoldNoteAssistance.GetBoolValue();
        into.DisableSpinFlash = from.DisableSpinFlash.GetBoolValue();
        // Passed on as a number, unlike the switches above, so values beyond 0 and 1 reach play.
        into.HideMissedNotes = from.HideMissedNotes.GetValue();
        into.EnableColoredTrackLines = from.EnableColoredTrackLines;
        into.TrackLinesLength = from.TrackLinesLength.GetValue();
        into.TrackLinesBrightness = from.TrackLinesBrightness.GetValue();
        into.NoteBeamLength = from.NoteBeamLength.GetValue();
        into.NoteBeamBrightness = from.NoteBeamBrightness.GetValue();
    }

    private static void Read(PlayerInputSettingsProfileStore from, PlaySettings into)
    {
        into.UseMotionControls = from.UseMotionControls.GetValue();
        into.GamepadMotionAlwaysMoves = from.GamepadMotionAlwaysMoves.GetBoolValue();
        into.GamepadControlStyle = from.GamepadControlStyle.GetValue();
        into.SensitivityStick = from.SensitivityStick.GetValue();
        into.SensitivityMouse = from.SensitivityMouse.GetValue();
        into.SensitivityTouch = from.SensitivityTouch.GetValue();
        into.SensitivityGyro = from.SensitivityGyro.GetValue();
        into.GamepadAssistAmount = from.GamepadAssistAmount.GetValue();
        into.BeatTouchPositionPortrait = from.BeatTouchPositionPortrait.GetValue();
        into.BeatTouchOffsetPortrait = from.BeatTouchOffsetPortrait.GetValue();
        into.BeatTouchPositionLandscape = from.BeatTouchPositionLandscape.GetValue();
        into.BeatTouchOffsetLandscape = from.BeatTouchOffsetLandscape.GetValue();
        into.BeatTouchOpacity = from.BeatTouchOpacity.GetValue();
        into.WheelTouchOpacity = from.WheelTouchOpacity.GetValue();
        into.HapticFeedbackEnable = from.HapticFeedbackEnable.GetValue();
    }

    private static void Read(PlayerProfileStore from, PlaySettings into)
    {
        // The one look setting that is not a stored number: the item system looks up the selected
        // skin by the profile's index, and without that system there are no meshes.
        into.NoteMeshes = ItemSystem.Instance?.NoteSkins.GetSelected(from.Index);
        into.ColorProfile = from.EnableColorOverrides.GetValue();
        into.TrackOpacity = from.TrackOpacity.GetValue();
        into.TrackSkinSaturation = from.TrackSkinSaturation.GetValue();
        into.TrackSkinOpacity = from.TrackSkinOpacity.GetValue();
        into.TrackSkinNoteShadow = from.TrackSkinNoteShadow.GetValue();
        into.TrackSkinHueCycleStyle = from.TrackSkinHueCycleStyle.GetValue();
    }
}
