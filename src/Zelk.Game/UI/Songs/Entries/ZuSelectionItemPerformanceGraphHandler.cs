namespace Zelk.UI;

/// <summary>Shows how each section went: in the play that the item stands for, else in the best one so far.</summary>
public sealed class ZuSelectionItemPerformanceGraphHandler : ZuSelectionListItemHandler_TrackDifficultyBase
{
    public PerformanceGraph? performanceGraph;

    protected override void OnTrackOrDifficultyChanged(MetadataHandle? track, TrackData.DifficultyType difficultyType)
    {
        var record = default(PlayStateStats);
        if (ParentDisplayItem.item is IPlayStateItem { PlayState: { } playState }) record = playState.playStateStats;
        else if (track?.TrackDataMetadata?.GetMetadataForDifficulty(difficultyType) is { } data)
        {
            record = track.GetTrackStats()?.GetBestPerformance(data) ?? default;
            if (record.sections.sectionsCount == 0) record.sections.SetAll(data.ScoringSections, 0, 0, FullComboState.None);
        }
        performanceGraph.Alive()?.SetupPerformanceGraph(null, record, animationDuration: 0f);
    }
}
