/*
 * Reads and writes a statistic through a player value that is looked up again when the service
 * generation changes. Setting it stores the number, then unlocks achievements that have reached
 * their goal, then tells listeners.
 */
namespace Zelk.Services;

/// <summary>A statistic among the player's numbers. Achievements that ask for so much are won with it.</summary>
public sealed class PlayerValueIntStat(IStatMetaData metaData) : IStat
{
    public const string KeyPrefix = "stat_pv_";

    private IPlayerValue? _statPlayerValue;
    private int cacheId;

    public IStatMetaData MetaData { get; } = metaData;

    public List<IAchievementMetaData> AssociatedAchievements { get; } = [];

    public int Value
    {
        get
        {
            UpdateIfNeeded();
            return _statPlayerValue.GetValue();
        }
        set
        {
            UpdateIfNeeded();
            _statPlayerValue.SetValue(value);
            CheckAchievements();
            MetaData.OnValueUpdated?.Invoke();
        }
    }

    private void UpdateIfNeeded()
    {
        // UpdateValue stands first so that the generation is noted even when the value is missing;
        // a missing value is looked up on each access.
        if (Utils.UpdateValue(ref cacheId, PlayerServiceManager.CurrentGenerationId) || _statPlayerValue == null)
            _statPlayerValue = PlayerServiceManager.Instance?.GetValue(KeyPrefix + MetaData.Id);
    }

    private void CheckAchievements()
    {
        if (PlayerServiceManager.Instance?.GetPreferredSignedInServiceProvider<IAchievementsService>() is not { } service) return;
        var value = Value;
        // With a goal of 50, 49 does nothing and 50 or more unlocks. Those already unlocked are
        // skipped.
        foreach (var wanted in AssociatedAchievements)
            if (value >= wanted.RequiredValueMax && service.GetAchievement(wanted.Id) is { IsUnlocked: false } achievement)
                achievement.SetUnlock(true);
    }
}
