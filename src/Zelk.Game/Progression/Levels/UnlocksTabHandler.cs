/*
 * Fills the tab with the experience missing to the next level, the numbers of skins and songs won,
 * and a button for a single payment for earlier plays. OnEnable settles whether that payment is
 * due and keeps the answer in the player's data, where ClaimPreviousExp and the button's
 * visibility read it. OnUpdate then refreshes the texts and notes the level at which the player
 * last looked at the tab.
 */
namespace Unlocks;

/// <summary>Tells the player how far the next level is, and how much of everything is won.</summary>
public sealed class UnlocksTabHandler : Behaviour
{
    /// <summary>
    /// Values of HasClaimedPreviousBonusExp. OnEnable turns Unknown into Available or
    /// NoneAvailable, and paying turns Available into Claimed; nothing here leads back.
    /// </summary>
    private const int Unknown = 0, Available = 1, Claimed = 2, NoneAvailable = -1;

    public TranslatedText? expToNextLevel;
    public SceneObject? unseenUnlocksContainer, upcomingLevelContainer;
    public TranslatedText? tracksUnlockedText, skinsUnlockedText;

    /// <summary>Pays for songs that were played before they brought as much as today.</summary>
    public Button? claimPreviousExpButton;

    /// <summary>
    /// The level for which the skins were last counted; null makes the first update count them.
    /// </summary>
    [NotStored] private int? displayingForLevel;

    public void ClaimPreviousExp()
    {
        // Two presses within a frame are paid once.
        if (PlayerSettingsData.Instance?.HasClaimedPreviousBonusExp is not { } claimed || claimed.GetValue() != Available) return;
        ItemSystem.AwardUnclaimedExpFromPreviousBuild();
        claimed.SetValue(Claimed);
    }

    public void UpdateInfo()
    {
        if (PlayerSettingsData.Instance is not { } player || UnlockProgressionConfig.Instance is not { } ladder) return;
        // Reading the property also brings the lists up to date, so the counts below are current.
        var lists = UnlockListsUtility.CurrentLists;
        unseenUnlocksContainer.Alive()?.SetActiveIfNeeded(lists.UnseenUnlocks.items.Count > 0);
        upcomingLevelContainer.Alive()?.SetActiveIfNeeded(lists.UpcomingUnlocks.items.Count > 0);

        var exp = player.Exp.Value;
        var level = ladder.GetLevelForExp(exp);
        // Required 100, a size of 50 and 130 experience leave 20. The clamp gives 0 to a player
        // who is past the end of the ladder.
        expToNextLevel.SetIntParam((int)(level.RequiredForNextLevel - (exp - level.Required).Clamp(0L, level.RequiredForNextLevel)));
        claimPreviousExpButton.Alive()?.SceneObject.SetActiveIfNeeded(player.HasClaimedPreviousBonusExp?.GetValue() == Available);
        if (displayingForLevel != level.Index)
        {
            displayingForLevel = level.Index;
            // What is still locked at level 0 is taken as the whole: 12 there and 5 at the present
            // level show as 7 of 12.
            var all = ladder.GetLevel(0).FutureSkinsLocked;
            ShowCount(skinsUnlockedText, all - level.FutureSkinsLocked, all);
        }
        if (!tracksUnlockedText.IsAlive()) return;
        var songs = TrackListSystem.PrimaryTrackList.Alive()?.Handles.Count ?? 0;
        // Songs that need no key count as won: 200 songs, 48 of them lockable and 10 of those
        // unlocked, show as 162 of 200.
        ShowCount(tracksUnlockedText, songs + (player.UnlockedTracks?.Count ?? 0) - UnlockableTracksTier.AllUnlockableTracks.Count, songs);
    }

    protected override void OnStart() => claimPreviousExpButton.Alive()?.Clicked.Add(ClaimPreviousExp);

    protected override void OnEnable()
    {
        if (PlayerSettingsData.Instance is not { } player) return;
        // The answer may be null. Then the state stays Unknown and is asked for again the next
        // time the tab is enabled.
        if (player.HasClaimedPreviousBonusExp is { } claimed && claimed.GetValue() == Unknown &&
            ItemSystem.HasUnclaimedExpFromPreviousBuild() is { } isAvailable) claimed.SetValue(isAvailable ? Available : NoneAvailable);
        UpdateInfo();
    }

    protected override void OnUpdate()
    {
        UpdateInfo();
        NoteVisit();
    }

    /// <summary>The tab is kept behind a closed panel, and while songs are played. News are seen only by who looks at it.</summary>
    private static void NoteVisit()
    {
        if (PlayerSettingsData.Instance is not { DisplayLevel: { } level, OpenedUnlockTabAtLevel: { } opened } || opened.GetValue() == level.GetValue() ||
            !GameStates.LevelSelect.IsActive() || ZuSelectionListMenu.Instance?.tabGroup?.OpenTab?.Config.name != ZuTabPanelGroup.TabNames.LevelUnlocks) return;
        opened.SetValue(level.GetValue());
    }

    /// <summary>
    /// The clamp matters while songs are missing: with no song list and 48 lockable tracks the
    /// count would be -48, and 0 of 0 is shown.
    /// </summary>
    private static void ShowCount(TranslatedText? text, int count, int all)
    {
        if (text.IsAlive()) (text.IntParam1, text.IntParam2) = (count.Clamp(0, all), all);
    }
}
