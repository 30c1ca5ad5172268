/*
 * Keeps a chart ready for plays where none was chosen, taken from the first song of the utility
 * list. UpdateInitialised calls UpdateEmptyTrackAssets again and again, and each call fills in
 * what has become available: the song, its first chart and its metadata handle. Ask
 * IsEmptyTrackDataSegmentAvailable before taking the segment, whose metadata may be null until
 * then.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zelk.Chart;

/// <summary>The song that stands in where a play needs a chart and none was chosen.</summary>
public sealed partial class TrackListSystem
{
    private readonly AssetScope _emptyTrackInfoScope = new();
    private TrackInfoAssetReference? _emptyTrackInfoRef;
    private TrackDataAssetReference? _emptyTrackDataRef;
    private MetadataHandle? _emptyTrackMetadata;

    [MemberNotNullWhen(true, nameof(_emptyTrackMetadata))]
    public bool IsEmptyTrackDataSegmentAvailable =>
        _emptyTrackInfoRef != null && _emptyTrackDataRef != null && _emptyTrackMetadata != null;

    public TrackDataSegment GetEmptyTrackDataSegment() =>
        new() { metadata = _emptyTrackMetadata, difficulty = TrackData.DifficultyType.Easy };

    private void UpdateEmptyTrackAssets()
    {
        if (IsEmptyTrackDataSegmentAvailable) return;
        using var profiler = ProfilerBlock.Start("UpdateEmptyTrackAssets");
        if (_emptyTrackInfoRef == null && UtilityTrackList.Alive() is { } utility)
        {
            _emptyTrackInfoRef = utility.tracks.GetFirstElementOrDefault();
            _emptyTrackInfoScope.ChangeReference(_emptyTrackInfoRef);
        }
        // Needs the song itself loaded, not just its reference, so this can fail for several
        // updates before it succeeds.
        if (_emptyTrackDataRef == null && _emptyTrackInfoRef.TryGetLoadedAsset(out var trackInfo))
            _emptyTrackDataRef = trackInfo.GetRawTrackDataForIndex(0);
        _emptyTrackMetadata ??= TrackLoadingSystem.Instance?.BorrowHandle(_emptyTrackInfoRef);
    }
}
