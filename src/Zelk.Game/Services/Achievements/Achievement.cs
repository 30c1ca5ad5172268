using ZuMenuPlay;

namespace Zelk.Services;

/// <summary>
/// Something to aim for. An achievement is won by reaching a number of a statistic, or by a condition, for which it has a class
/// of its own.
/// </summary>
[StoredType("Achievement")]
public class Achievement : DataAsset, IAchievementMetaData, ISelectionListItem
{
    public const string KeyPrefix = "Ach.";
    private const int Claimed = 2;

    public string id = "";
    public TranslationReference? title;
    public TranslationReference? description;
    public Texture2DAssetReference? icon;

    /// <summary>Empty for one with a condition.</summary>
    public string statId = "";

    /// <summary>Of the statistic.</summary>
    public int requiredValueMax;

    /// <summary>Experience for who claims it.</summary>
    public int expRewardAmount;
    public BuildCondition buildCondition;
    public string googlePlayAchievementId = "";
    public string standalonePlayAchievementId = "";

    [NotStored] private IntValueReference _stateValue;
    [NotStored] private IAchievement? _achievement;

    /// <summary>In the list of all.</summary>
    [field: NotStored] public int Index { get; set; }

    public string Id => id;

    public string StatId => statId;

    public int RequiredValueMax => requiredValueMax;

    public virtual string? Title => title?.Translation;

    public virtual Texture2DAssetReference? DisplayTexture => icon;

    /// <summary>0 at first, 1 once it is won, where no platform keeps that, and 2 once it is claimed.</summary>
    public IIntValue? StateValue
    {
        get
        {
            _stateValue.key ??= GetStateKey(id);
            return _stateValue.Value;
        }
    }

    public static string GetStateKey(string id) => KeyPrefix + id.GetAlphaNumericOnlyString();

    public string GetPlatformId(string serviceName) => serviceName == "Player_GooglePlay" ? googlePlayAchievementId : id;

    /// <summary>None without a service that knows it.</summary>
    public IAchievement? GetAchievement() =>
        _achievement ??= PlayerServiceManager.Instance?.GetPreferredServiceProvider<IAchievementsService>()?.GetAchievement(id);

    public bool IsUnlocked() => GetAchievement() is { IsUnlocked: true };

    public bool IsClaimed() => IsUnlocked() && (expRewardAmount < 1 || StateValue.GetValue() >= Claimed);

    /// <summary>Whoever calls it pays the experience that it answers.</summary>
    public int Claim()
    {
        if (!IsUnlocked() || IsClaimed()) return 0;
        StateValue.SetValue(Claimed);
        AchievementSystem.AchievementStateChangeIndex++;
        return expRewardAmount;
    }

    public void SetUnlock(bool unlocked) => GetAchievement()?.SetUnlock(unlocked);

    /// <summary>Says what it wants to hear of.</summary>
    public virtual void RegisterCallbacks(AchievementSystem system)
    {
    }
}
