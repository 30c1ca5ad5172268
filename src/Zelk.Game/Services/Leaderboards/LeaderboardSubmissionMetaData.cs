namespace Zelk.Services;

/// <summary>What is kept with a score: ten numbers, each in its place.</summary>
public sealed class LeaderboardSubmissionMetaData : ILeaderboardMetaData
{
    public const int Size = 10;

    /// <summary>Tables hold scores that were mixed with it: it never changes.</summary>
    private const int xor = 0x2D5A_71C3;

    private const float WholeProgress = 10_000f;

    /// <summary>At the end; 0 for a play that failed.</summary>
    public int health;
    public int buildNumber = ZelkBuildInfo.BuildNumberInt;
    public int exeRevisionNumber = ZelkBuildInfo.RevisionVersionNumber;

    /// <summary>How many songs the game had.</summary>
    public int tracklistSize = TrackListSystem.PrimaryTrackList.FilteredCount();
    public int trackDataVersion;

    /// <summary>The longest one.</summary>
    public int streak;
    public FullComboState fullComboState;
    public int tiebreakerScore;

    private int _progress, _scoreHash;

    public LeaderboardSubmissionMetaData(PlayState? playState)
    {
        if (playState is not { ScoreState: { } state, TrackData: { } track }) return;
        var totals = state.CurrentTotals;
        var tick = playState.CurrentTrackTick;
        score = state.TotalScore;
        health = playState.Health;
        if (state.failedState is { } failure)
            (totals, tick, score, health) = (failure.cachedTotals, failure.tick, failure.scoreAtFailure, 0);
        (tiebreakerScore, streak) = (totals.flawlessPlusCount, totals.maxCombo);
        fullComboState = totals.comboState ?? FullComboState.PerfectPlus;
        trackDataVersion = track.TrackDataSections.GetFirstElementOrDefault().trackData.Alive()?.revisionVersion ?? 0;
        progress = tick.LinearMap(TrackTick.Zero, track.GameplayEndTick).Clamp01();
    }

    public int score { get => _scoreHash ^ xor; set => _scoreHash = value ^ xor; }

    /// <summary>How much of the chart was played, from 0 to 1.</summary>
    public float progress { get => _progress / WholeProgress; set => _progress = (value * WholeProgress).RoundToInt(); }

    public int[] ToIntArray() =>
    [
        health, buildNumber, exeRevisionNumber, tracklistSize, _progress, _scoreHash, trackDataVersion, streak, (int)fullComboState, tiebreakerScore,
    ];

    public bool ProcessFromRawMetaData(int[]? dataArray)
    {
        if (dataArray is not { Length: > 0 }) return false;
        (health, buildNumber, exeRevisionNumber, tracklistSize, _progress) = (At(0), At(1), At(2), At(3), At(4));
        (_scoreHash, trackDataVersion, streak, fullComboState, tiebreakerScore) = (At(5), At(6), At(7), (FullComboState)At(8), At(9));
        return true;

        int At(int slot) => slot < dataArray.Length ? dataArray[slot] : 0;
    }

    /// <summary>Fills what is there already, if it is of this kind.</summary>
    public static bool FromIntArray(int[]? dataArray, ref ILeaderboardMetaData? metaData)
    {
        if (dataArray is not { Length: > 0 })
        {
            metaData = null;
            return false;
        }
        var own = metaData as LeaderboardSubmissionMetaData ?? new LeaderboardSubmissionMetaData(null);
        metaData = own;
        return own.ProcessFromRawMetaData(dataArray);
    }
}
