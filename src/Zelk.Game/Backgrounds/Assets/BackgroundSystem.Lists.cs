/*
 * Collects the lists of backgrounds and fills the lookups of this class from them.
 * InitSettings_Internal queues a handle for each list in the settings, and TakePack does so for
 * each content pack. CheckIfBackgroundListsAreLoaded moves loaded lists out of the queue, and once
 * the queue is empty, Index enters the new ones into the dictionaries and the pickable lists. A
 * pack that brings a list makes the system uninitialized again until that list is in.
 */
namespace Zelk.Backgrounds;

/// <summary>Lists arrive while the game starts, and later with every content pack.</summary>
public partial class BackgroundSystem
{
    /// <summary>
    /// The second holds lists that are already in the first but not yet indexed.
    /// </summary>
    private readonly List<IBackgroundList> _backgroundLists = [], _freshlyLoadedBackgrounds = [];
    private readonly List<PermanentHandle<BackgroundList>> _loadingBackgroundListHandles = [];
    private readonly List<AssetReference> _pickableBackgrounds = [], _pickableGroundSettings = [];
    /// <summary>
    /// True while no handle is waiting; TakePack and the check below keep it in step with the
    /// queue.
    /// </summary>
    private bool _backgroundListAreLoaded;
    /// <summary>
    /// How many packs have been taken, and so the index of the next one. This relies on new packs
    /// being added at the end.
    /// </summary>
    private int _packCount;

    public override bool IsInitialized => _backgroundListAreLoaded && base.IsInitialized;

    public override string WaitsFor => HasAppliedSettings ? "its lists of backgrounds" : base.WaitsFor;

    public IReadOnlyList<IBackgroundList> BackgroundLists => _backgroundLists;

    public IReadOnlyList<AssetReference> PickableBackgrounds => _pickableBackgrounds;

    public IReadOnlyList<AssetReference> AvailableGroundSettings => _pickableGroundSettings;

    public override void UpdateInitialising() => CheckIfBackgroundListsAreLoaded();

    public override void UpdateInitialised()
    {
        for (var packs = AssetBundleSystem.LoadedPacks; _packCount < packs.Count; _packCount++)
            TakePack(packs[_packCount].Config!);
        if (_backgroundListAreLoaded) return;
        // A list that is broken costs its pack the colours, and no other.
        _loadingBackgroundListHandles.RemoveAll(static list => list.HasError);
        CheckIfBackgroundListsAreLoaded();
    }

    public void AddFallbacks(IReadOnlyList<BackgroundFallback>? backgrounds, IReadOnlyList<ColoringPair>? colorings)
    {
        // An invalid id is skipped because its GUID may be null, which a dictionary refuses as a
        // key.
        foreach (var pair in backgrounds ?? [])
            if (pair.background.IsValid) _backgroundFallbacks.TryAdd(pair.background.backgroundId!, pair.fallback);
        foreach (var pair in colorings ?? [])
            if (pair.coloring.IsValid) _coloringFallbacks.TryAdd(pair.coloring.id!, pair.fallback);
    }

    /// <summary>Once the lists of the game are known: what was registered first stays.</summary>
    private void TakePack(DLCConfig pack)
    {
        AddFallbacks(pack.backgroundFallbacks, pack.coloringFallbacks);
        // The fallbacks above are registered even for a pack that has no list.
        if (pack.backgroundList is not { } list || !list.HasAsset()) return;
        // Cleared here so that the rest of the same update goes on to check the new handle.
        _backgroundListAreLoaded = false;
        _loadingBackgroundListHandles.Add(list.GetTypedHandle());
    }

    protected override void InitSettings_Internal()
    {
        if (Settings is not { } settings) return;
        foreach (var reference in settings.backgroundListReferences)
            if (reference.HasAsset()) _loadingBackgroundListHandles.Add(reference.GetTypedHandle());
        // This list needs no handle. Taken before the handles are checked, it stands ahead of the
        // lists queued above and wins where GUIDs clash.
        if (UtilityBackgrounds is { } utility) TakeList(utility);
        CheckIfBackgroundListsAreLoaded();
    }

    private void TakeList(IBackgroundList list)
    {
        _backgroundLists.Add(list);
        _freshlyLoadedBackgrounds.Add(list);
    }

    private void CheckIfBackgroundListsAreLoaded()
    {
        // Runs backwards because RemoveAt shifts what follows. Lists found loaded in the same pass
        // are therefore taken last queued first, which also sets their order in _backgroundLists.
        for (var i = _loadingBackgroundListHandles.Count - 1; i >= 0; i--)
        {
            if (!_loadingBackgroundListHandles[i].IsLoaded) continue;
            TakeList(_loadingBackgroundListHandles[i].Asset!);
            _loadingBackgroundListHandles.RemoveAt(i);
        }
        _backgroundListAreLoaded = _loadingBackgroundListHandles.Count == 0;
        // Indexing waits for the whole queue, so one slow list holds back the lookups of those
        // loaded before it.
        if (!_backgroundListAreLoaded) return;
        // A list may have been destroyed between being taken and being indexed.
        foreach (var list in _freshlyLoadedBackgrounds)
            if (list is not EngineObject { IsDestroyed: true }) Index(list);
        _freshlyLoadedBackgrounds.Clear();
    }

    private void Index(IBackgroundList list)
    {
        // Alternates go first, so that the light and dark references of the map are entered before
        // the colourings below create plain ones for the same GUIDs. TryAdd would then drop those
        // of the map.
        RegisterAlternates(list.GetColoringsAlternatesMap().Alive());
        foreach (var background in list.GetBackgrounds()) _backgrounds.TryAdd(background.Guid, background);
        foreach (var id in list.GetColorings() ?? []) GetOrAddGroundSettings(id);

        using var colorings = ListPool<FacetedGroundSettingsId>.GetBorrowBlock();
        list.GetPickableColorings(colorings.List);
        // The ids are wrapped in references, since the pickable list holds references. A colouring
        // offered by several lists is entered once.
        foreach (var id in colorings.List)
            _pickableGroundSettings.AddUniqueAssetReference(new AssetReference { Guid = id.id ?? "" });

        using var backgrounds = ListPool<AssetReference>.GetBorrowBlock();
        list.GetPickableBackgrounds(backgrounds.List);
        foreach (var background in backgrounds.List) _pickableBackgrounds.AddUniqueAssetReference(background);
    }

    private void RegisterAlternates(FacetedGroundSettingsAlternatesMap? map)
    {
        foreach (var entry in map?.alternates ?? [])
        {
            _alternates.TryAdd(entry.original.id ?? "", entry);
            // The reference made here is shared: the default for a background is the same object
            // as the entry in _groundSettings.
            var original = GetOrAddGroundSettings(entry.original);
            if (entry.defaultForBackground.IsValid)
                _defaultGroundSettings.TryAdd(entry.defaultForBackground.backgroundId!, original);
            if (entry.alternateLight is { } light) _groundSettings.TryAdd(light.Guid, light);
            if (entry.alternateDark is { } dark) _groundSettings.TryAdd(dark.Guid, dark);
        }
    }

    /// <summary>
    /// Gives one reference object per GUID, creating it on first request, so that callers naming
    /// the same colouring share it.
    /// </summary>
    private FacetedGroundSettingsAssetReference GetOrAddGroundSettings(FacetedGroundSettingsId id)
    {
        var guid = id.id ?? "";
        if (!_groundSettings.TryGetValue(guid, out var known))
            _groundSettings.Add(guid, known = new FacetedGroundSettingsAssetReference { Guid = guid });
        return known;
    }
}
