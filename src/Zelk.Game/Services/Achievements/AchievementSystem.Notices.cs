namespace Zelk.Services;

/// <summary>Tells the player what was won, where no platform does. Nobody reads while they play, so it waits until after that.</summary>
public sealed partial class AchievementSystem
{
    private const float SecondsBetweenNotices = 1.2f, NoticeSeconds = 5f;

    private readonly Queue<Achievement> _untold = new();
    private double _nextNoticeAt;

    /// <summary>For services without notices of their own.</summary>
    public void TellLater(IAchievementMetaData metaData)
    {
        if (metaData is Achievement achievement && CanDisplayAchievement(achievement)) _untold.Enqueue(achievement);
    }

    private void TellOfUnlocked()
    {
        if (_untold.Count == 0 || Clock.UnscaledNow < _nextNoticeAt || GameStates.PlayingTrackContainer.IsActive()) return;
        _nextNoticeAt = Clock.UnscaledNow + SecondsBetweenNotices;
        var text = new TranslationReference("Achievements_Won").Formated(_untold.Dequeue().Title);
        NotificationSystemGUI.AddMessage(text, NoticeSeconds, forceExtraMessageIfDuplicate: false);
    }
}
