/*
 * Runs the screen where locked songs are opened, and the way into and out of it. OnGameStateChange
 * decides whether the menu should be open, notes the song to start from, and later hands a newly
 * opened song to the song list once level select is active. OnUpdate moves the running unlock
 * sequences on, fires their timed events and refreshes the key display. RecoverInputSelection
 * tries to select the waiting song until its view exists. OnStartupInitialise must run first,
 * since it sets Instance and subscribes to the state changes.
 */
namespace Unlocks;

/// <summary>The screen on which keys are spent. The song that the player looks at is heard.</summary>
public sealed partial class ZuTrackUnlockListMenu : ZuSelectionListMenuBase, IStartupInitialiseHandler
{
    public RectTransform? keysContainer;
    public TranslatedText? keyCount;
    public CustomScrollRect? scrollRect;
    public ZuSelectionListDisplay? tiersDisplay;
    public UnlockSequenceEvents[] unlockEvents = [];

    private readonly SelectionList _activeList = new();
    private readonly AssetScopeGroup _allUnlockableTexturesScope = new();
    private readonly List<Texture2DAssetReference> _allUnlockableTextures = [];
    [NotStored] private SelectionList? selectedTrackOverrideList;
    [NotStored] private MetadataHandle? _trackToSelectWhenPossible, _newSong;
    [NotStored] private int? _rootStateWas;

    static ZuTrackUnlockListMenu() => StaticState.OnReset(static () => Instance = null);

    /// <summary>What happens so many seconds after a key was turned.</summary>
    public struct UnlockSequenceEvents
    {
        public float time;
        public Action? actions;
    }

    public static ZuTrackUnlockListMenu? Instance { get => field.Alive(); private set; }

    public static bool ShouldShowMenu => GameStates.WorldMenu.IsActive() && GameStates.TrackUnlocksMenu.ShouldBeActive();

    public override SelectionList ActiveList => _activeList;

    /// <summary>A song that waits to be shown is where the player begins.</summary>
    public override SceneObject? DefaultSelectedObject => _trackToSelectWhenPossible != null ? null : base.DefaultSelectedObject;

    /// <summary>Leads to an open song in the list of all songs.</summary>
    public static void GoToSong(MetadataHandle? song)
    {
        // A song already attempted, or none, clears the waiting one, so returning to level select
        // triggers no unlock for it.
        if (Instance is { } menu) menu._newSong = song is { Stats.HasAttemptedAnyDifficulty: false } ? song : null;
        ZuSelectionListMenu.Instance?.ScrollToItem(song);
    }

    public static void PlayOpenSound() => SoundEffectAssets.Instance?.GetSoundEffect("Unlock").Play();

    public void OnStartupInitialise()
    {
        Instance = this;
        GameState.OnAnyStateChanged += OnGameStateChange;
    }

    public override void OpenMenu(bool immediate)
    {
        CreateListIfNeeded();
        base.OpenMenu(immediate);
        if (_allUnlockableTextures.Count == 0)
            foreach (var tier in UnlockableTracksTier.TrackTiers)
                foreach (var item in tier.itemList.items)
                    if (item is MetadataHandle { albumArtRef: { AssetName: not "" } art }) _allUnlockableTextures.Add(art);
        _allUnlockableTexturesScope.ChangeReferences(_allUnlockableTextures);
    }

    public override void CloseMenu(bool immediate)
    {
        base.CloseMenu(immediate);
        _currentSelectedTrack = null;
    }

    protected override void CreateListIfNeeded()
    {
        // Fetched before the early return below, because ShowSelected relies on it being there.
        selectedTrackOverrideList ??= ZuSelectionListOverride.GetOrCreateList("TrackUnlockSelected")!;
        var tiers = UnlockableTracksTier.TrackTiers;
        // Equal counts pass for an unchanged list, so the copying and the first choice of song
        // happen only when the number of tiers differs.
        if (_activeList.items.Count == tiers.Count) return;
        _activeList.items.Clear();
        _activeList.items.AddRange(tiers);
        ShowSelected(UnlockableTracksTier.GetFirstLockedTrackOrLastUnlockable());
    }

    protected override void RecoverInputSelection()
    {
        // Comes first: while a song waits, DefaultSelectedObject is null and offers the base class
        // nothing to fall back on.
        ScrollToWaitingTrack();
        base.RecoverInputSelection();
    }

