namespace Zelk.Services;

public interface IAchievementsService : IService
{
    IReadOnlyCollection<IAchievement> Achievements { get; }

    /// <summary>The platform shows a notice of its own.</summary>
    bool ProviderMakesAchievementToast { get; }

    IAchievement? GetAchievement(string id);

    string PlatformSafeAchievementId(string id) => id;

    /// <summary>Called whenever one was unlocked or locked.</summary>
    void RegisterAchievementUnlockedCallback(Action callback);
}
