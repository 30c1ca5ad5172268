namespace Zelk.Chart;

/// <summary>
/// A player may have thousands of songs of their own. Their charts are read once, one song a frame and none while somebody plays;
/// from then on a record says what menus need.
/// </summary>
public sealed partial class MetadataHandle
{
    private static int _lastTurn;

    private CacheStatus _cacheStatus;
    private MetadataCache? _metadataCache;
    private bool _hasHadTurn;

    private enum CacheStatus
    {
        None = 0,
        HasCache = 2,
        NeedsCache = 3,

        /// <summary>Whatever may have been changed since the start is neither read from a record nor written to one.</summary>
        Done = 4,
    }

    /// <summary>It has its texts, and this frame is for others.</summary>
    private bool WaitsForTurn()
    {
        if (_cacheStatus != CacheStatus.NeedsCache || _hasHadTurn || (LoadedMetadataTypes & MetadataType.TrackInfo) == 0) return false;
        if (_lastTurn == Clock.Frame || PlayerFocus.IsOnPlay) return true;
        _lastTurn = Clock.Frame;
        _hasHadTurn = true;
        return false;
    }

    private void LoadCacheIfNeeded()
    {
        if (_cacheStatus != CacheStatus.None) return;
        if (!CustomSongs.TryTakeRecord(TrackInfoRef.customFile, out _metadataCache)) _cacheStatus = CacheStatus.Done;
        else _cacheStatus = _metadataCache != null ? CacheStatus.HasCache : CacheStatus.NeedsCache;
    }

    /// <summary>Without opening the player's file.</summary>
    private bool TryUseCachedTrackInfo()
    {
        if (_metadataCache == null) return false;
        var trackInfo = DataAsset.Create<TrackInfo>(TrackInfoRef.assetName);
        try
        {
            SaveDataFileCommon.Read(_metadataCache.TrackInfoText, trackInfo, TrackInfoRef.customFile);
            Use(trackInfo);
            return true;
        }
        catch (FormatException)
        {
            (_cacheStatus, _metadataCache) = (CacheStatus.NeedsCache, null);
            return false;
        }
        finally
        {
            EngineObject.DestroyNow(trackInfo);
        }
    }

    private void WriteCacheIfNeeded()
    {
        if (_cacheStatus == CacheStatus.NeedsCache && TrackInfoRef.customFile is { IsDirty: false } file && trackDataMetadata!.IsWhole)
            CustomSongs.WriteRecord(file, new MetadataCache(this));
        (_cacheStatus, _metadataCache) = (CacheStatus.Done, null);
    }
}
