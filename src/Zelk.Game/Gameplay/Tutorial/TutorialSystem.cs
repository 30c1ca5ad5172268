/*
 * Loads in stages, driven by repeated calls of UpdateInitialising: the track list must be ready
 * first, then its first song is requested, and the loaded song names the charts to hold in the
 * scope group. IsInitialized turns true once the charts are settled or the tutorial proves to be
 * missing. It also hooks up TutorialMessages, which starts when all scenes are active.
 */
namespace Zelk.Gameplay;

/// <summary>
/// Keeps the tutorial's song and all its charts loaded, so that it can start at once. The game's start waits for them,
/// unless there is no tutorial to wait for.
/// </summary>
public sealed class TutorialSystem : GameSystemNoSetting
{
    private readonly AssetScopeGroup _trackDataScopeGroup = new();
    private AssetReferenceGetter<TrackInfo, TrackInfoAssetReference>? _trackInfoGetter;
    private MetadataHandle? _tutorialMetadata;
    private bool _tutorialDataLoaded;
    private bool _hasComplained;

    static TutorialSystem() => StaticState.OnReset(static () => Instance = null);

    public TutorialSystem() => Instance = this;

    public static TutorialSystem? Instance { get; private set; }

    public TrackInfoAssetReference? TutorialInfoAssetReference { get; private set; }

    public TrackInfo? TutorialTrackInfo => _trackInfoGetter?.Asset.Alive();

    /// <summary>
    /// A null result is not kept, so the handle is asked for again at the next read until there is
    /// one.
    /// </summary>
    public MetadataHandle? TutorialMetadata =>
        _tutorialMetadata ??= TrackLoadingSystem.Instance?.BorrowHandle(TutorialInfoAssetReference);

    public override bool IsInitialized => _tutorialDataLoaded;

    public override string WaitsFor => HasAppliedSettings ? "the tutorial's song and charts" : base.WaitsFor;

    public override void UpdateInitialising()
    {
        if (TrackListSystem.Instance is not { IsInitialized: true }) return;
        // The getter doubles as the mark that the song was requested, so later updates don't
        // request it again.
        if (_trackInfoGetter == null && TrackListSystem.TutorialTrackList.Alive() is { } list)
        {
            TutorialInfoAssetReference = list.tracks.GetFirstElementOrDefault();
            _trackInfoGetter = new(TutorialInfoAssetReference, OnTrackInfoLoaded);
        }
        // IsMissing is asked second, so a tutorial that has loaded gives no warning.
        _tutorialDataLoaded = AreChartsLoaded() || IsMissing();
    }

    protected override void Init_Internal() =>
        GameStateManager.OnAllScenesActivated += TutorialMessages.InitTutorials;

    /// <summary>
    /// The charts are known only from the loaded song, hence the callback.
    /// </summary>
    private void OnTrackInfoLoaded(TrackInfo trackInfo) =>
        _trackDataScopeGroup.ChangeReferences(trackInfo.difficulties);

    private bool AreChartsLoaded()
    {
        if (TutorialTrackInfo is not { } song) return false;
        // A chart that failed to load counts as settled, as does an entry without an asset;
        // otherwise one broken chart would hold up the start for good.
        foreach (var chart in song.difficulties ?? [])
            if (chart.HasAsset() && !chart.TryGetLoadedAsset(out _) && !chart.HasError()) return false;
        return true;
    }

    /// <summary>A game without its tutorial can be played all the same.</summary>
    private bool IsMissing()
    {
        var list = TrackListSystem.Settings?.tutorialTrackList;
        // The song's reference is judged only after the getter exists. Before that it is still
        // null because nobody has looked it up, and would pass for missing.
        var isMissing = !list.HasAsset() || list.HasError() ||
            (_trackInfoGetter != null && (!TutorialInfoAssetReference.HasAsset() || TutorialInfoAssetReference.HasError()));
        if (isMissing && !_hasComplained) Log.Warning("There is no tutorial song.");
        // Updates can come here many times, so the flag keeps the warning to one.
        _hasComplained |= isMissing;
        return isMissing;
    }
}
