/*
 * Loads the songs of the list and swaps them in when all are ready. UpdateHandles has to be called
 * again and again: it starts with BorrowAll, drops ready handles from _stillLoadingHandles, and
 * ends with ShowLoadedSongs; until then _metadataHandles keeps the old songs. A borrowed handle
 * sits in _loadingMetadataHandles or _metadataHandles, and is returned once for each place it has
 * there.
 */
namespace Zelk.Chart;

public partial class TrackList
{
    private static readonly TrackSorter DefaultOrder = new(default);

    /// <summary>
    /// Compared with tracks.Count to notice changes. A song put in place of another leaves the
    /// count equal, and needs RequiredMetadataRebuild.
    /// </summary>
    private int _wantedCount;
    private bool _isRebuilding;

    /// <summary>The texts, for they come first. Who looks at the list while it grows wants to see all of a song.</summary>
    private static MetadataType NeededToShow => PlayerFocus.IsOnSongs ? MetadataHandle.AlwaysRequired : MetadataType.TrackInfo;

    public void UpdateHandles()
    {
        if (tracks.Count == 0)
        {
            ShowNothing();
            return;
        }
        if (RequiredMetadataRebuild || _wantedCount != tracks.Count) BorrowAll();
        if (!_isRebuilding) return;

        // Backwards, so that RemoveAt only disturbs places already checked.
        for (var i = _stillLoadingHandles.Length - 1; i >= 0; i--)
            if (_stillLoadingHandles[i].IsMetadataReady(NeededToShow)) _stillLoadingHandles.RemoveAt(i);
        if (_stillLoadingHandles.Length == 0) ShowLoadedSongs();
    }

    private void ShowNothing()
    {
        _wantedCount = 0;
        _isRebuilding = false;
        _stillLoadingHandles.Clear();
        if (_metadataHandles.Count > 0) ChangeCount++;
        ReturnAll(_metadataHandles);
        ReturnAll(_loadingMetadataHandles);
        OnLoadedHandlesChanged?.Invoke(this);
    }

    private void BorrowAll()
    {
        RequiredMetadataRebuild = false;
        _isRebuilding = true;
        _wantedCount = tracks.Count;
        _stillLoadingHandles.Clear();

        // Borrow first, so that a song that stays is not let go in between.
        var previous = new List<MetadataHandle>(_loadingMetadataHandles);
        _loadingMetadataHandles.Clear();
        foreach (var reference in tracks)
        {
            // References that give no handle are skipped, so fewer songs than tracks may be shown.
            if (TrackLoadingSystem.Instance?.BorrowHandle(reference) is not { } handle) continue;
            handle.LoadIfNeeded();
            handle.parentList = this;
            _loadingMetadataHandles.Add(handle);
            if (!handle.IsMetadataReady(NeededToShow)) _stillLoadingHandles.Add(handle);
        }
        ReturnAll(previous);
    }

    private void ShowLoadedSongs()
    {
        _isRebuilding = false;
        ChangeCount++;
        ReturnAll(_metadataHandles);
        // Stable, so songs that compare as equal keep the order of tracks.
        _loadingMetadataHandles.StableSort(DefaultOrder.Compare);
        foreach (var handle in _loadingMetadataHandles)
        {
            handle.IndexInList = _metadataHandles.Count;
            _metadataHandles.Add(handle);
        }
        // Cleared without returning the handles, for they are now held by _metadataHandles.
        _loadingMetadataHandles.Clear();
        OnLoadedHandlesChanged?.Invoke(this);
    }

    private static void ReturnAll(List<MetadataHandle> handles)
    {
        foreach (var handle in handles) TrackLoadingSystem.Instance?.ReturnHandle(handle);
        handles.Clear();
    }
}
