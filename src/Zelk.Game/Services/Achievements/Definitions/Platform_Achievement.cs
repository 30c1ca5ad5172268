/*
 * Unlocks when the second song completes with a full combo and the play just before it was a full
 * combo of the first.
 */
namespace Zelk.Services;

/// <summary>For full combos of two certain songs, one after the other.</summary>
[StoredType("Platform_Achievement")]
public sealed class Platform_Achievement : Achievement
{
    public TrackInfoIdReference? platform9TrackInfo, magicianTrackInfo;

    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += (achievement, args) =>
    {
        // The order matters: platform9TrackInfo has to be the previous play and magicianTrackInfo
        // the current one. Neither may be in practice mode.
        if (args.Previous.TrackInfoRef == platform9TrackInfo && args.Play.TrackInfoRef == magicianTrackInfo &&
            !args.Previous.isInPracticeMode && !args.Play.IsInPracticeMode && args.Play.Health >= 1 &&
            args.Play.FullComboState > FullComboState.None && args.Previous.fullComboState > FullComboState.None) achievement.SetUnlock(true);
    };
}
