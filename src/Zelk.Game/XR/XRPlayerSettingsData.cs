namespace Zelk.XR;

/// <summary>How the player has set up play in a headset.</summary>
public sealed class XRPlayerSettingsData : DataStore<XRPlayerSettingsData>
{
    /// <summary>Of the keys of all settings that hold with a headset, also of those that are kept a second time for it.</summary>
    public const string Prefix = "XR.";

    /// <summary>Where a song that is tried in the menus stands in the room.</summary>
    public const string PreviewPlace = "MenuTrackPreviewVRTransform";

    // From the default place, in hundredths of a unit.
    public IPlayerValue? WheelDistanceZ, WheelDistanceY;
    public IPlayerValue? HandModeLeft, HandModeRight;

    // In percent, and in degrees.
    [Default(150)] public IDeviceValue? ResolutionScale;
    public IPlayerValue? DrumstickAngle;
    [Default(50)] public IPlayerValue? SensitivityAngular;
    [Default(130)] public IPlayerValue? SensitivityLinear;

    public IPlayerValue? ShowSpectatorCamera;
    [Default(100)] public IPlayerValue? SpectatorCameraFov;

    /// <summary>How far the tutorial of play in a headset has been seen.</summary>
    public IPlayerValue? HasPlayedXRDifficulty;
    public IPlayerValue? MotionAlwaysMoves;

    private const int HundredthsOfUnit = 100;

    public override string KeyPrefix => Prefix;

    public static XRSystemSettings.WheelPositioningValues WheelPositioningValues =>
        XRSystem.Settings.Alive()?.wheelPositioningValues ?? default;

    public Vector3 WheelOffsetFromPlayer => WheelPositioningValues.defaultOffset + new Vector3(
        0f, WheelDistanceY.GetValue() / (float)HundredthsOfUnit, WheelDistanceZ.GetValue() / (float)HundredthsOfUnit);

    /// <summary>A song that is tried in the menus stands where it will be played.</summary>
    public void UpdateWheelPosition() =>
        NamedTransformLookup.GetTransform(PreviewPlace).Alive()?.SetLocalPose(WheelOffsetFromPlayer, Quaternion.Identity);

    public XRHandMode GetModeForHand(int index)
    {
        var stored = index switch
        {
            0 => HandModeLeft.GetValue(),
            1 => HandModeRight.GetValue(),
            _ => -1,
        };
        return stored is >= 0 and <= 2 ? (XRHandMode)(stored + 1) : XRHandMode.None;
    }

    /// <summary>
    /// Moves the wheel by whole hundredths of a unit, x forward and y up, and leaves the rest for the next time.
    /// </summary>
    public void AccumulateWheelDistance(ref Vector2 accumulation)
    {
        accumulation.X -= Move(WheelDistanceZ, accumulation.X, WheelPositioningValues.zPos);
        accumulation.Y -= Move(WheelDistanceY, accumulation.Y, WheelPositioningValues.yPos);
    }

    public static bool ShouldShowTutorialForDifficulty(TrackData.DifficultyType difficulty)
    {
        var seen = Instance?.HasPlayedXRDifficulty.GetValue() ?? 0;
        return difficulty >= TrackData.DifficultyType.Easy &&
            (seen < 2 || (difficulty >= TrackData.DifficultyType.Hard && seen < 4));
    }

    private static int Move(IPlayerValue? value, float distance, IntRange range)
    {
        var whole = distance.RoundToInt();
        if (whole != 0) value.AddValue(whole, range.min, range.max - 1);
        return whole;
    }
}
