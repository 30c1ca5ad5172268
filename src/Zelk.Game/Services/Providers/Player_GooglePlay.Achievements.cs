namespace Zelk.Services;

/// <summary>Achievements are the platform's, statistics lie among the player's values.</summary>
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
        _achievementsLoadedFromGP = true;
        _ = LoadAchievements();
    }

    private async Task LoadAchievements()
    {
        try
        {
            foreach (var known in await Games!.LoadAchievements()) achievements.GetAchievementForPlatformId(known.Id)?.Receive(known);
        }
        catch (Exception e)
        {
            Log.Warning($"The achievements did not come: {e.GetType().Name}");
        }
    }

    private sealed class PlayerAchievement(IAchievementMetaData metaData, IAchievementsService service)
        : PlayerServiceAchievementWrapper(metaData, service)
    {
        /// <summary>None until the platform has answered, or it was unlocked here.</summary>
        private PlatformAchievement? achievement;

        public override bool IsUnlocked => achievement is { Percentage: >= 100.0 };

        public override void SetUnlock(bool unlocked)
        {
            achievement = new PlatformAchievement(PlatformId, unlocked ? 100.0 : 0.0);
            _ = Report(achievement);
        }

        /// <summary>What was unlocked before the answer came is told again.</summary>
        public void Receive(PlatformAchievement known)
        {
            if (IsUnlocked && known.Percentage < 100.0) _ = Report(achievement!);
            else achievement = known;
            SendCallbackIfChanged();
        }

        private async Task Report(PlatformAchievement progress)
        {
            try
            {
                await Games!.ReportProgress(progress);
                SendCallbackIfChanged();
            }
            catch (Exception e)
            {
                Log.Warning($"The platform did not take an achievement: {e.GetType().Name}");
            }
        }
    }
}
