using Zelk.Tests.Chart;

namespace Zelk.Tests.Gameplay;

/// <summary>Which medal how good a play brings.</summary>
public class MedalTableTests(ITestOutputHelper output)
{
    private const int RankC = 3, RankB = 5;

    /// <summary>Set, every chart is played several times over, which takes some minutes; see what it prints. Else some are, once.</summary>
    private static readonly bool PlaysAll = Environment.GetEnvironmentVariable("ZELK_PLAY_ALL") != null;

    [Theory]
    [InlineData(0.19)]
    [InlineData(0.1)]
    [InlineData(0.03)]
    [InlineData(0.01)]
    [InlineData(0)]
    public void Good_play_earns_a_medal(double forgotten)
    {
        for (var song = 0; ; song += PlaysAll ? 1 : 3)
            for (var difficulty = 0; ; difficulty += PlaysAll ? 1 : 2)
            {
                if (CanPlay(song, difficulty, forgotten)) continue;
                if (difficulty == 0) return;
                break;
            }
    }

    /// <returns>False when there is no such chart.</returns>
    private bool CanPlay(int song, int difficulty, double forgotten)
    {
        var host = new TestHost();
        GameTuning.Load();
        ClipInfo.ClipLengths = new SongTests.FileLengths();
        if (ContentSongs.In("MainSongs").ElementAtOrDefault(song) is not { } info ||
            ContentSongs.ChartsOf(info).ElementAtOrDefault(difficulty) is not { } chart)
        {
            host.Dispose();
            return false;
        }
        ContentSongs.LoadClip(chart);
        using var run = new SongRun(chart, host);
        run.Run(new ForgetfulPlayer(run.Rig.Host, forgotten, seed: song));
        var play = SongRun.Play;
        var most = play.MaxPossibleScoreState;
        var hits = 100.0 * play.ScoreState!.CurrentTotals.totalNotesHit / most.TotalHitableNotes;
        var rank = play.playStateStatus == PlayStateStatus.Failure ? 0 : TrackDataMetadata.GetRankIndex(play.TotalScore, most.MaxPossibleScore);
        var points = 100.0 * play.TotalScore / most.MaxPossibleScore;
        var told = $"{chart.Name}: {hits:0.0} % hit, {points:0.0} % of the points, {TrackDataMetadata.RankConversion[rank].rank}";
        output.WriteLine(told);
        // In a chart of few notes one more or less is much.
        if (most.TotalHitableNotes < 100) return true;
        Assert.True(hits > 80.0 || rank == 0, told);
        Assert.True(hits < 97.0 || rank >= RankC, told);
        Assert.True(hits < 99.0 || rank >= RankB, told);
        return true;
    }
}
