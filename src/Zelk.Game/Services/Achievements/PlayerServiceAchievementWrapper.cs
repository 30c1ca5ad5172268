namespace Zelk.Services;

/// <summary>An achievement as one platform keeps it.</summary>
public abstract class PlayerServiceAchievementWrapper(IAchievementMetaData metaData, IAchievementsService service)
    : IAchievement
{
    private bool _lastCheckedProgress;

    static PlayerServiceAchievementWrapper() => StaticState.OnReset(static () => UpdateCallback = null);

    /// <summary>One of them was unlocked or locked.</summary>
    public static event Action? UpdateCallback;

    public IAchievementMetaData MetaData { get; } = metaData;

    public string PlatformId { get; } = metaData.GetPlatformId(service.GetServiceName());

    public abstract bool IsUnlocked { get; }

    public abstract void SetUnlock(bool unlocked);

    public void SendCallbackIfChanged()
    {
        if (Utils.UpdateValue(ref _lastCheckedProgress, IsUnlocked)) UpdateCallback?.Invoke();
    }
}
