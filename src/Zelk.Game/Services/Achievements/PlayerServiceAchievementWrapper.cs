namespace Zelk.Services;

/// <summary>An achievement as one platform knows it. Whether it is unlocked lies among the player's values.</summary>
public class PlayerServiceAchievementWrapper(IAchievementMetaData metaData, IAchievementsService service)
    : IAchievement
{
    private IntValueReference _state = new(Achievement.GetStateKey(metaData.Id));
    private bool _lastCheckedProgress;

    static PlayerServiceAchievementWrapper() => StaticState.OnReset(static () => UpdateCallback = null);

    /// <summary>One of them was unlocked or locked.</summary>
    public static event Action? UpdateCallback;

    public IAchievementMetaData MetaData { get; } = metaData;

    public string PlatformId { get; } = metaData.GetPlatformId(service.GetServiceName());

    public bool IsUnlocked { get => _state.GetValue() > 0; protected set => _state.SetValue(value ? 1 : 0); }

    /// <summary>The platform shows a notice of its own.</summary>
    protected virtual bool IsToldByPlatform => false;

    public virtual void SetUnlock(bool unlocked)
    {
        if (unlocked == IsUnlocked) return;
        IsUnlocked = unlocked;
        if (unlocked && !IsToldByPlatform) AchievementSystem.Instance?.TellLater(MetaData);
        SendCallbackIfChanged();
    }

    public void SendCallbackIfChanged()
    {
        if (Utils.UpdateValue(ref _lastCheckedProgress, IsUnlocked)) UpdateCallback?.Invoke();
    }
}
