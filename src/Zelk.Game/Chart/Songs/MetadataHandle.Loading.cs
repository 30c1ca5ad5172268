/*
 * Brings a song from its reference to the Loaded state. Loading is built to be entered again and
 * again: it returns early until the texts and then the difficulty summaries are there, and each
 * stage skips what an earlier pass has finished. The texts come from the kept record if it can be
 * read, otherwise from the asset, and both ways end in Use, which also creates the set that
 * TryLoadTrackData fills. The bits in LoadedMetadataTypes mark the finished stages and decide what
 * the public properties show. Reload empties all of this and starts over without the record.
 */
namespace Zelk.Chart;

public sealed partial class MetadataHandle
{
    private static Texture2DAssetReference? FallbackAlbumArt => TrackListSystem.Settings?.fallbackAlbumArtAssetReference;

    public override void ReloadDataBecauseAssetReferenceChanged()
    {
        using var profiler = ProfilerBlock.Start("MetadataHandle.UsedAssetReferenceChanged");
        ReloadIfPossible();
    }

    /// <summary>
    /// A chart's reference is registered here too, so its failure is reported as a track info error
    /// as well.
    /// </summary>
    protected override HandleIssue GetIssueTypeForAssetReference(AssetReference reference) => HandleIssue.TrackInfoError;

    protected override void ClearUsedAssetReferencesWhenReloading()
    {
        ClearAllUsedAssetReferences();
        albumArtRef = null;
    }

    protected override void EnterLoaded()
    {
    }

    protected override void Loading()
    {
        // A song waiting for its turn does no work at all in this pass.
        if (WaitsForTurn()) return;
        using var profiler = ProfilerBlock.Start("MetadataHandle.Loading");
        AddUsedAssetReference(TrackInfoRef, loadNow: false);
        LoadCacheIfNeeded();
        // The second wait is needed because the status and the texts it looks at may have been set
        // only in this pass. Without it, every song lacking a record would go on to read its
        // charts in the frame in which its texts arrive.
        if (!TryLoadTrackInfo() || WaitsForTurn() || !TryLoadTrackData()) return;
        SetAssetReferenceNeedsToBeLoaded(TrackInfoRef, false);
        // Must follow TryLoadTrackData, which still reads _metadataCache; this call clears it.
        WriteCacheIfNeeded();
        State = HandleState.Loaded;
    }

    protected override void Destroying()
    {
        LoadedMetadataTypes = MetadataType.None;
        trackInfoMetadata = null;
        trackDataMetadata?.AllowTrackDataToUnload();
    }

    protected override void Reload()
    {
        using var profiler = ProfilerBlock.Start("MetadataHandle.Reloading");
        trackDataMetadata?.AllowTrackDataToUnload();
        trackDataMetadata = null;
        trackInfoMetadata = null;
        LoadedMetadataTypes = MetadataType.None;
        (_cacheStatus, _metadataCache) = (CacheStatus.Done, null);
        // A custom song's name contains the hash of its file, and the stats are looked up by that
        // name, so both are worked out again after a change.
        _uniqueName = null;
        _stats = null;
        State = HandleState.Unloaded;
        State = HandleState.Loading;
    }

    private bool TryLoadTrackInfo()
    {
        if (trackInfoMetadata != null && trackDataMetadata != null) return true;

        using var profiler = ProfilerBlock.Start("Load Track Info");
        if (TryUseCachedTrackInfo()) return true;
        SetAssetReferenceNeedsToBeLoaded(TrackInfoRef, true);
        if (TrackInfoRef.TryGetLoadedAsset(out var trackInfo))
        {
            Use(trackInfo);
            return true;
        }
        // Neither loaded nor failed means still on its way; a later pass asks again.
        if (!TrackInfoRef.HasError()) return false;

        // A song that cannot be read is one without texts and difficulties, so that nobody waits for it.
        trackInfoMetadata = new TrackInfoMetadata();
        trackDataMetadata = new TrackDataMetadataSet(0);
        albumArtRef = FallbackAlbumArt;
        // Sets the TrackData bit too, so TryLoadTrackData returns at once and the song still
        // reaches Loaded.
        LoadedMetadataTypes |= AlwaysRequired;
        return true;
    }

    private void Use(TrackInfo trackInfo)
    {
        // Existing texts and summaries are kept. With a record, the caller destroys trackInfo
        // right after this, so what is needed later has to be taken from it here.
        trackInfoMetadata ??= new TrackInfoMetadata(trackInfo);
        trackDataMetadata ??= CreateDataSet(trackInfo);
        albumArtRef = trackInfo.albumArtReference.HasAsset() ? trackInfo.albumArtReference : FallbackAlbumArt;
        LoadedMetadataTypes |= MetadataType.TrackInfo;
    }

    private TrackDataMetadataSet CreateDataSet(TrackInfo trackInfo)
    {
        var set = new TrackDataMetadataSet(trackInfo.RawDifficultyCount);
        // The set keeps the raw order of the track info, so index i means the same difficulty in
        // both.
        for (var i = 0; i < set.RawCount; i++)
        {
            var reference = trackInfo.GetRawTrackDataForIndex(i);
            set.SetRef(i, reference);
            AddUsedAssetReference(reference, loadNow: false);
        }
        return set;
    }

    private bool TryLoadTrackData()
    {
        if ((LoadedMetadataTypes & MetadataType.TrackData) != 0) return true;

        // The highest scores go into the summaries, which are kept: without the tuning they would be wrong for good.
        if (!GameplayVariables.Instance.IsAlive() || !GlobalReferences.HasInstance) return false;

        using var profiler = ProfilerBlock.Start("Load Track Data");
        // The record, if there is one, is handed on; false means that summaries are still missing
        // and a later pass goes on.
        if (!trackDataMetadata!.UpdateLoading(_metadataCache)) return false;
        foreach (var reference in trackDataMetadata.UsedAssetReferences) AddUsedAssetReference(reference, loadNow: false);
        trackDataMetadata.AllowTrackDataToUnload();
        LoadedMetadataTypes |= MetadataType.TrackData;
        return true;
    }
}
