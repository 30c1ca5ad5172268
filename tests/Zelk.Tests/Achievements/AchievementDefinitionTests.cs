/*
 * Checks the achievements inside a running WholeGame. The first test takes all cases of
 * AchievementCases through one PlayKit and then compares the ids, so an achievement added without
 * a case makes it fail. The second looks at the content itself: texts, icons, statistics and the
 * experience that all achievements give together.
 */
using Zelk.Framework;
using Zelk.Services;

namespace Zelk.Tests.Achievements;

/// <summary>Every achievement of the game, with the content as it is delivered.</summary>
public sealed class AchievementDefinitionTests
{
    [Fact]
    public void Each_is_won_by_what_it_asks_for_and_by_nothing_less()
    {
        // The waiting definitions join the settings while the game is prepared, so that the system
        // has them when their cases look them up by id.
        using var game = new WholeGame(new Int2(64, 36), prepare: static () =>
            GameLook.SettingsOf<AchievementSystemSettings>("AchievementSystem").achievements.AddRange(AchievementCases.Waiting));
        game.Settle();
        var kit = new PlayKit(game);
        // Failures are collected so that one run names all of them, not just the first.
        var wrong = new List<string>();
        foreach (var (id, almost, wins) in AchievementCases.All)
        {
            var achievement = kit.System.Achievements.First(achievement => achievement.id == id);
            achievement.SetUnlock(false);
            almost(kit);
            if (achievement.IsUnlocked()) wrong.Add($"{id} is won too early");
            // Locked again, so that a win that came too early cannot pass for the one expected
            // next.
            achievement.SetUnlock(false);
            wins(kit);
            if (!achievement.IsUnlocked()) wrong.Add($"{id} is not won");
        }
        Assert.Equal("", string.Join(", ", wrong));
        // Nothing wins it.
        var untested = kit.System.Achievements.Select(static a => a.id).Except(AchievementCases.All.Select(static c => c.Id));
        Assert.Equal([nameof(Overspinner_Achievement)], untested);
        Assert.Empty(PlayKit.Definitions.Except(kit.System.Achievements.Select(static a => a.GetType())));
    }

    [Fact]
    public void All_have_texts_and_a_picture_of_their_own_and_bring_about_seventeen_levels()
    {
        using var game = new WholeGame();
        var all = AchievementSystem.Instance!.Achievements;
        Assert.All(all, static achievement =>
        {
            Assert.True(AchievementSystem.CanDisplayAchievement(achievement), achievement.id);
            Assert.NotEqual("", achievement.title!.Translation);
            Assert.NotEqual("", achievement.description!.Translation);
            Assert.NotNull(ContentStore.Find(achievement.icon!.Guid));
        });
        Assert.Equal(all.Count, all.Select(static achievement => achievement.icon!.Guid).Distinct().Count());
        // What remains would be statistics that no achievement asks for.
        Assert.Empty(new ZelkApiStats().Stats.Select(static stat => stat.Id).Except(all.Select(static achievement => achievement.statId)));
        var level = Unlocks.UnlockProgressionConfig.Instance!.GetLevelForExp(all.Sum(static achievement => achievement.expRewardAmount));
        // Both ends are included, which leaves one level of room on either side of 17.
        Assert.InRange(level.Index, 16, 18);
    }
}
