namespace Zelk.Framework;

public sealed class TrackPlayerSettings : XROverridablePlayerSettings<TrackPlayerSettings>
{
    /// <summary>0 leaves the speed to the chart.</summary>
    public IPlayerValue? TrackSpeedOverride;
    [Default(0, WithHeadset = 1)] public IPlayerValue? DisableTrackMotion;
}
