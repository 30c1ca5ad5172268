/*
 * Redraws the radar graph beside it from the metadata of the selected chart each time the track or
 * difficulty changes, and hides it when there is no metadata for that pair.
 */
namespace Zelk.Scenes;

/// <summary>Keeps the graph beside it at the chart that is selected.</summary>
public sealed class ChartDemands : ZuSelectionListItemHandler_TrackDifficultyBase
{
    public SetRadarGraphWithSongChange? graph;

    protected override void OnTrackOrDifficultyChanged(MetadataHandle? track, TrackData.DifficultyType difficultyType)
    {
        var chart = track?.TrackDataMetadata?.GetMetadataForDifficulty(difficultyType);
        if (chart != null) graph.Alive()?.UpdateFromMetadata(chart, track!.parentList.Alive() ?? TrackListSystem.PrimaryTrackList);
        else graph.Alive()?.Hide();
    }
}
