namespace Zelk.Chart;

public sealed partial class TrackDataMetadataSet
{
    public void SetRef(int rawIndex, TrackDataAssetReference? reference) => trackDataRefs[rawIndex] = reference;

    /// <summary>Loads the charts and sums each one up. True when all of them are done.</summary>
    public bool UpdateLoading()
    {
        using var profiler = ProfilerBlock.Start("TrackDateMetadataSet.UpdateLoading");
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
        foreach (var scope in _trackDataAssetScopes) scope?.ChangeReference(null);
    }

    /// <summary>None while the chart still loads. One that cannot be read counts as not there.</summary>
    private TrackDataMetadata? TrySummarise(int rawIndex)
    {
        var reference = trackDataRefs[rawIndex];
        if (reference is not { Active: true }) return new TrackDataMetadata();

        (_trackDataAssetScopes[rawIndex] ??= new AssetScope()).ChangeReference(reference);
        if (!reference.TryGetLoadedAsset(out var trackData))
            return reference.HasError() || !reference.HasAsset() ? new TrackDataMetadata() : null;

        using (ProfilerBlock.Start("Load Needed Data")) trackData.LoadAllNeededData();
        if (trackData.HasError) return new TrackDataMetadata();
        if (!trackData.IsAllDataLoaded) return null;

        RememberUse(reference);
        foreach (var clip in trackData.clipInfoAssetReferences)
        {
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
