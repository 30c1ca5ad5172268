namespace Zelk.UI;

/// <summary>Shows a song in a list, as long as the song is locked, or shared by several players, as the template wants it.</summary>
public sealed class ZuSelectionListItemDisplay_Track : ZuSelectionListItemDisplay
{
    public LockedCondition lockedCondition;
    public MultiplayerCondition multiplayerCondition;
    public BuildCondition buildCondition;

    public enum LockedCondition
    {
        Any = 0,
        UnlockedOnly = 1,
        LockedOnly = 2,
        UnseenUnlock = 3,
    }

    public enum MultiplayerCondition
    {
        Any = 0,
        SinglePlayerOnly = 1,
        MultiPlayerOnly = 2,
    }

    public override bool TemplateValidForItem(ItemWithContext item)
    {
        if (!buildCondition.MeetsCondition || item.item is not ITrackItem { Metadata: var song }) return false;
        if (song == null && item.item is not EndlessModeSelectionItem) return false;
        return IsLockAccepted(song) && multiplayerCondition switch
        {
            MultiplayerCondition.SinglePlayerOnly => !item.IsMultiplayerTrack(),
            MultiplayerCondition.MultiPlayerOnly => item.IsMultiplayerTrack(),
            _ => true,
        };
    }

    public override void Setup()
    {
    }

    /// <summary>Starts the song on the difficulty that is shown.</summary>
    public void PlayOnCurrentDifficulty()
    {
        if (Item.item is not ITrackItem track ||
            track.GetSetupForDifficulty(Item.GetTrackDifficulty(returnClosest: true)) is not { } setup) return;
        setup.LaunchedFromUpNext = Item.item is SelectionTrackWithDiffituly { isUpNextSuggestion: true };
        LoadIntoPlayingGameState.LoadTrack(setup, fromUserRequest: true);
    }

    /// <summary>The first click brings the list to the song, the next one plays it.</summary>
    public void SelectOrPlay()
    {
        if (ParentList?.TargetItem == Item.item) PlayOnCurrentDifficulty();
        else SelectItem();
    }

    private bool IsLockAccepted(MetadataHandle? song)
    {
        switch (lockedCondition)
        {
            case LockedCondition.Any: return true;
            case LockedCondition.UnseenUnlock: return song.IsUnseenUnlock();
            default:
                // A song opens only when the player has seen it open. Those of packs may have the same number, and are always open.
                var isLocked = song.ShouldDisplayAsLocked() || (song is { IsFromPack: false, TrackInfoMetadata: { } texts } &&
                    UnlockableTrackItemHandler.GetActiveSequenceForTrackId(texts.trackId) != null);
                return isLocked == (lockedCondition == LockedCondition.LockedOnly);
        }
    }
}
