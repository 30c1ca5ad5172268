/*
 * Reaches the first segment of a track and its song reference, giving a default or null when the
 * track is null or has no segments.
 */
namespace Zelk.Chart;

public static class PlayableTrackDataExtensions
{
    public static TrackDataSegment GetFirstSegment(this PlayableTrackData? trackData) =>
        (trackData?.TrackDataSegments).GetFirstElementOrDefault();

    public static TrackInfoAssetReference? GetInfoRefForFirstSegment(this PlayableTrackData? trackData) =>
        trackData.GetFirstSegment().metadata?.TrackInfoRef;
}
