/*
 * Unlocks at the first track update that finds the play in practice mode; the song needn't be
 * finished.
 */
namespace Zelk.Services;

/// <summary>For who practises.</summary>
[StoredType("PracticeMakesPFC_Achievement")]
public sealed class PracticeMakesPFC_Achievement : Achievement
{
    public override void RegisterCallbacks(AchievementSystem system) => system.OnTrackUpdate += static (achievement, play) =>
    {
        if (play.IsInPracticeMode) achievement.SetUnlock(true);
    };
}
