namespace Zelk.Gameplay;

/// <summary>
/// What the player has done with one song, by difficulty. Best results belong to the version of the chart on which they
/// were made: when a chart changes they count no longer.
/// </summary>
public sealed partial class TrackInfoPlayerStats
{
    private const int DifficultySaveCount = 6;
    private const int ExpShareOfScore = 50;
    private const int BonusExpShareOfScore = 10;
    private static readonly Dictionary<string, TrackInfoPlayerStats> StatsForKey = [];

    private Versioned<int>[] scores = [];
    private Versioned<int>[] streaks = [];
    private int[] tries = [];
    private int[] wins = [];
    private int[] fails = [];
    private int fav;

    /// <summary>Experience for the best score that has been paid out.</summary>
    private int bExp;
    private Versioned<History>[] hist = [];

    /// <summary>From before there was a history.</summary>
    private VersionedStringValueForDifficulty[] performances = [];
    private int lptcc;

    private readonly string _key;
    private readonly bool[] _hasRefittedOldPerformances = new bool[DifficultySaveCount];
    private bool? _hasUnlockedZiriZu;

    static TrackInfoPlayerStats() => StaticState.OnReset(StatsForKey.Clear);

    public TrackInfoPlayerStats(string uniqueStatsName)
    {
        _key = uniqueStatsName;
        UpdateFromSave();
    }

    public bool IsFavourite
    {
        get => fav != 0;
        set
        {
            if (value == IsFavourite) return;
            fav = value ? 1 : 0;
            Serialize();
        }
    }

    /// <summary>
    /// How often the player had changed songs when this one was last tried: orders songs by when they were.
    /// </summary>
    public int LastPlayTrackChangeCount => lptcc;

    public bool HasAttemptedAnyDifficulty
    {
        get
        {
            foreach (var count in tries)
                if (count >= 1) return true;
            return false;
        }
    }

    /// <summary>The one object of a song.</summary>
    public static TrackInfoPlayerStats GetStatsForKey(string key)
    {
        if (StatsForKey.TryGetValue(key, out var known)) return known;
        if (StatsForKey.Count == 0) PlayerServiceManager.OnSaveDataCacheCleared += ReadAllAgain;
        return StatsForKey[key] = new TrackInfoPlayerStats(key);
    }

    /// <summary>
    /// Puts all that is known under a key under another one as well. Where the notes are others now, best results start anew: what
    /// the player did otherwise, and the experience that was paid for it, stays. So does what the other key knew, of notes that are
    /// back again.
    /// </summary>
    public static void Copy(string key, string newKey, IReadOnlyList<TrackData.DifficultyType> changed)
    {
        var services = PlayerServiceManager.Instance;
        if (services?.GetExistingJsonValueOrNull(key) is not { Value.Length: > 0 } known || services.GetLargeStringOrJson(newKey) is not { } copy) return;
        var stats = new TrackInfoPlayerStats();
        stats.Parse(known.Value);
        foreach (var difficulty in changed) stats.StartAnew(difficulty);
        copy.Value = Merge(copy.Value, stats.ToText(), preferTheirs: true);
        StatsForKey.GetValueOrDefault(newKey)?.UpdateFromSave();
    }

    public static void Forget(string key)
    {
        if (PlayerServiceManager.Instance?.GetExistingJsonValueOrNull(key) is not { } known) return;
        known.Value = "";
        StatsForKey.GetValueOrDefault(key)?.UpdateFromSave();
    }

    public int GetBestRawSaveIntForDifficulty(TrackDataMetadata? chart) => GetForChart(scores, chart);

    public int GetBestScoreForDifficulty(TrackDataMetadata? chart) =>
        chart?.GetScoreForSaveInt(GetBestRawSaveIntForDifficulty(chart)) ?? 0;

    public int GetBestStreakForDifficulty(TrackDataMetadata? chart) => GetForChart(streaks, chart);

    public int GetTimesAttemptedDifficulty(TrackData.DifficultyType difficulty) =>
        tries.GetElementOrDefault(GetSaveIndex(difficulty));

    public int GetTimesCompletedDifficulty(TrackData.DifficultyType difficulty) =>
        wins.GetElementOrDefault(GetSaveIndex(difficulty));

