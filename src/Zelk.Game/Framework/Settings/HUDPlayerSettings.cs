/*
 * Declares the stored numbers for the display round the track; those without a Default mark start
 * at 0.
 */
namespace Zelk.Framework;

/// <summary>What is shown round the track, and where.</summary>
public sealed class HUDPlayerSettings : XROverridablePlayerSettings<HUDPlayerSettings>
{
    [Default(1)] public IPlayerValue? JudgementPlacement;
    public IPlayerValue? JudgementLogCount;
    [Default(1)] public IPlayerValue? FullComboIndicatorStyle;
    [Default(0, WithHeadset = 1)] public IPlayerValue? HudLayout;
    public IPlayerValue? HudDistance;
    /// <summary>
    /// PlaySettingsReader shows the track info for exactly 1, not for other numbers.
    /// </summary>
    [Default(1)] public IPlayerValue? HudTrackInfo;
    public IPlayerValue? AccuracyBarPlacement, TrackTimeBarPlacement;
}
