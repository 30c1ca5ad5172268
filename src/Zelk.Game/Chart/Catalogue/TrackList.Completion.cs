/*
 * Counts for each difficulty how many of the shown songs have a chart, and how many of those are
 * completed. The counts are made when they are asked for, and once at most in a rendered frame.
 * The top note stats beside them are not worked out here, only stored and handed back.
 */
namespace Zelk.Chart;

public partial class TrackList
{
    /// <summary>
    /// Filled in the order of ScoreableDifficulties but read by GetSaveIndex, so the two must
    /// agree.
    /// </summary>
    private readonly DifficultyCompletedStats[] _completedStats = new DifficultyCompletedStats[TrackData.DifficultyCount];
    private readonly TrackData.NoteStats[] _topNoteStatsPerDifficulty = new TrackData.NoteStats[TrackData.DifficultyCount];
    private int lastFrameUpdatedCompletedStats = -1;

    public DifficultyCompletedStats GetCompletionStatsForDifficulty(TrackData.DifficultyType difficulty)
    {
        UpdateCompletedStats();
        return _completedStats.GetElementOrDefault(difficulty.GetSaveIndex());
    }

    public bool GetCompletedAllTracksAtDifficulty(TrackData.DifficultyType difficulty) =>
        GetCompletionStatsForDifficulty(difficulty).AllCompleted;

    /// <summary>The most notes of each kind that any chart has, by which menus draw the others.</summary>
    public TrackData.NoteStats GetTopNoteStatsForDifficulty(TrackData.DifficultyType difficulty) =>
        _topNoteStatsPerDifficulty.GetElementOrDefault(TrackData.GetIndexForDifficultyType(difficulty));

    public void SetTopNoteStatsForDifficulty(TrackData.DifficultyType difficulty, TrackData.NoteStats stats) =>
        _topNoteStatsPerDifficulty.SetElement(TrackData.GetIndexForDifficultyType(difficulty), stats);

    /// <summary>Who completed a song on one difficulty has completed it on every easier one.</summary>
    private void UpdateCompletedStats()
    {
        if (!Utils.UpdateValue(ref lastFrameUpdatedCompletedStats, Clock.RenderedFrame)) return;
        Array.Clear(_completedStats);
        foreach (var handle in _metadataHandles)
        {
            // A song without stats or metadata is left out of the totals too.
            if (handle.Stats is not { } stats || handle.TrackDataMetadata is not { } charts) continue;
            var isCompleted = false;
            // From the hardest down, as isCompleted carries over: with charts at 1, 2 and 4 and
            // only 2 completed, 4 adds to TotalTracks alone, while 2 and 1 add to both.
            for (var i = TrackData.DifficultyCount - 1; i >= 0; i--)
            {
                var difficulty = TrackData.ScoreableDifficulties[i];
                if (charts.GetMetadataForDifficulty(difficulty) == null) continue;
                isCompleted |= stats.GetTimesCompletedDifficulty(difficulty) > 0;
                _completedStats[i].TotalTracks++;
                if (isCompleted) _completedStats[i].NumberCompleted++;
            }
        }
    }

    public struct DifficultyCompletedStats
    {
        public int NumberCompleted;
        public int TotalTracks;

        /// <summary>
        /// 0 of 0 does not count as completed.
        /// </summary>
        public readonly bool AllCompleted => NumberCompleted >= 1 && NumberCompleted >= TotalTracks;
    }
}
