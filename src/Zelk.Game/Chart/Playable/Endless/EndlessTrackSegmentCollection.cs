/*
 * Holds a list of song pieces as a storable asset.
 */
namespace Zelk.Chart;

[StoredType("EndlessTrackSegmentCollection")]
public class EndlessTrackSegmentCollection : DataAsset
{
    public List<EndlessTrackSegment> segments = [];
}
