/*
 * Builds the track list and keeps the cursor in a sensible place. CreateListIfNeeded asks
 * NeedsRebuild whether settings, admitted songs, read metadata or search text differ from the last
 * time; if so, RebuildList fills the items through Search or Filter, restores the target and swaps
 * the borrowed handles. Setting _allTracksHash to null forces a rebuild from elsewhere.
 * _lastPlayedSelection sees to it that the song last played is selected once and does not override
 * a jump made by ScrollToTrack.
 */
namespace Zelk.UI;

/// <summary>Which songs the list holds. It is made anew only when filters, lists or the search change.</summary>
public sealed partial class ZuSelectionListMenu
{
    private const float SecondsBetweenLooks = 0.5f;

    private readonly List<MetadataHandle> _sortedTrackList = [];
    [NotStored] private TrackSorter? _trackListSorter;
    /// <summary>
    /// Null means that the next check has to rebuild, whatever else is unchanged.
    /// </summary>
    [NotStored] private int? _allTracksHash;
    [NotStored] private string _lastUsedSearchText = "";
    /// <summary>
    /// How many admitted songs had no metadata at the last rebuild. At 0 the regular look is
    /// skipped.
    /// </summary>
    [NotStored] private int _unreadSongs;
    [NotStored] private float _lastLookedAt;
    /// <summary>
    /// A locked song that Filter lists even where the settings hide locked ones.
    /// </summary>
    [NotStored] private MetadataHandle? _forceDisplayLockedTrack;
    [NotStored] private (int Filtered, int Total, bool IsDefault)? _currentFilterCounts;
    [NotStored] private LastPlayedSelection _lastPlayedSelection;

    private enum LastPlayedSelection
    {
        NotTried,
        Done,
        NotFound,

        /// <summary>The list was sent to another song.</summary>
        Overruled,
    }

    /// <summary>Comes first among the suggestions.</summary>
    [field: NotStored] public SelectionTrackWithDiffituly? NextTrackToDisplay { get; set; }

    private MetadataHandle? ForceDisplayLockedTrack
    {
        set
        {
            // The song is not part of the settings, so only the lost hash makes the list notice
            // it.
            if (Utils.SetIfDifferent(ref _forceDisplayLockedTrack, value)) _allTracksHash = null;
        }
    }

    public static (MetadataHandle? Track, int Index) FindTrack(SelectionList? list, MetadataHandle? track)
    {
        // A null track is never found, since items without metadata do not match. Without a list
        // the index is -1, too.
        var index = list?.items.FindIndex(item => item is ITrackItem { Metadata: { } song } && song == track) ?? -1;
        return index < 0 ? (null, -1) : (track, index);
    }

    /// <summary>
    /// An item that is not itself a MetadataHandle becomes null and is ignored.
    /// </summary>
    public void ScrollToItem(ISelectionListItem? item) => ScrollToTrack(item as MetadataHandle);

    /// <summary>Shows the song, whatever was filtered out.</summary>
    public void ScrollToTrack(MetadataHandle? track)
    {
        if (track == null) return;
        if (!GameStates.LevelSelect.IsActive()) RefreshList();
        var index = FindTrack(_trackSelectionList, track).Index;
        if (index < 0)
        {
            // The song may be hidden by the search, a filter or its lock, so all three are lifted
            // before the second look. If it is still missing, the list stays where it is, but the
            // filters remain reset.
            ShowEverything();
            ForceDisplayLockedTrack = track;
            CreateListIfNeeded();
            index = FindTrack(_trackSelectionList, track).Index;
            if (index < 0) return;
        }
        _trackSelectionList.targetPosition = index;
        // Set before LevelSelect becomes active, because from then on
        // SelectLastPlayedTrackIfNeeded could move the list away from this song.
        _lastPlayedSelection = LastPlayedSelection.Overruled;
        if (GameStates.LevelSelect.IsActive()) return;
        // Out of sight the list jumps; when LevelSelect was already active, only the target is
        // set.
        _trackSelectionList.currentPosition = index;
        GameStates.LevelSelect.BecomeActive();
    }

    /// <returns>Whether there is such a song.</returns>
    private bool ShowTrackWithId(int id)
    {
        foreach (var track in TrackListSystem.AllTracks)
        {
            if (track.TrackInfoMetadata?.trackId != id) continue;
            ScrollToTrack(track);
            return true;
        }
        return false;
    }

