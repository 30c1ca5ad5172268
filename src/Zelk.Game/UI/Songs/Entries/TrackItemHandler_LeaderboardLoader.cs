/*
 * Borrows a handle for the shown track and difficulty, starts loading, and waits in OnUpdate until
 * the data has a leaderboard key. The displays are then filled once, or hidden when there is
 * nothing to show. Every borrowed handle goes back through GiveBack, on a change or on disabling.
 */
namespace Zelk.UI;

/// <summary>Loads the track that is shown, because only its notes tell which leaderboard is its own.</summary>
public sealed class TrackItemHandler_LeaderboardLoader : ZuSelectionListItemHandler_TrackDifficultyBase
{
    public LeaderboardsDisplay[] leaderboardDisplays = [];

    [NotStored] private PlayableTrackDataHandle? _trackDataHandle;
    [NotStored] private bool _hasLoadedLeaderboard;

    protected override void OnTrackOrDifficultyChanged(MetadataHandle? track, TrackData.DifficultyType difficultyType)
    {
        var setup = (ParentDisplayItem.item as ITrackItem)?.GetSetupForDifficulty(ParentDisplayItem.GetTrackDifficulty(returnClosest: true));
        // The same setup keeps its handle, so a repeated notice neither loads again nor refills
        // the displays.
        if (_trackDataHandle != null && setup != null && PlayableTrackDataSetup.SetupsMatch(_trackDataHandle.Setup, setup)) return;
        // The old handle must go back before the field is overwritten, or nothing could return it
        // any more.
        GiveBack();
        if (setup == null || TrackLoadingSystem.Instance is not { } loading) return;
        _hasLoadedLeaderboard = false;
        _trackDataHandle = loading.BorrowHandle(setup);
        _trackDataHandle.LoadIfNeeded();
    }

    protected override void OnUpdate()
    {
        // Asked in each update until the key is there, then the flag ends it.
        if (!_hasLoadedLeaderboard && _trackDataHandle?.Data is { } data && data.GetLeaderboardKey().IsNotNullOrEmpty())
        {
            foreach (var display in leaderboardDisplays)
            {
                display.Alive()?.DisplayLeaderboard(data);
                display.Alive()?.RefreshIfNeeded(force: false);
            }
            _hasLoadedLeaderboard = true;
        }
        // A chart with few notes has no leaderboard, and what can't be loaded has none either.
        var hasNone = _trackDataHandle == null || (!_hasLoadedLeaderboard && (_trackDataHandle.Data != null || _trackDataHandle.HasAnyCriticalIssue()));
        if (!hasNone) return;
        foreach (var display in leaderboardDisplays) display.Alive()?.HideLeaderboard();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        GiveBack();
    }

    private void GiveBack()
    {
        TrackLoadingSystem.Instance?.ReturnHandle(_trackDataHandle);
        // Keeps the handle from being returned twice and lets OnUpdate hide the displays.
        _trackDataHandle = null;
    }
}
