/*
 * Follows best plays from their submission to the table that shows them, and to the files that
 * keep them. The first test runs a whole game, hands in scores through Submit and reads the
 * displayed rows. The second has no menus: Start makes a service manager with the offline provider
 * alone, and Download asks it for a table. There a manager is shut down before its files are
 * altered, and a new one is started to read them.
 */
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Chart;
using Zelk.UI;

namespace Zelk.Tests.Achievements;

/// <summary>The table of the player's best plays beside the songs.</summary>
public sealed class BestPlaysTests
{
    /// <summary>
    /// One open table is taken through its states in turn: filled, joined by a new score, given
    /// bars, failed, and gone. Each part relies on what the one before has left.
    /// </summary>
    [Fact]
    public void Twelve_plays_stand_in_order_with_their_ranks_and_the_last_one_is_marked()
    {
        using var game = new WholeGame();
        game.Settle();
        var song = TrackListSystem.PrimaryTrackList!.Handles[0];
        var chart = song.TrackDataMetadata!.GetMetadataForDifficulty(TrackData.DifficultyType.Easy)!;
        var key = song.GetLeaderboardAndStatsKey(TrackData.DifficultyType.Easy, null)!;
        GameStates.LevelSelect.BecomeActive();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Host.Step(30);
        ZuSelectionListMenu.Instance!.tabGroup!.ChangeSelectedTab("BestPlays");
        var failed = new PlayNumbers(0);
        var full = new PlayNumbers(100, FullComboState.Good);
        // The scores come out of order, with 900 twice for a shared place and the chart's maximum
        // for the perfect play.
        int[] scores = [500, 900, 300, 900, 1500, 100, 700, chart.MaxScore, 400, 200, 1100];
        // 1500 is a failed play with no health; 1100 and the maximum are full combos; the others
        // end with health 50 and no combo.
        foreach (var score in scores) Submit(key, chart, score, score switch { 1500 => failed, 1100 or > 1500 => full, _ => new PlayNumbers(50) });
        game.StepUntil(static () => Scene.Find<LeaderboardsDisplay>() != null);
        var table = Scene.Find<LeaderboardsDisplay>()!;
        game.StepUntil(() => table.currentLeaderboard?.leaderboardEntries.Count == 11);

        // The table is open already: the new score comes into it.
        Submit(key, chart, 600, new PlayNumbers(50));
        // Submit has left the 600 in s_activeSubmission, so it is this submission whose time is
        // put back by 3.
        LeaderboardSubmissionHelper.s_activeSubmission!.submittedAtTime -= 3;
        game.StepUntil(() => table.currentLeaderboard!.leaderboardEntries.Count == 12);
        game.Host.Step(3);
        // The active items are sorted by their index in the list, so that the checks below go by
        // place and not by the order in which rows were made.
        var rows = table.SceneObject.Get<ZuSelectionListDisplay>()!.ActiveItems.Cast<LeaderboardElement>().OrderBy(static row => row.listIndex.y).ToArray();
        // Both plays of 900 take place 4, and the 700 after them takes 6, as five plays are
        // better.
        Assert.Equal("1 2 3 4 4 6 7 8 9 10 11 12", string.Join(' ', rows.Select(static row => row.placeText!.Text)));
        Assert.Equal(["1,500", "1,100", "900", "900", "700", "600"], rows[1..7].Select(static row => row.scoreText!.Text));
        // The mark belongs to the play handed in last, the 600, and not to the best one; six
        // higher scores put it at index 6.
        Assert.Equal([6], Enumerable.Range(0, 12).Where(i => rows[i].enableForMainPlayer!.ActiveSelf));
        // The rank tells how a play went before it tells the score: a perfect full combo, a
        // failure, then a full combo after the usual rank. Only the plain 900 shows the rank of
        // its score alone.
        Assert.Equal("<size=75%>PFC</size>", rows[0].rankText!.Text);
        Assert.Equal("<size=70%>X</size>", rows[1].rankText!.Text);
        Assert.EndsWith("<size=70%>(FC)</size>", rows[2].rankText!.Text);
        Assert.Equal(chart.GetRankCalculatedFromScore(900), rows[3].rankText!.Text);

        // Only services know how the scores of all players are spread.
        var (bars, countdown) = (table.binsDisplay!, table.dailyLeaderboardCountdown!);
        Assert.False(bars.SceneObject.ActiveSelf || countdown.SceneObject.ActiveSelf);
        // The bars are one point wide and end one above the player's value, so that value falls
        // into the middle of the three.
        table.currentLeaderboard!.leaderboardBins =
            new LeaderboardBins { bins = [3, 5, 1], binWidth = 1, maxBinScore = table.currentLeaderboard.playerEntry.Value + 1 };
        game.Host.Step();
        Assert.True(bars.SceneObject.ActiveInHierarchy);
        // Heights are shares of the tallest bar: 3, 5 and 1 divided by 5. The player's own bar is
        // opaque and the others are faint.
        Assert.Equal([0.6f, 1f, 0.2f], bars.dataSamples);
        Assert.Equal([64, 255, 64], bars.elementColors.Select(static color => (int)color.a));

        // A service that does not answer leaves a word in place of the scores.
        table.currentLeaderboard.State = LeaderboardResult.RequestState.Failed;
        game.Host.Step(3);
        var failure = Assert.IsType<LeaderboardStatusDisplayElement>(Assert.Single(table.SceneObject.Get<ZuSelectionListDisplay>()!.ActiveItems));
        Assert.Equal("The download failed", failure.SceneObject.FindInDescendants<CustomUIText>()!.Text);

        // A chart with few notes has no table, and none of another song's.
        var own = (MultiAssetSaveFile)CustomSongs.Create()!.customFile!;
        // Three notes are too few for a table. The song must be written to disk before the list of
        // custom songs can find it, and its metadata must be ready before the menu moves there.
        own.GetAsset<TrackData>("Normal")!.SetNotes(ChartNotes.Parse("400:m 500:m 600:m"));
        own.MarkDirty();
        Assert.True(own.WriteToDiskIfDirty(force: true));
        game.StepUntil(static () => TrackListSystem.Instance!.CustomTrackList!.Handles is [var known] && known.IsMetadataReady(MetadataHandle.AlwaysRequired));
        ZuSelectionListMenu.Instance.ScrollToTrack(TrackListSystem.Instance!.CustomTrackList!.Handles[0]);
        game.StepUntil(() => table.currentLeaderboard == null);
    }