    /// <summary>The song is about to go: another one is selected.</summary>
    public void WillDeleteTrack(MetadataHandle track)
    {
        var index = FindTrack(_trackSelectionList, track).Index;
        // The one before it is taken: index 5 goes to 4, index 1 to 0.
        if (index >= 0) _trackSelectionList.SnapToIndex(index < 2 ? 0 : index - 1);
    }

    public void UpdateFilterText(int filteredCount, int totalCount, bool isDefaults)
    {
        // Spares composing the text and setting it again when the numbers are the same.
        if (_currentFilterCounts == (filteredCount, totalCount, isDefaults)) return;
        _currentFilterCounts = (filteredCount, totalCount, isDefaults);
        tabGroup.Alive()?.SetStringToAppend(ZuTabPanelGroup.TabNames.TrackFilter, $" ({filteredCount} / {totalCount})");
    }

    /// <summary>Plays, favourites and edits since then count. While the player looks at the list, nothing leaves its place.</summary>
    private void RefreshList()
    {
        // Plays and edits need not change the settings or the hash, so the list is made to sort
        // again.
        _allTracksHash = null;
        CreateListIfNeeded();
    }

    protected override void CreateListIfNeeded()
    {
        UnlockListsUtility.UpdateListsIfNeeded();
        var settings = TrackSorterSettings.CurrentValues;
        // Without a rebuild this is still tried, as LevelSelect may have become active since.
        if (!NeedsRebuild(settings)) SelectLastPlayedTrackIfNeeded();
        else RebuildList(settings);
    }

    private bool NeedsRebuild(TrackSorterSettings settings)
    {
        // On the first call the sorter already has these settings, so it is the null hash that
        // brings about the first rebuild.
        _trackListSorter ??= new TrackSorter(settings);
        var needsRebuild = false;
        var known = _trackListSorter.Settings;
        if (known != settings)
        {
            var dependsOnDifficulty = settings.SortMethod >= TrackListSortingType.DifficultyRating;
            // With the earlier sort methods, a change of nothing but the selected difficulty
            // leaves the list as it is.
            needsRebuild = dependsOnDifficulty || known with { SelectedDifficulty = settings.SelectedDifficulty } != settings;
            // The sorter must have the new settings before Filter, which sorts and compares with
            // it.
            _trackListSorter.Settings = settings;
        }
        needsRebuild |= Utils.UpdateValue(ref _allTracksHash, AdmittedTracks(settings).GetTracksHash());
        // The single | evaluates each side, so the look for read songs keeps its rhythm even when
        // a rebuild is already due.
        return needsRebuild | HaveSongsBeenRead(settings) | SearchString != _lastUsedSearchText;
    }

    /// <summary>Until a song is read nobody knows whether it passes the filters, nor where it belongs.</summary>
    private bool HaveSongsBeenRead(TrackSorterSettings settings)
    {
        if (_unreadSongs == 0 || Clock.UnscaledTime - _lastLookedAt < SecondsBetweenLooks) return false;
        _lastLookedAt = Clock.UnscaledTime;
        // The stored count is renewed only by RebuildList, so a difference holds until the list
        // has been rebuilt.
        return CountUnreadSongs(settings) != _unreadSongs;
    }

    private static int CountUnreadSongs(TrackSorterSettings settings)
    {
        var count = 0;
        foreach (var track in AdmittedTracks(settings))
            if (!track.IsMetadataReady(MetadataHandle.AlwaysRequired)) count++;
        return count;
    }

    private static TrackListSystem.AllTracksEnumerator AdmittedTracks(TrackSorterSettings settings) => new(TrackListSystem.Instance, settings);

