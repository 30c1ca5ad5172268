namespace Zelk.Chart;

/// <summary>
/// What menus, sorting, statistics and leaderboards need to know of one difficulty, so that its chart need not stay
/// loaded.
/// </summary>
public sealed partial class TrackDataMetadata
{
    private const float SameBpm = 0.001f;

    // Filled anew for every chart. Main thread only.
    private static readonly PlayableNoteData SharedNoteData = new();

    public int DifficultyRating;
    public int RevisionVersion;
    public int CompatibilityVersion;

    /// <summary>The score from which a full combo counts as perfect.</summary>
    public int PfcScoreThreshold;
    public int MaxNoteScore;
    public int MaxScore;
    public int MaxCombo;
    public int MaxTieBreaker;
    public int ScoringSections;

    /// <summary>In seconds.</summary>
    public float Duration;
    public float LowestBpm;
    public float HighestBpm;
    public TrackData.DifficultyType DifficultyType = TrackData.DifficultyType.Unknown;
    public TrackData.NoteStats NoteStats;

    /// <summary>The difficulty is there and could be read.</summary>
    public bool IsActive;
    public bool IsTutorial;

    /// <summary>Stands for a difficulty that is not there.</summary>
    public TrackDataMetadata()
    {
    }

    /// <summary>From a chart with all its data loaded. The scores are those of the tuning in use.</summary>
    public TrackDataMetadata(TrackData trackData)
    {
        IsActive = true;
        DifficultyRating = trackData.difficultyRating;
        RevisionVersion = trackData.revisionVersion;
        CompatibilityVersion = trackData.CompatibilityVersion;
        IsTutorial = trackData.isTutorial;
        DifficultyType = trackData.difficultyType;
        Duration = (float)trackData.DurationOfTrack;
        LowestBpm = (float)trackData.LowestBPM;
        HighestBpm = (float)trackData.HighestBPM;

        SharedNoteData.SetData(trackData.Notes, trackData.isTutorial, buildInvalidNoteInfo: false);
        NoteStats.UpdateNoteStats(SharedNoteData, Duration);
        var totals = SharedNoteData.maxScoreState;
        PfcScoreThreshold = MaxNoteScore = MaxScore = totals.MaxPossibleScore;
        MaxCombo = totals.TotalHitableNotes;
        MaxTieBreaker = totals.MaxTieBreaker;
        ScoringSections = SharedNoteData.ScoringSections.Count;
    }

    public string BPMString => LowestBpm.IsAbout(HighestBpm, SameBpm) ? $"{LowestBpm:#0}" : $"{LowestBpm:#0} - {HighestBpm:#0}";

    /// <summary>Whether the rating lies in the range; the range without a length holds every rating.</summary>
    public bool IsValidForDifficultyRange(IntRange difficultyRange) =>
        difficultyRange == default || IntRangeHelpers.IsIndexInRange(Math.Max(DifficultyRating, 1), difficultyRange);

    public string GetStreakString(int score, int streak, FullComboState comboState)
    {
        if (comboState > FullComboState.None) return comboState.GetTranslatedComboAbbreviation();
        return streak < 1 ? "-" : $"{streak}<size=70%>/{MaxCombo}</size>";
    }
}