    [Fact]
    public void The_lowest_of_more_than_fifty_plays_goes_and_a_damaged_file_costs_only_its_own_table()
    {
        using var host = new TestHost();
        var manager = Start();
        var offline = manager.GetPreferredServiceProvider<ILeaderboardsService>()!;
        // As 7 and 50 have no common factor, i * 7 % 50 gives each number from 0 to 49 once, so
        // the scores are 100 to 149 in mixed order.
        for (var i = 0; i < 50; i++) offline.SetLeaderboardValue(new LeaderboardSubmission { key = "one", score = 100 + i * 7 % 50 });
        var last = new LeaderboardSubmission { key = "one", score = 120 };
        offline.SetLeaderboardValue(last);
        offline.SetLeaderboardValue(new LeaderboardSubmission { key = "two", score = 5 });
        offline.SetLeaderboardValue(new LeaderboardSubmission { key = "old", score = 6 });
        var one = Download(manager, "one");
        Assert.True(last.Submitted);
        // The 120 is the fifty-first play and pushes out the lowest, 100, which leaves 101 to 149
        // and a second 120.
        Assert.Equal((50, 101, 149), (one.leaderboardEntries.Count, one.leaderboardEntries[^1].Value, one.leaderboardEntries[0].Value));
        // Thirty scores, 149 down to the older 120, stand before the new one: among equals the
        // later play comes after.
        Assert.Equal((120, 30), (one.playerEntry.Value, one.playerEntryIndex));

        manager.Shutdown();
        var folder = Path.Combine(host.DataFolder, "Leaderboards");
        // The text breaks off inside its list and cannot be read; the other file is well formed,
        // with two rows of its own.
        File.WriteAllText(Path.Combine(folder, "two"), "{ \"LeaderboardInFile\": [ {");
        File.WriteAllText(Path.Combine(folder, "old"), """{"LeaderboardInFile":[{"DisplayName":"NA","Value":9},{"DisplayName":"NA","Value":8}]}""");
        manager = Start();
        Assert.Equal((50, 0, 2), (Count("one"), Count("two"), Count("old")));
        // Which play was the last is known only while the manager runs, so a fresh start has rows
        // but no entry of the player.
        Assert.False(Download(manager, "one").HasPlayerEntry);
        manager.Shutdown();

        // Plays join a table that another program has held, and the last of them is still known.
        manager = Start();
        host.ExpectErrors();
        // While the file is held it can be neither read nor written, so both plays have to wait in
        // memory. After its release the forced write joins them to the 9 and 8 on disk, which
        // makes four rows with the last play, 10, on top.
        using (new HeldFile(Path.Combine(folder, "old")))
            foreach (var score in (int[])[5, 10])
                manager.GetPreferredServiceProvider<ILeaderboardsService>()!.SetLeaderboardValue(new LeaderboardSubmission { key = "old", score = score });
        manager.WriteToDiskIfDirty(force: true);
        var old = Download(manager, "old");
        Assert.Equal((4, 10, 0), (old.leaderboardEntries.Count, old.playerEntry.Value, old.playerEntryIndex));
        manager.Shutdown();

        int Count(string key) => Download(manager, key).leaderboardEntries.Count;
    }

    private static PlayerServiceManager Start()
    {
        var manager = new PlayerServiceManager();
        manager.InitServices([typeof(Player_Offline)]);
        return manager;
    }

    private static ZelkLeaderboardResult Download(PlayerServiceManager manager, string key)
    {
        var result = new ZelkLeaderboardResult(LeaderboardGameType.Track, key, 50, LeaderboardRequestType.GlobalTop);
        manager.DownloadLeaderboard(result);
        return result;
    }

    private readonly record struct PlayNumbers(int Health, FullComboState Combo = FullComboState.None);

    /// <summary>
    /// The score goes in twice: plain in the metadata, and in the form of GetSaveInt as the value
    /// that tables are sorted by. Keeping the submission in s_activeSubmission makes it the
    /// player's latest.
    /// </summary>
    private static void Submit(string key, TrackDataMetadata chart, int score, PlayNumbers play)
    {
        var about = new LeaderboardSubmissionMetaData(null) { score = score, health = play.Health, fullComboState = play.Combo };
        var submission = new ZelkLeaderboardSubmission(LeaderboardGameType.Track)
        {
            key = key, score = chart.GetSaveInt(score, 0), metaData = about.ToIntArray(),
        };
        LeaderboardSubmissionHelper.SetLeaderboardValue(submission);
        LeaderboardSubmissionHelper.s_activeSubmission = submission;
    }
}
