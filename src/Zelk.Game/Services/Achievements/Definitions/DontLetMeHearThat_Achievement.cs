/*
 * Unlocks when the set song ends outside practice with health left while the music or the master
 * volume is zero.
 */
namespace Zelk.Services;

/// <summary>For a certain song that was played without hearing it.</summary>
[StoredType("DontLetMeHearThat_Achievement")]
public sealed class DontLetMeHearThat_Achievement : Achievement
{
    public TrackInfoIdReference? letMeHearThat;

    /// <summary>
    /// One volume at zero is enough. Without settings it is false, so nothing unlocks. It is read
    /// when the song completes, not during play.
    /// </summary>
    private static bool IsSilent => PlayerSettingsData.Instance is { } settings &&
        (settings.MusicVolume.GetValue() == 0 || settings.MasterVolume.GetValue() == 0);

    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += (achievement, args) =>
    {
        if (!args.Play.IsInPracticeMode && args.Play.Health >= 1 && args.Play.TrackInfoRef == letMeHearThat && IsSilent) achievement.SetUnlock(true);
    };
}