    public int GetTimesFailedDifficulty(TrackData.DifficultyType difficulty) =>
        fails.GetElementOrDefault(GetSaveIndex(difficulty));

    /// <summary>The hardest difficulty opens for who is very good at the one before it.</summary>
    public bool HasUnlockedZiriZu(TrackDataMetadataSet? metadata)
    {
        if (_hasUnlockedZiriZu is { } known) return known;
        if (metadata == null) return false;
        var zu = metadata.GetMetadataForDifficulty(TrackData.DifficultyType.Zu);
        var hasBoth = zu != null && metadata.GetMetadataForDifficulty(TrackData.DifficultyType.ZiriZu) != null;
        _hasUnlockedZiriZu = hasBoth &&
            (TrackDataMetadata.HasReachedZiriZuLevel(GetBestScoreForDifficulty(zu), zu!.MaxScore) ||
                GetTimesAttemptedDifficulty(TrackData.DifficultyType.ZiriZu) >= 1);
        return _hasUnlockedZiriZu.Value;
    }

    /// <summary>A play has started.</summary>
    public void AttemptDifficulty(TrackData.DifficultyType difficulty)
    {
        SlotFor(ref tries, difficulty)++;
        lptcc = (PlayerSettingsData.Instance?.TrackChangeCount).GetValue();
        Serialize();
    }

    /// <summary>Takes a finished play into the statistics of its song, if it was of one song.</summary>
    public static void UpdateStatsFromPlay(PlayState playState)
    {
        if (playState.TrackDataSetup is not { IsSetupForSingleTrackSegment: true } setup) return;
        var segment = setup.TrackDataSegmentForSingleTrackDataSetup;
        if (segment.GetTrackDataMetadata() is { } chart)
            segment.metadata?.Stats?.UpdateStatsFromPlayStateStats(playState.playStateStats, chart);
    }

    public void UpdateStatsFromPlayStateStats(PlayStateStats record, TrackDataMetadata chart)
    {
        RefitOldPerformances(chart);
        AwardExp(record.finalScore);
        var difficulty = chart.DifficultyType;
        if (record.HasFailed) SlotFor(ref fails, difficulty)++;
        else SlotFor(ref wins, difficulty)++;
        ref var attempts = ref SlotFor(ref tries, difficulty);
        attempts = Math.Max(attempts, 1);

        Raise(ref SlotFor(ref scores, difficulty), chart.GetSaveInt(record.finalScore, record.TieBreakerScore), chart.CompatibilityVersion);
        Raise(ref SlotFor(ref streaks, difficulty), record.maxCombo, chart.CompatibilityVersion);
        AddToHistory(record, chart);
        Serialize();
    }

    /// <summary>The texts of the latest results on this version of the chart, the newest first.</summary>
    public IReadOnlyList<string> GetHistoryForTrackData(TrackDataMetadata? chart)
    {
        RefitOldPerformances(chart);
        return chart == null
            ? []
            : GetHistory(chart)?.Entries ?? [];
    }

    public PlayStateStats GetBestPerformance(TrackDataMetadata? chart)
    {
        RefitOldPerformances(chart);
        return chart != null && GetHistory(chart) is { } history ? PlayStateStats.Parse(history.Entries[history.BestIndex]) : default;
    }

    /// <summary>The best play that went on after it had failed; an empty one where there is none.</summary>
    public PlayStateStats GetBestPerformanceAfterFailure(TrackDataMetadata? chart) =>
        chart != null && GetHistory(chart) is { BestAfterFailureIndex: >= 0 and var best } history ? PlayStateStats.Parse(history.Entries[best]) : default;

    /// <summary>The bonus for the best score that an earlier version of the game never paid.</summary>
    public int GetExtraBonusExpToAwardForBestScore(TrackDataMetadataSet? metadata)
    {
        var best = 0;
        for (var i = 0; i < (metadata?.RawCount ?? 0); i++)
            if (metadata!.GetMetadataForRawIndex(i) is { IsActive: true } chart)
                best = Math.Max(best, GetBestScoreForDifficulty(chart));
        return Math.Max(best / BonusExpShareOfScore - bExp, 0);
    }

