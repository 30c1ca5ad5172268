/*
 * Fills the set's summary slots, either from cached records or by loading each chart.
 * UpdateLoading is meant to be called again until it returns true: a slot that is still null is
 * tried on each call, and a filled one is left alone. SetRef therefore has to come first, since a
 * slot without a reference gets an empty summary at once and keeps it.
 */
namespace Zelk.Chart;

public sealed partial class TrackDataMetadataSet
{
    public void SetRef(int rawIndex, TrackDataAssetReference? reference) => trackDataRefs[rawIndex] = reference;

    /// <summary>Loads the charts and sums each one up, unless a record has them all. True when all of them are done.</summary>
    public bool UpdateLoading(MetadataCache? cache)
    {
        using var profiler = ProfilerBlock.Start("TrackDateMetadataSet.UpdateLoading");
        if (cache?.TrackDataMetadataCaches is { } records && TryTake(records)) return true;
        var isFinished = true;
        for (var i = 0; i < trackDataMetadata.Length; i++)
        {
            trackDataMetadata[i] ??= TrySummarise(i);
            isFinished &= trackDataMetadata[i] != null;
        }
        return isFinished;
    }

    public void AllowTrackDataToUnload()
    {
        // Only the scopes let go of their charts; the summaries stay.
        foreach (var scope in _trackDataAssetScopes) scope?.ChangeReference(null);
    }

    private bool TryTake(MetadataCache.TrackDataMetadataCache[] records)
    {
        if (records.Length != RawCount) return false;
        for (var i = 0; i < records.Length; i++)
        {
            var name = trackDataRefs[i]?.AssetName ?? "";
            if (Array.Find(records, record => record.trackDataName == name) is not { } found) return false;
            // Slots filled before a later name misses stay filled, so the loop in UpdateLoading
            // skips them.
            trackDataMetadata[i] = new TrackDataMetadata(found.rawData);
        }
        return true;
    }

    /// <summary>None while the chart still loads. One that cannot be read counts as not there.</summary>
    private TrackDataMetadata? TrySummarise(int rawIndex)
    {
        var reference = trackDataRefs[rawIndex];
        if (reference is not { Active: true }) return new TrackDataMetadata();

        (_trackDataAssetScopes[rawIndex] ??= new AssetScope()).ChangeReference(reference);
        // An error or a missing asset ends the wait with an empty summary; otherwise null asks for
        // another try.
        if (!reference.TryGetLoadedAsset(out var trackData))
            return reference.HasError() || !reference.HasAsset() ? new TrackDataMetadata() : null;

        using (ProfilerBlock.Start("Load Needed Data")) trackData.LoadAllNeededData();
        if (trackData.HasError) return new TrackDataMetadata();
        if (!trackData.IsAllDataLoaded) return null;

        RememberUse(reference);
        foreach (var clip in trackData.clipInfoAssetReferences)
        {
            // Charts may finish on different calls, so this is the first clip met, not necessarily
            // that of raw index 0.
            FirstClipRef ??= clip;
            RememberUse(clip);
        }
        return new TrackDataMetadata(trackData);
    }

    private void RememberUse(AssetReference reference)
    {
        foreach (var used in UsedAssetReferences)
            if (AssetReference.Equals(used, reference)) return;
        UsedAssetReferences.Add(reference);
    }
}
