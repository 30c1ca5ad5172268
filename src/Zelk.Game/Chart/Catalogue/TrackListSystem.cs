namespace Zelk.Chart;

/// <summary>
/// Keeps the lists of songs that the game offers: the main one, those that no menu shows, the tutorials, the player's own,
/// and packs as they load. The systems behind it wait for the main list.
/// </summary>
public sealed partial class TrackListSystem : GameSystemSingleton<TrackListSystem, TrackListSystemSettings>
{
    // In order of registration.
    private readonly List<TrackList> _trackLists = [];
    private int _packCount;
    private AssetReferenceGetter<TrackList, TrackListAssetReference>? _primaryTrackListGetter;
    private AssetReferenceGetter<TrackList, TrackListAssetReference>? _utilityTrackListGetter;
    private AssetReferenceGetter<TrackList, TrackListAssetReference>? _tutorialTrackListGetter;

    public static TrackList? PrimaryTrackList => Instance?._primaryTrackListGetter?.Asset;

    public static TrackList? UtilityTrackList => Instance?._utilityTrackListGetter?.Asset;

    public static TrackList? TutorialTrackList => Instance?._tutorialTrackListGetter?.Asset;

    public static MetadataHandle? TutorialTrack => (TutorialTrackList?.Handles).GetFirstElementOrDefault();

    /// <summary>The player's own songs.</summary>
    public TrackList? CustomTrackList { get; private set; }

    public override bool IsInitialized =>
        CustomSongs.AreOpened && BuildSettingsAsset.Instance.Alive() is { } build && PrimaryTrackList.Alive() is { } songs &&
        (!build.waitForTrackMetaDataBeforeGameStart || songs.AreFilteredHandlesLoaded());

    public override bool BlockSubsequentSystemsFromInitialising => !IsInitialized;

    public override string WaitsFor => HasAppliedSettings ? "the main list of songs and what is in it" : base.WaitsFor;

    /// <summary>Lists register themselves when they load.</summary>
    public void AddTrackList(TrackList trackList) => _trackLists.AddUnique(trackList);

    public void RemoveTrackList(TrackList trackList) => _trackLists.Remove(trackList);

    public override void UpdateInitialising() => UpdateLists();

    public override void UpdateInitialised()
    {
        UpdatePacks();
        UpdateEmptyTrackAssets();
        UpdateLists();
    }

    protected override void InitSettings_Internal()
    {
        if (ContentStore.Find(Settings?.primaryTrackList?.Guid ?? "") == null)
            ContentStore.Report("There is no main list of songs. The game cannot start without it.");
        _primaryTrackListGetter = new(Settings?.primaryTrackList);
        _utilityTrackListGetter = new(Settings?.utilityTrackList);
        _tutorialTrackListGetter = new(Settings?.tutorialTrackList);
        CustomTrackList = DataAsset.Create<TrackList>(nameof(CustomTrackList));
        AddTrackList(CustomTrackList);
        CustomSongs.OpenAll();
    }

    protected override void Shutdown_Internal()
    {
        _primaryTrackListGetter?.SetAssetReference(null);
        _utilityTrackListGetter?.SetAssetReference(null);
        _tutorialTrackListGetter?.SetAssetReference(null);
        foreach (var list in _trackLists) list.ClearOnShutdown();
        _trackLists.Clear();
        _emptyTrackInfoScope.ChangeReference(null);
    }

    /// <summary>The songs of a pack stay in their list for as long as the game runs.</summary>
    private void UpdatePacks()
    {
        for (var packs = AssetBundleSystem.LoadedPacks; _packCount < packs.Count; _packCount++)
            packs[_packCount].ListScope.ChangeReference(packs[_packCount].Config!.trackListAssetReference);
    }

    private void UpdateLists()
    {
        CustomSongs.UpdateOpening();
        for (var i = 0; i < _trackLists.Count; i++) _trackLists[i].Update();
    }
}
