/*
 * Makes the handle that enters the list in TrackListSystem once loaded.
 */
namespace Zelk.Chart;

public sealed class TrackListAssetReference : AssetReference<TrackList>
{
    public override IAssetHandle CreateHandle() => new TrackListAssetHandle(this);
}
