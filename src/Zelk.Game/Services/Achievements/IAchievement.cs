namespace Zelk.Services;

public interface IAchievement
{
    IAchievementMetaData MetaData { get; }

    bool IsUnlocked { get; }

    /// <summary>Asks the platform, which may take its time.</summary>
    void SetUnlock(bool unlocked);
}
