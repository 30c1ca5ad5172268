namespace Zelk.Chart;

/// <summary>A list of songs is offered for as long as it is loaded.</summary>
public sealed class TrackListAssetHandle(AssetReference reference) : AssetHandle<TrackList>(reference)
{
    protected override void OnLoaded()
    {
        base.OnLoaded();
        if (AssetBundleManager.NameOfDlc(AssetReferenceKey.Bundle) is { Length: > 0 } pack) SetUpAsPack(Asset!, pack);
        TrackListSystem.Instance?.AddTrackList(Asset!);
    }

    /// <summary>By its short name a list counts as that of a pack, which brings no songs but its own.</summary>
    private void SetUpAsPack(TrackList list, string pack)
    {
        if (list.dlcNickname.IsNullOrEmpty()) list.dlcNickname = pack;
        list.tracks.RemoveAll(song => song.Bundle != AssetReferenceKey.Bundle);
    }

    protected override void OnUnloaded()
    {
        TrackListSystem.Instance?.RemoveTrackList(Asset!);
        base.OnUnloaded();
    }
}