    private void RebuildList(TrackSorterSettings settings)
    {
        // Handles borrowed for the old items are gathered before the items are cleared, or they
        // could not be returned.
        using var before = ListPool<MetadataHandle>.GetBorrowBlock();
        var items = _trackSelectionList.items;
        foreach (var item in items)
            if (item is MetadataHandle song) before.List.Add(song);
        var target = _trackSelectionList.TargetItem;
        // Compared before the next statement overwrites the last used text.
        var isNewSearch = SearchString != _lastUsedSearchText;
        (_lastUsedSearchText, _unreadSongs) = (SearchString, CountUnreadSongs(settings));
        items.Clear();

        var count = _lastUsedSearchText != "" ? Search(settings, _lastUsedSearchText) : Filter(settings, (target as ITrackItem)?.Metadata);
        // Keeps the list from being empty, so there is something to stand on.
        if (items.Count == 0) items.Add(NoTrackFoundItem.Instance);
        if (_lastUsedSearchText == "" && settings.EnableCustoms) items.Add(CreateNewCustomItem.Instance);
        // The same item stays under the cursor although its index may have changed. After a new
        // search the position set by Search or Filter holds instead.
        if (!isNewSearch && target != null && items.IndexOf(target) is >= 0 and var same)
            _trackSelectionList.currentPosition = _trackSelectionList.targetPosition = same;
        // Borrowed before the old ones are returned, so a song in both lists is held throughout.
        foreach (var item in items)
            if (item is MetadataHandle song) TrackLoadingSystem.Instance?.BorrowHandle(song);
        foreach (var song in before.List) TrackLoadingSystem.Instance?.ReturnHandle(song);
        UpdateFilterText(count, AdmittedTracks(TrackSorterSettings.DefaultValues).GetTrackCount(), TrackSorterSettings.CurrentValuesAreDefault);
        SelectLastPlayedTrackIfNeeded();
    }

    /// <summary>The songs that the player wants to see, sorted, and at most one that is still locked.</summary>
    private int Filter(TrackSorterSettings settings, MetadataHandle? previousTarget)
    {
        _sortedTrackList.Clear();
        // A song not found earlier may pass the filters now, so the attempt at the end of the
        // rebuild is allowed again.
        if (_lastPlayedSelection == LastPlayedSelection.NotFound) _lastPlayedSelection = LastPlayedSelection.NotTried;
        MetadataHandle? locked = null;
        foreach (var track in AdmittedTracks(settings))
        {
            var isLocked = !track.IsUnlocked;
            // The forced song wins in either order: here it replaces one found earlier, and the
            // ??= below does not replace it.
            if (isLocked && settings.LockedTracks < TrackSorterSettings.ShowLockedTracks_Yes && track == _forceDisplayLockedTrack) locked = track;
            if (!settings.AllowTrack(track)) continue;
            if (isLocked && settings.LockedTracks == TrackSorterSettings.ShowLockedTracks_NextOnly) locked ??= track;
            else _sortedTrackList.Insert(FindPlace(track), track);
        }
        // Counted before the locked song is added, so the number shown leaves it out.
        var count = _sortedTrackList.Count;
        if (locked != null) _sortedTrackList.Add(locked);
        _trackSelectionList.items.AddRange(_sortedTrackList);
        // If the old target is gone, the cursor goes to the first song that sorts at or after it.
        // Where all sort before it, FindIndex gives -1 and the list starts at 0.
        var index = previousTarget == null ? 0 : _sortedTrackList.FindIndex(track => _trackListSorter!.Compare(track, previousTarget) >= 0);
        _trackSelectionList.currentPosition = _trackSelectionList.targetPosition = Math.Max(index, 0);
        return count;
    }

    private int FindPlace(MetadataHandle track)
    {
        // For a song without an equal, BinarySearch returns the complement of its place: -3 means
        // insert at 2. This works only because the list is kept sorted from the first insertion.
        var place = _sortedTrackList.BinarySearch(track, _trackListSorter);
        return place < 0 ? ~place : place;
    }

    private void ShowEverything()
    {
        SearchString = "";
        if (PlayerSettingsData.Instance is not { } settings) return;
        settings.FilterMinimumDifficulty?.ResetData();
        settings.FilterMaximumDifficulty?.ResetData();
        settings.ShowOnlyFavouritesArcade?.ResetData();
        settings.FilterCustomTracks?.ResetData();
    }

    private void SelectLastPlayedTrackIfNeeded()
    {
        // Outside LevelSelect the attempt is put off, not used up.
        if (_lastPlayedSelection != LastPlayedSelection.NotTried || !GameStates.LevelSelect.IsActive()) return;
        var track = PlayerSettingsData.Instance?.LastPlayedTrackHandle;
        // After the tutorial the player goes on with a song.
        if ((GameStates.LevelComplete.IsChosenSibling() || NextTrackToDisplay != null) && track?.TrackInfoMetadata?.trackType == TrackType.Tutorial)
            track = NextTrackToDisplay?.Handle ?? (Suggestions.items.GetFirstElementOrDefault() as ITrackItem)?.Metadata;
        // One that only arrives with its pack is not waited for: the player is elsewhere in the list by then.
        _lastPlayedSelection = _trackSelectionList.SelectItem(track) || track == null ? LastPlayedSelection.Done : LastPlayedSelection.NotFound;
    }
}
