namespace Zelk.Chart;

/// <summary>
/// Lends every song and every playable track, so that all who need the same one share it, and loads them. Whoever borrows
/// gives back.
/// </summary>
public sealed class TrackLoadingSystem : GameSystemNoSetting
{
    private readonly List<PlayableTrackDataHandle> _playableHandles = [];
    private readonly List<MetadataHandle> _metadataHandles = [];
    private readonly Dictionary<AssetReferenceKey, MetadataHandle> _metadataHandleRefs_KeyLookup = [];

    static TrackLoadingSystem() => StaticState.OnReset(static () => Instance = null);

    public TrackLoadingSystem() => Instance = this;

    public static TrackLoadingSystem? Instance { get; private set; }

    /// <summary>The song of a reference, borrowed once; none for a reference without an asset.</summary>
    public MetadataHandle? BorrowHandle(TrackInfoAssetReference? trackInfoRef)
    {
        if (!trackInfoRef.HasAsset()) return null;
        var handle = PeekMetadataHandle(trackInfoRef!.GetReferenceKey());
        if (handle == null)
        {
            handle = new MetadataHandle(trackInfoRef);
            _metadataHandles.Add(handle);
            _metadataHandleRefs_KeyLookup[handle.assetKey] = handle;
        }
        handle.Borrow();
        return handle;
    }

    public void BorrowHandle(MetadataHandle? handle) => handle?.Borrow();

    public void ReturnHandle(MetadataHandle? handle) => handle?.Return();

    /// <summary>The track of a setup, borrowed once. It does not load by itself.</summary>
    public PlayableTrackDataHandle BorrowHandle(PlayableTrackDataSetup setup)
    {
        var handle = _playableHandles.FindLast(known =>
            !known.IsDestroyingOrDestroyed() && PlayableTrackDataSetup.SetupsMatch(known.Setup, setup));
        if (handle == null)
        {
            handle = new PlayableTrackDataHandle(setup);
            _playableHandles.Add(handle);
        }
        handle.Borrow();
        return handle;
    }

    public void BorrowHandle(PlayableTrackDataHandle? handle) => handle?.Borrow();

    public void ReturnHandle(PlayableTrackDataHandle? handle) => handle?.Return();

    /// <summary>Puts another handle into a variable: gives the old one back and borrows the new one.</summary>
    public void ChangeHandle(ref PlayableTrackDataHandle? handle, PlayableTrackDataHandle? newHandle)
    {
        if (ReferenceEquals(handle, newHandle)) return;
        ReturnHandle(handle);
        handle = newHandle;
        BorrowHandle(newHandle);
    }

    /// <summary>The song of a key, without borrowing it.</summary>
    public MetadataHandle? PeekMetadataHandle(AssetReferenceKey key) =>
        key != default && _metadataHandleRefs_KeyLookup.TryGetValue(key, out var handle) && !handle.IsDestroyingOrDestroyed()
            ? handle
            : null;

    public MetadataHandle? FindMetadataHandleWithKeyOrUniqueName(AssetReferenceKey key, string? uniqueName) =>
        PeekMetadataHandle(key) ??
        (uniqueName.IsNullOrEmpty() ? null : _metadataHandles.Find(handle => handle.UniqueName == uniqueName));

    public override void UpdateInitialising() => Update();

    public override void UpdateInitialised() => Update();

    public void Update()
    {
        UpdatePlayableHandles();
        UpdateMetadataHandles();
    }

    private void UpdatePlayableHandles()
    {
        using var profiler = ProfilerBlock.Start("UpdatePlayableHandles");
        using var destroyed = ListPool<PlayableTrackDataHandle>.GetBorrowBlock();
        PlayableTrackDataHandle.UpdateHandles(destroyed.List);
        foreach (var handle in destroyed.List) _playableHandles.Remove(handle);
    }

    private void UpdateMetadataHandles()
    {
        using var profiler = ProfilerBlock.Start("UpdateMetadataHandles");
        using var destroyed = ListPool<MetadataHandle>.GetBorrowBlock();
        MetadataHandle.UpdateHandles(destroyed.List);
        foreach (var handle in destroyed.List)
        {
            if (_metadataHandleRefs_KeyLookup.GetValueOrDefault(handle.assetKey) == handle)
                _metadataHandleRefs_KeyLookup.Remove(handle.assetKey);
            _metadataHandles.Remove(handle);
        }
    }
}
