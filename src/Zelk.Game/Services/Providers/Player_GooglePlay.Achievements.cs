/*
 * Keeps the achievements of a player in step with the platform. Each update calls
 * InitAchievements, which waits until the collection is ready and the player is signed in, and
 * then loads the platform's list once. Receive merges that list with what is known here, and
 * SetUnlock reports later changes as they happen. Reports run unawaited, so their failures are
 * caught and logged where they occur.
 */
namespace Zelk.Services;

/// <summary>
/// Achievements and statistics lie among the player's values, and the platform hears of the achievements. What was unlocked
/// without it is told later.
/// </summary>
public sealed partial class Player_GooglePlay : IAchievementsService, IStatisticsService
{
    private readonly PlayerAchievementAndStatsCollection<PlayerAchievement> achievements;
    private bool _achievementsLoadedFromGP;

    public IReadOnlyCollection<IAchievement> Achievements => achievements.Achievements;

    public bool ProviderMakesAchievementToast => true;

    public IReadOnlyCollection<IStat> Stats => achievements.Stats.Stats;

    public IAchievement? GetAchievement(string id) => achievements.GetAchievement(id);

    public IStat? GetStatHandle(string statName) => achievements.Stats.GetStatHandle(statName);

    public void RegisterAchievementUnlockedCallback(Action callback) => PlayerServiceAchievementWrapper.UpdateCallback += callback;

    private void InitAchievements()
    {
        achievements.InitAchievements();
        if (!achievements.Initialised || _achievementsLoadedFromGP || !IsSignedIn) return;
        // Set before the load starts, since updates go on while it is awaited and would otherwise
        // start it again.
        _achievementsLoadedFromGP = true;
        _ = LoadAchievements();
    }

    private async Task LoadAchievements()
    {
        try
        {
            // Only complete ones count as unlocked: one at 99.9 percent is treated like one the
            // platform does not list.
            var known = (await Games!.LoadAchievements()).Where(static achievement => achievement.Percentage >= 100.0)
                .Select(static achievement => achievement.Id).ToHashSet();
            foreach (var achievement in Achievements.OfType<PlayerAchievement>()) achievement.Receive(known.Contains(achievement.PlatformId));
        }
        catch (Exception e)
        {
            Log.Warning($"The achievements did not come: {e.GetType().Name}");
        }
    }

    private sealed class PlayerAchievement(IAchievementMetaData metaData, IAchievementsService service)
        : PlayerServiceAchievementWrapper(metaData, service)
    {
        protected override bool IsToldByPlatform => LocalPlayer != null;

        public override void SetUnlock(bool unlocked)
        {
            // Without a change nothing is reported. Otherwise the base call must come first,
            // because Report sends the state it finds in IsUnlocked.
            if (unlocked == IsUnlocked) return;
            base.SetUnlock(unlocked);
            _ = Report();
        }

        /// <summary>The platform has said what it knows.</summary>
        public void Receive(bool isUnlockedThere)
        {
            // Unlocked on either side wins. Known there, it is set here directly, which avoids
            // reporting it back; known only here, it is reported; locked on both sides, nothing is
            // sent.
            if (isUnlockedThere) IsUnlocked = true;
            else if (IsUnlocked) _ = Report();
            SendCallbackIfChanged();
        }

        private async Task Report()
        {
            // Signed out, the unlock stays among the player's values, and Receive reports it once
            // the platform's list is loaded.
            if (LocalPlayer == null) return;
            try
            {
                await Games!.ReportProgress(new PlatformAchievement(PlatformId, IsUnlocked ? 100.0 : 0.0));
            }
            catch (Exception e)
            {
                Log.Warning($"The platform did not take an achievement: {e.GetType().Name}");
            }
        }
    }
}