    /// <summary>Answers whether anything was paid.</summary>
    public bool AwardExtraBonusExpToAwardForBestScore(TrackDataMetadataSet? metadata)
    {
        var owed = GetExtraBonusExpToAwardForBestScore(metadata);
        if (owed < 1) return false;
        bExp += owed;
        if (PlayerSettingsData.Instance is { } player) player.Exp.Value += owed;
        Serialize();
        return true;
    }

    /// <summary>Each point of a best score brings its bonus once; every play brings a little.</summary>
    private void AwardExp(int score)
    {
        var bonus = Math.Max(score / BonusExpShareOfScore - bExp, 0);
        bExp += bonus;
        var regular = score / ExpShareOfScore;
        UnlockProgressionDisplay.OnExpAwarded(regular, bonus);
        if (PlayerSettingsData.Instance is { } player) player.Exp.Value += regular + bonus;
    }

    private void StartAnew(TrackData.DifficultyType difficulty)
    {
        SlotFor(ref scores, difficulty) = default;
        SlotFor(ref streaks, difficulty) = default;
        SlotFor(ref hist, difficulty) = default;
        SlotFor(ref performances, difficulty) = default;
    }

    /// <summary>The stored values are others now, as after a change of player.</summary>
    private static void ReadAllAgain()
    {
        foreach (var stats in StatsForKey.Values) stats.UpdateFromSave();
        PlayerSettingsData.TriggerOnDifficultyChanged();
    }

    /// <summary>Makes the first entry of the history from what older versions kept of the best play.</summary>
    private void RefitOldPerformances(TrackDataMetadata? chart)
    {
        if (chart == null || GetForChart(scores, chart) is not (> 0 and var best)) return;
        var index = GetSaveIndex(chart.DifficultyType);
        if (index < 0 || _hasRefittedOldPerformances[index]) return;
        _hasRefittedOldPerformances[index] = true;
        var version = chart.CompatibilityVersion;
        if (GetHistory(chart) != null) return;
        var old = performances.GetElementOrDefault(index);
        var sections = PlayStatePerformancePerSection.Parse(old.c >= version ? old.v : null);
        var record = new PlayStateStats(chart, best, GetForChart(streaks, chart), sections, healthRemaining: -1);
        if (record.finalScore > 0) AddToHistory(record, chart);
    }

    private void AddToHistory(PlayStateStats record, TrackDataMetadata chart) =>
        (Versioned<History>.For(ref SlotFor(ref hist, chart.DifficultyType), chart.CompatibilityVersion) ??= new History([])).Add(record);

    /// <summary>None while it is empty.</summary>
    private History? GetHistory(TrackDataMetadata chart)
    {
        var slot = hist.GetElementOrDefault(GetSaveIndex(chart.DifficultyType));
        return slot.c == chart.CompatibilityVersion ? slot.v : Array.Find(slot.others ?? [], other => other.c == chart.CompatibilityVersion).v;
    }

    private static void Raise(ref Versioned<int> slot, int value, int version)
    {
        ref var known = ref Versioned<int>.For(ref slot, version);
        known = Math.Max(known, value);
    }

    /// <summary>Results on later versions count, too.</summary>
    private static int GetForChart(Versioned<int>[] values, TrackDataMetadata? chart)
    {
        if (chart == null) return 0;
        var slot = values.GetElementOrDefault(GetSaveIndex(chart.DifficultyType));
        var best = slot.c >= chart.CompatibilityVersion ? slot.v : 0;
        foreach (var other in slot.others ?? [])
            if (other.c >= chart.CompatibilityVersion) best = Math.Max(best, other.v);
        return best;
    }

    /// <summary>What is written for a difficulty without a place is lost.</summary>
    private static ref T SlotFor<T>(ref T[] values, TrackData.DifficultyType difficulty)
    {
        var index = GetSaveIndex(difficulty);
        if (index < 0) return ref DefaultRefValue<T>.Value;
        if (values.Length <= index) Array.Resize(ref values, index + 1);
        return ref values[index];
    }

    private static int GetSaveIndex(TrackData.DifficultyType difficulty)
    {
        var index = difficulty - TrackData.DifficultyType.Easy;
        return (uint)index < DifficultySaveCount ? index : -1;
    }
}
