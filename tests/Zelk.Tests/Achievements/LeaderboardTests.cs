/*
 * Checks both directions of a leaderboard: rows that a service returned are filtered, ordered and
 * ranked, and a failed play is packed into a submission. Rows are written as short texts, which
 * Parse turns into entries with encoded metadata, and FilterResults then works on the list of the
 * result in place. The remaining tests call small static helpers of the displays directly.
 */
using Zelk.Services;
using Entry = Zelk.Services.LeaderboardResult.LeaderboardEntry;

namespace Zelk.Tests.Achievements;

/// <summary>Scores on their way to a leaderboard, and what comes back from one.</summary>
public sealed class LeaderboardTests
{
    /// <summary>
    /// Shared by the tests and only read. The maximum score lies far above the values in the rows,
    /// so none of these is dropped for being too high.
    /// </summary>
    private static readonly TrackDataMetadata Chart = new() { MaxScore = 100_000, MaxTieBreaker = 50 };

    /// <summary>Each row: the value, then the score and the build that came with it, and the rank that the service gave.</summary>
    [Theory]
    [InlineData("2000 1000 150 1", "")]
    [InlineData("2000 1000 100 1", "2000#1")]
    [InlineData("2000 1995 150 1", "2000#1")]
    [InlineData("2000 1991 150 1", "")]
    [InlineData("2000 -2147483648 150 1", "")]
    [InlineData("900 900 150 1, 700 700 150 2, 700 700 150 3, 950 950 150 4, 600 600 150 5", "950#1 900#2 700#3 700#3 600#5")]
    [InlineData("900 900 150 1, 700 700 150 250 own", "900#1 700#250")]
    [InlineData("900 900 150 1, 700 700 150 0 own", "900#1 700#2")]
    public void Rows_are_checked_put_in_order_and_ranked(string rows, string shown)
    {
        using var host = new TestHost();
        var result = new TrackLeaderboardResult(LeaderboardGameType.Track, Chart, null, "", 10, LeaderboardRequestType.GlobalTop);
        foreach (var row in rows.Split(", ")) result.AddEntry(Parse(row));
        // A value must agree with the score in its metadata: at build 150 a gap of 5 passes, while
        // 9 or 1000 drops the row. At build 100 even a gap of 1000 passes. With the lowest int the
        // difference does not fit into an int, and the row must still go.
        result.FilterResults();
        // Equal values share a rank and the next one skips: 950, 900, 700, 700, 600 give 1, 2, 3,
        // 3, 5. The player's own row keeps a rank such as 250 that the service gave, but with 0 it
        // is ranked by its place in the list.
        Assert.Equal(shown, string.Join(' ', result.leaderboardEntries.Select(static entry => $"{entry.DisplayValue}#{entry.Position}")));
    }

    /// <summary>Also where the value is told anew from what came with it, and where nothing came.</summary>
    [Theory]
    [InlineData(12, 40, 41, "12 40 41")]
    [InlineData(12, 12, 41, "12 13 41")]
    [InlineData(0, 0, 0, "1 2 3")]
    public void Friends_keep_the_ranks_that_they_have_among_all(int first, int second, int third, string shown)
    {
        using var host = new TestHost();
        var result = new TrackLeaderboardResult(LeaderboardGameType.Track, Chart, null, "", 10, LeaderboardRequestType.Friends);
        var about = new LeaderboardSubmissionMetaData(null) { score = Chart.MaxScore, tiebreakerScore = 7, buildNumber = 150 };
        // The value is saved with a tiebreaker of 0 while the metadata says 7, so the value has to
        // be worked out anew without losing the rank.
        result.AddEntry(new Entry { Value = Chart.GetSaveInt(Chart.MaxScore, 0), MetaData = about.ToIntArray(), Position = first });
        result.AddEntry(new Entry { Value = 700, Position = second });
        result.AddEntry(Parse($"600 600 150 {third}"));
        result.FilterResults();
        // Given ranks stay as they are, gaps included. A lower score cannot share the rank of a
        // higher one, so 12, 12 becomes 12, 13; ranks of 0 are filled in as 1, 2, 3.
        Assert.Equal(shown, string.Join(' ', result.leaderboardEntries.Select(static entry => entry.Position)));
    }

