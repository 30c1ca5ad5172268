/*
 * Declares the stored numbers for steering, which PlaySettingsReader copies for play each frame.
 * The field names are the whole keys, since the prefix is empty, so renaming a field loses what
 * players have stored under it.
 */
namespace Zelk.Framework;

/// <summary>How the player steers.</summary>
public sealed class PlayerInputSettingsProfileStore : DataStore<PlayerInputSettingsProfileStore>
{
    // In percent.
    [Default(100)] public IPlayerValue? SensitivityStick;
    /// <summary>
    /// The mark counts for all four fields of this declaration.
    /// </summary>
    [Default(100)] public IDeviceValue? SensitivityMouse, SensitivityTouch, SensitivityGyro, SensitivityMidi;

    public IPlayerValue? UseMotionControls;
    [Default(1)] public IPlayerValue? GamepadMotionAlwaysMoves;
    /// <summary>
    /// Not a plain switch despite its name: it starts at 50 and is read as a number.
    /// </summary>
    [Default(50)] public IPlayerValue? HapticFeedbackEnable;
    public IPlayerValue? GamepadControlStyle;
    [Default(85)] public IPlayerValue? GamepadAssistAmount;
    [Default(1)] public IPlayerValue? BeatTouchPositionPortrait;
    [Default(70)] public IPlayerValue? BeatTouchOffsetPortrait;
    public IPlayerValue? BeatTouchPositionLandscape;
    [Default(30)] public IPlayerValue? BeatTouchOffsetLandscape;
    [Default(75)] public IPlayerValue? BeatTouchOpacity;
    [Default(50)] public IPlayerValue? WheelTouchOpacity;

    public static PlayerInputSettingsProfileStore? GetMainPlayerSettings() => Instance;
}
