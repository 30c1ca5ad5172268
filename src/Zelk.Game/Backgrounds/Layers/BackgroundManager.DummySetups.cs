namespace Zelk.Backgrounds;

/// <summary>Backgrounds that show without a song are carried by a track that holds nothing.</summary>
public sealed partial class BackgroundManager
{
    private static readonly Dictionary<(string guid, bool isXR), PlayableTrackDataSetup> DummySetups = [];

    /// <summary>What players may choose loads one after the other, for the first menu comes meanwhile.</summary>
    private const int FramesForEach = 10;

    private readonly List<PlayableTrackDataHandle> _backgroundOverrideHandles = [];
    private PlayableTrackDataHandle? _worldMenuHandle, _previewMenuHandle;

    /// <summary>As the player wants it: nothing stands round the track.</summary>
    public static bool IsGroundAndSkyAlone => (PlayerSettingsData.Instance?.BackgroundOverride).GetValue() == 1;

    public static bool CanCreateDummyBackground =>
        TrackListSystem.Instance is { IsEmptyTrackDataSegmentAvailable: true };

    /// <summary>The same one for the same background, so that what is loaded is found again.</summary>
    public static PlayableTrackDataSetup CreateDummyBackgroundSetup(BackgroundAssetReference? background, bool isXR)
    {
        var key = (background?.Guid ?? "", isXR);
        if (DummySetups.TryGetValue(key, out var known)) return known;
        var parameters = new SetupParameters { disallowTrackSpeedOverride = true, isXR = isXR };
        var nothing = TrackListSystem.Instance!.GetEmptyTrackDataSegment();
        return DummySetups[key] = new PlayableTrackDataSetup([nothing], parameters)
        {
            BackgroundOverride = background,
        };
    }

    /// <summary>The world that belongs to the palette of the first player, or else the usual one.</summary>
    public static BackgroundAssetReference? GetWorldMenuBackground()
    {
        var worn = ItemSystem.Instance?.Palettes.GetEquippedItemForSlot(PlayerProfileStore.MainPlayerProfileIndex, "Background");
        var chosen = worn.Alive() is { } palette && palette.IsLoaded() ? BackgroundSystem.Instance?.GetBackground(palette.menuBackground) : null;
        return chosen.HasAsset() ? chosen : BackgroundSystem.UtilityBackgrounds?.worldSelectBackground;
    }

    private static PlayableTrackDataHandle? Borrow(BackgroundAssetReference? background, bool isXR = false, bool loadsNow = true)
    {
        var handle = TrackLoadingSystem.Instance?.BorrowHandle(CreateDummyBackgroundSetup(background, isXR));
        if (loadsNow) handle?.LoadIfNeeded();
        return handle;
    }

    private void BorrowDummyHandles()
    {
        if (!CanCreateDummyBackground || BackgroundSystem.UtilityBackgrounds is not { } utility) return;
        _previewMenuHandle ??= Borrow(utility.trackPreviewBackground);
        if (_backgroundOverrideHandles.Count == 0)
            foreach (var background in utility.backgroundOverrides)
                if (Borrow(background, loadsNow: false) is { } handle) _backgroundOverrideHandles.Add(handle);
        if (Clock.Frame % FramesForEach == 0)
            _backgroundOverrideHandles.Find(static handle => handle.State == HandleState.Unloaded)?.LoadIfNeeded();
    }

    private void ReturnDummyHandles()
    {
        foreach (var handle in _backgroundOverrideHandles) TrackLoadingSystem.Instance?.ReturnHandle(handle);
        TrackLoadingSystem.Instance?.ReturnHandle(_worldMenuHandle);
        TrackLoadingSystem.Instance?.ReturnHandle(_previewMenuHandle);
    }

    private void UpdateWorldMenuHandle()
    {
        if (!CanCreateDummyBackground || GetWorldMenuBackground() is not { AssetName: not "" } wanted) return;
        var isXR = XRSystem.Connected;
        var shown = _worldMenuHandle?.Setup;
        if (shown?.BackgroundOverride?.GetReferenceKey() == wanted.GetReferenceKey() &&
            shown.SetupParameters.isXR == isXR)
            return;
        TrackLoadingSystem.Instance?.ReturnHandle(_worldMenuHandle);
        _worldMenuHandle = Borrow(wanted, isXR);
    }

    /// <summary>
    /// Players may see one background whatever they play: 0 is the song's own, 1 none, the others stand in their list.
    /// Several players at one screen share the last of these, in the colours of the song.
    /// </summary>
    private BackgroundMaterialReplacements? UseBackgroundOfPlayer(
        ref PlayableTrackDataHandle? handle, ref PlayableTrackData? data)
    {
        var last = _backgroundOverrideHandles.GetLastElementOrDefault();
        OverrideGroundSettings(last, null);
        if (IsUsingWorldSelectBackground) return null;
        var chosen = (PlayerSettingsData.Instance?.BackgroundOverride).GetValue();
        if (chosen >= 2)
        {
            if (_backgroundOverrideHandles.GetElementOrDefault(chosen - 2) is not { } own) return null;
            own.LoadIfNeeded();
            (handle, data) = (own, own.Data);
            return null;
        }
        if (Track.PlayStates.Length < 2 || last == null) return null;
        last.LoadIfNeeded();
        OverrideGroundSettings(last, (handle?.loadedData?.segments).GetFirstElementOrDefault().defaultColourSettings);
        var replacements = (data?.BackgroundsAtTime).GetFirstElementOrDefault().backgroundReplacements;
        (handle, data) = (last, last.Data);
        return replacements;
    }

    private static void OverrideGroundSettings(PlayableTrackDataHandle? handle, FacetedGroundSettings? settings)
    {
        if (handle?.Data is not { TrackDataSections: { Count: > 0 } sections }) return;
        var first = sections[0];
        first.facetedGroundSettings?.Clear();
        first.groundSettingsToUse = null;
        first.defaultGroundSettings = settings;
        sections[0] = first;
    }
}
