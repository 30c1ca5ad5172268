namespace Zelk.Services;

/// <summary>Achievements and statistics lie among the player's other values.</summary>
public sealed partial class Player_Offline : IAchievementsService, IStatisticsService
{
    private readonly PlayerAchievementAndStatsCollection<OfflineAchievement> _achievements;

    public Player_Offline() => _achievements = new(definition => new OfflineAchievement(definition, this));

    public IReadOnlyCollection<IAchievement> Achievements => _achievements.Achievements;

    public bool ProviderMakesAchievementToast => false;

    public IReadOnlyCollection<IStat> Stats => _achievements.Stats.Stats;

    public IAchievement? GetAchievement(string id) => _achievements.GetAchievement(id);

    public IStat? GetStatHandle(string statName) => _achievements.Stats.GetStatHandle(statName);

    public void RegisterAchievementUnlockedCallback(Action callback) => PlayerServiceAchievementWrapper.UpdateCallback += callback;

    private sealed class OfflineAchievement(IAchievementMetaData metaData, IAchievementsService service)
        : PlayerServiceAchievementWrapper(metaData, service)
    {
        private IntValueReference _state = new(Achievement.GetStateKey(metaData.Id));

        public override bool IsUnlocked => _state.GetValue() > 0;

        public override void SetUnlock(bool unlocked)
        {
            if (unlocked == IsUnlocked) return;
            _state.SetValue(unlocked ? 1 : 0);
            if (unlocked) AchievementSystem.Instance?.TellLater(MetaData);
            SendCallbackIfChanged();
        }
    }
}
