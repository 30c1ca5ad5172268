/*
 * Sorts achievements into locked, unlocked and claimed lists and adds up the reward that waits.
 * UpdateLists does this only when AchievementStateChangeIndex has moved since the last time, so
 * whoever changes a state must move it.
 */
namespace Zelk.Services;

/// <summary>The lists that menus show.</summary>
public sealed partial class AchievementSystem
{
    private const int HighestReward = 99_999;

    /// <summary>
    /// Starts at 0 while the shared index starts at 1, so the first call builds the lists.
    /// </summary>
    private int _achievementListsCreateForChangeIndex;

    /// <summary>Of all that waits to be claimed.</summary>
    public int CurrentExpectedClaimReward { get; set; }

    public static bool CanDisplayAchievement(Achievement? achievement) =>
        achievement.IsAlive() && achievement.title?.Key is { Length: > 0 } && achievement.expRewardAmount is >= 1 and <= HighestReward;

    public void UpdateLists()
    {
        if (!Utils.UpdateValue(ref _achievementListsCreateForChangeIndex, AchievementStateChangeIndex)) return;
        var (locked, unlocked, claimed) = (GetEmptyList("Locked"), GetEmptyList("Unlocked"), GetEmptyList("Claimed"));
        CurrentExpectedClaimReward = 0;
        foreach (var achievement in _achievements)
        {
            var list = achievement.IsClaimed() ? claimed : achievement.IsUnlocked() ? unlocked : locked;
            // Added before the display check, because claiming goes through all achievements and
            // not just those listed.
            if (list == unlocked) CurrentExpectedClaimReward += achievement.expRewardAmount;
            if (CanDisplayAchievement(achievement)) list.items.Add(achievement);
        }
    }

    private static SelectionList GetEmptyList(string name)
    {
        var list = ZuSelectionListOverride.GetOrCreateList($"Achievements.{name}")!;
        list.items.Clear();
        return list;
    }
}
