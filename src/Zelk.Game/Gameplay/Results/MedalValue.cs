namespace Zelk.Gameplay;

/// <summary>
/// The medal of one song on one difficulty. A harder difficulty beats every easier one, then the rank decides, then the
/// combo.
/// </summary>
public readonly struct MedalValue : IEquatable<MedalValue>, IComparable<MedalValue>
{
    public const int RanksPerDifficulty = 10;

    private const int OnlyFailed = -1;

    /// <summary>0 for no medal, -1 where every attempt failed, else rank and difficulty in one.</summary>
    public readonly int value;
    public readonly FullComboState comboState;
    public readonly TrackData.DifficultyType difficulty;

    /// <summary>The health had run out in the play behind the medal.</summary>
    public readonly bool failed;

    /// <param name="rankIndex">In <see cref="TrackDataMetadata.RankConversion"/>. The lowest rank gives no medal.</param>
    public MedalValue(int rankIndex, FullComboState comboState, TrackData.DifficultyType difficultyType, bool failed)
    {
        difficulty = difficultyType;
        if (rankIndex < 1) return;
        var hardness = DifficultyIndex.Clamp(0, TrackData.DifficultyCount - 1);
        value = Math.Min(rankIndex, RanksPerDifficulty) + RanksPerDifficulty * hardness;
        this.comboState = comboState;
        this.failed = failed;
    }

    /// <summary>Of a finished play. One whose score is scaled down earns none.</summary>
    public MedalValue(PlayState? playState, double scoreScale)
    {
        if (playState == null) return;
        difficulty = playState.CurrentDifficulty;
        // An endless play ends that way for nearly everybody.
        if (playState.playStateStatus == PlayStateStatus.Failure) value = playState.IsEndless ? 0 : OnlyFailed;
        else if (scoreScale >= 1)
            this = new MedalValue(
                TrackDataMetadata.GetRankIndex(playState.TotalScore, playState.MaxPossibleScoreState.MaxPossibleScore),
                playState.FullComboState, difficulty, playState.ScoreState?.failedState != null);
    }

    /// <summary>Of the best that the player has done so far.</summary>
    public MedalValue(TrackDataMetadata? trackData, TrackInfoPlayerStats? stats)
    {
        if (trackData == null) return;
        difficulty = trackData.DifficultyType;
        if (stats == null || stats.GetTimesAttemptedDifficulty(difficulty) <= 0) return;
        if (stats.GetTimesCompletedDifficulty(difficulty) != 0)
        {
            var record = stats.GetBestPerformance(trackData);
            this = new MedalValue(
                TrackDataMetadata.GetRankIndex(stats.GetBestScoreForDifficulty(trackData), trackData.MaxScore),
                record.sections.GetWorstComboState(), difficulty, record.HasFailed);
        }
        else if (stats.GetBestPerformanceAfterFailure(trackData) is { WentOnAfterFailure: true } record)
            // It is no win, but it has the medal that its results showed.
            this = new MedalValue(
                TrackDataMetadata.GetRankIndex(record.finalScore, trackData.MaxScore), record.sections.GetWorstComboState(), difficulty, failed: true);
        else if (stats.GetTimesFailedDifficulty(difficulty) > 0) value = OnlyFailed;
    }

    public bool IsValid => value != 0;

    /// <summary>0 for the lowest rank that has a medal; -1 without one.</summary>
    public int Rank => value < 1 ? -1 : (value - 1) % RanksPerDifficulty;

    public int DifficultyIndex => TrackData.GetIndexForDifficultyType(difficulty);

    public string RankStr => TrackDataMetadata.RankConversion[Math.Max(Rank, 0) + 1].rank;

    public bool Equals(MedalValue other) =>
        value == other.value && comboState == other.comboState && difficulty == other.difficulty;

    public override bool Equals(object? obj) => obj is MedalValue other && Equals(other);

    public override int GetHashCode() => HashCode.Combine(value, comboState, difficulty);

    public int CompareTo(MedalValue other) =>
        (value, (int)comboState, (int)difficulty).CompareTo((other.value, (int)other.comboState, (int)other.difficulty));
}
