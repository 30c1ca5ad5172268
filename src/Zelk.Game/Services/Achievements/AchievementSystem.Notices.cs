namespace Zelk.Services;

/// <summary>
/// Tells the player what was won, where no platform does. Nobody reads while they play or watch their results being counted, so it
/// waits until after that.
/// </summary>
public sealed partial class AchievementSystem
{
    private const float SecondsBetweenNotices = 1.2f, NoticeSeconds = 5f;

    private bool _isTellingFirst;
    private double _nextNoticeAt;

    /// <summary>By their ids, the first one first. Kept, because the game may end before the player could read them.</summary>
    private static StringValueArrayWrapper? Untold => PlayerSettingsData.Instance?.UntoldAchievements;

    /// <summary>For services without notices of their own.</summary>
    public void TellLater(IAchievementMetaData metaData)
    {
        if (metaData is Achievement achievement && CanDisplayAchievement(achievement) && Untold is { Value: { } ids } untold)
            untold.Value = [.. ids, achievement.id];
    }

    private void TellOfUnlocked()
    {
        if (Untold is not { Value: { Length: > 0 } ids } untold || Clock.UnscaledNow < _nextNoticeAt) return;
        if (!GameStateManager.AllScenesLoadedAndActivated || GameStates.PlayingTrackContainer.IsActive() || GameStates.CompleteSequence.IsActive()) return;
        if (_isTellingFirst) untold.Value = ids = ids[1..];
        _isTellingFirst = ids.Length > 0;
        if (!_isTellingFirst) return;
        _nextNoticeAt = Clock.UnscaledNow + SecondsBetweenNotices;
        if (Find(ids[0]) is not { } achievement) return;
        var text = new TranslationReference("Achievements_Won").Formated(achievement.Title, achievement.expRewardAmount);
        NotificationSystemGUI.AddMessage(text, NoticeSeconds, forceExtraMessageIfDuplicate: false);
    }

    /// <summary>By itself, so that frames without news make nothing for the search.</summary>
    private Achievement? Find(string id) => _achievements.Find(known => known.id == id);
}
