namespace Zelk.Chart;

/// <summary>A list of songs is offered for as long as it is loaded.</summary>
public sealed class TrackListAssetHandle(AssetReference reference) : AssetHandle<TrackList>(reference)
{
    protected override void OnLoaded()
    {
        base.OnLoaded();
        TrackListSystem.Instance?.AddTrackList(Asset!);
    }

    protected override void OnUnloaded()
    {
        TrackListSystem.Instance?.RemoveTrackList(Asset!);
        base.OnUnloaded();
    }
}