    protected override void OnUpdate()
    {
        UpdateSequences();
        base.OnUpdate();
        keyCount.SetIntParam(UnlockProgressionConfig.KeyCount);
        // A sequence may still run when no song is locked any more, so either reason keeps the
        // keys in view.
        keysContainer.Alive()?.SceneObject.SetActiveIfNeeded(
            UnlockableTrackItemHandler.ActiveUnlockSequences.Count > 0 || UnlockableTracksTier.LockedTrackCount != 0);
        UpdatePreview();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _allUnlockableTexturesScope.ChangeReferences();
        ReleasePreview();
        selectedTrackOverrideList?.items.Clear();
        // Their keys were spent when they began.
        UnlockableTrackItemHandler.ActiveUnlockSequences.Clear();
    }

    protected override void OnDestroy() => GameState.OnAnyStateChanged -= OnGameStateChange;

    private void OnGameStateChange(GameState state)
    {
        var root = GameStates.Root?.ActiveChildIndex;
        var instantly = root != _rootStateWas;
        _rootStateWas = root;
        // Must precede SetShouldBeOpen: ShouldBeOpen still tells the old state here, so the song
        // is taken just at the moment of opening.
        if (ShouldShowMenu && !ShouldBeOpen)
            _trackToSelectWhenPossible = (ZuSelectionListMenu.Instance?.ActiveList.TargetItem as ITrackItem)?.Metadata;
        SetShouldBeOpen(ShouldShowMenu, instantly);
        if (ShouldShowMenu || _newSong is not { } song || !GameStates.LevelSelect.IsActive()) return;
        // Cleared before the call, so a further state change cannot trigger the same unlock twice.
        _newSong = null;
        ZuSelectionListMenu.Instance?.TriggerUnlockOnTrack(song);
    }

    private void UpdateSequences()
    {
        var running = UnlockableTrackItemHandler.ActiveUnlockSequences;
        // Backwards, so that RemoveAt shifts just the entries already visited.
        for (var i = running.Count - 1; i >= 0; i--)
        {
            var sequence = running[i];
            var before = sequence.timeSince;
            sequence.timeSince += Clock.UnscaledDelta;
            if (before == 0f) _newSong = TrackListSystem.PrimaryTrackList.Alive()?.GetTrackById(sequence.trackId);
            // The start of the step counts and its end does not: with a step from 0.48 to 0.52 an
            // event at 0.5 fires now, one at 0.52 waits for the next step, and neither fires
            // twice.
            foreach (var due in unlockEvents)
                if (before <= due.time && due.time < sequence.timeSince) due.actions?.Invoke();
            if (sequence.isFinished) running.RemoveAt(i);
        }
    }

    /// <summary>Its tier may have no view yet: then it goes on waiting.</summary>
    private void ScrollToWaitingTrack()
    {
        if (_trackToSelectWhenPossible == null) return;
        // A song outside the tiers would go on waiting for a view, so another takes its place.
        if (UnlockableTracksTier.GetTierForTrack(_trackToSelectWhenPossible) == null)
            _trackToSelectWhenPossible = UnlockableTracksTier.GetFirstLockedTrackOrLastUnlockable();
        if (_trackToSelectWhenPossible is not { } track || UnlockableTracksTier.GetTierForTrack(track) is not { } tier) return;
        // Centres the tier before looking for its view; without one the method returns below with
        // the song still waiting, and the next call tries again.
        scrollRect!.content!.AnchoredPosition = scrollRect.CalculateTargetPositionForCenteringRect(tiersDisplay!.GetItemRect(tier.tierIndex));
        var view = tiersDisplay.GetActiveItemDisplay(new ItemWithContext(tier));
        var songs = view?.SceneObject.Get<UnlockableTracksTierDisplayHandler>()?.tracksDisplay;
        if (songs?.GetActiveItemDisplay(new ItemWithContext(track))?.SceneObject.FindInDescendants<ZuNavigable>() is not { } navigable) return;
        navigable.BecomeSelectedImmediate();
        scrollRect.TargetContentRect = null;
        _trackToSelectWhenPossible = null;
    }

    private void ShowSelected(MetadataHandle? track)
    {
        var items = selectedTrackOverrideList!.items;
        // The same song leaves the list untouched; null empties it.
        if (items.Count == 1 && items[0] == track) return;
        items.Clear();
        if (track != null) items.Add(track);
    }
}