    [Fact]
    public void Only_who_is_known_can_be_there_twice()
    {
        using var host = new TestHost();
        var result = new ZelkLeaderboardResult(LeaderboardGameType.Track, "", 10, LeaderboardRequestType.GlobalTop);
        foreach (var id in new[] { "a", null, "b", "a", null }) result.AddEntry(new Entry { PlayerId = id });
        LeaderboardsDisplay.RemoveDuplicates(result);
        // The first row of a known player stays and later ones go. Rows without an id cannot be
        // told apart, so both of them stay.
        Assert.Equal(["a", null, "b", null], result.leaderboardEntries.Select(static entry => entry.PlayerId));
    }

    [Theory]
    [InlineData(0, false, true)]
    [InlineData(1, false, true)]
    [InlineData(2, false, false)]
    [InlineData(2, true, true)]
    public void A_failed_play_hands_in_what_it_had_then_unless_the_player_keeps_it(int disabled, bool isOneShot, bool isTaken)
    {
        using var game = new WholeGame();
        PlayerSettingsData.Instance!.DisableLeaderboardTypes!.Value = disabled;
        var play = new PlayKit(game).Play();
        play.TrackDataSetup!.SetupParameters.isOneShot = isOneShot;
        var end = play.TrackData!.GameplayEndTick;
        // Multiplying as long before dividing keeps the product from overflowing. The failure then
        // falls at 40 percent of the song, which is the progress of 0.4 expected below.
        play.CurrentTrackTick = new TrackTick((long)end * 4 / 10);
        play.Health = 0;
        play.Complete(success: false);
        var score = play.ScoreState!.failedState!.Value.scoreAtFailure;
        // Moving the play on to its end makes its total score grow past the score at failure, so a
        // submission that read the current state would be found out.
        play.CurrentTrackTick = end;

        var submission = LeaderboardSubmissionHelper.SubmitTrackLeaderboard(play);
        Assert.Equal(isTaken, submission != null);
        if (submission == null) return;
        var about = new LeaderboardSubmissionMetaData(null);
        Assert.True(about.ProcessFromRawMetaData(submission.metaData));
        Assert.Equal((0, score, 0.4f), (about.health, about.score, about.progress));
        // The numbers are encoded in the raw metadata: the score is not there in plain form and
        // comes back only through ProcessFromRawMetaData.
        Assert.DoesNotContain(score, submission.metaData!);
        Assert.True(submission.Submitted && play.TotalScore > score);
    }

    /// <summary>
    /// The size is the number of bands divided by the 25 bars that fit, rounded up: 60 bands make
    /// 2.4, so 3 bands share a bar.
    /// </summary>
    [Theory]
    [InlineData(20, 1)]
    [InlineData(50, 2)]
    [InlineData(60, 3)]
    public void Many_bands_of_scores_share_bars(int bands, int size) => Assert.Equal(size, LeaderboardBinsDisplay.GetGroupSize(bands, 25));

    [Fact]
    public void The_time_to_the_next_table_counts_down()
    {
        Assert.Equal((3, 5, 7), LeaderboardsDisplay.GetCountdown(LeaderboardGameType.Weekly, ((3 * 24 + 5) * 60 + 7) * 60));
        // A daily table counts hours, minutes and seconds, so 3725 seconds are 1, 2, 5; a weekly
        // one counts days, hours and minutes.
        Assert.Equal((1, 2, 5), LeaderboardsDisplay.GetCountdown(LeaderboardGameType.Daily, 3725));
    }

    /// <summary>
    /// The words are value, score, build and rank, split by single spaces; any fifth word marks the
    /// row as the player's own.
    /// </summary>
    private static Entry Parse(string row)
    {
        var words = row.Split(' ');
        var about = new LeaderboardSubmissionMetaData(null) { score = int.Parse(words[1]), buildNumber = int.Parse(words[2]) };
        return new Entry { Value = int.Parse(words[0]), MetaData = about.ToIntArray(), Position = int.Parse(words[3]), IsCurrentPlayer = words.Length > 4 };
    }
}
