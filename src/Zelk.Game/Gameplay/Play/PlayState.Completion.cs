namespace Zelk.Gameplay;

public sealed partial class PlayState
{
    /// <summary>What the table of best plays keeps of a play that went on after it had failed; null for all others.</summary>
    public int? ScoreInTableAfterFailure =>
        _isInTable && playStateStatus == PlayStateStatus.Success && ScoreState?.failedState is { } failed ? failed.scoreAtFailure : null;

    /// <summary>Closes a running play: its outcome and its results stand from now on.</summary>
    public void Complete(bool success)
    {
        if (playStateStatus != PlayStateStatus.Playing) return;
        playStateStatus = success ? PlayStateStatus.Success : PlayStateStatus.Failure;
        _playStateStats = new PlayStateStats(this);
        completeAtTime = Clock.UnscaledTime;
        if (!success) RecordFailure(0);
        _handle?.UseSongCompleteCallback(this);
    }

    /// <summary>Hands a finished play on to everything that keeps records. Once.</summary>
    public void ProcessSongComplete()
    {
        if (hasProcessedSongComplete) return;
        hasProcessedSongComplete = true;
        if (TrackData is { TrackType: TrackType.Song })
        {
            LeaderboardSubmissionHelper.SubmitLeaderboard(this);
            _isInTable = LeaderboardSubmissionHelper.s_activeSubmission != null;
        }
        if (TrackData is { TrackType: TrackType.Song or TrackType.Tutorial })
            TrackInfoPlayerStats.UpdateStatsFromPlay(this);
        LogResult();
        if (playerIndex != 0) return;
        if (PlayerStatsStore.Instance is { } total)
            (playStateStatus == PlayStateStatus.Success ? total.GamesCompleted : total.GamesFailed).AddValue(1);
        // A lesson waits until all have hit everything: nobody wins it.
        if (TrackData is not { TrackType: TrackType.Tutorial }) LocalMultiplayerSystem.Instance?.ProcessSongComplete();
        AchievementSystem.Instance?.ProcessSongComplete(this);
    }

    private void LogResult()
    {
        if (IsEndless)
        {
            Log.Info($"Played {PiecesReached} of {PieceCount} pieces ({CurrentDifficulty}): {playStateStatus}, score {playStateStats.finalScore}.");
            return;
        }
        var title = TrackDataSetup?.TrackDataSegments[0].metadata?.Title;
        var totals = ScoreState?.CurrentTotals ?? default;
        Log.Info($"Played {title} ({CurrentDifficulty}): {playStateStatus}, " +
            $"{totals.totalNotesHit} of {totals.totalHittableNotes} notes hit, score {playStateStats.finalScore}.");
    }
}
