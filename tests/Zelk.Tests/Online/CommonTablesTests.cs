/*
 * Sends scores to scripted tables and checks what the game makes of their answers. The tests of
 * the service alone get it from Start; the others hand the scripted services to a WholeGame
 * through its prepare step, then use the menus or let Play perform a song. Either way
 * OnlineServices is filled before the providers need it. A table is found by the name that
 * GetSafeLeaderboardKey makes of a song's key, so tests that add rows beforehand use the same
 * method to put them where the game will look.
 */
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Gameplay;
using Zelk.Tests.Menus;
using Zelk.UI;
using RequestState = Zelk.Services.LeaderboardResult.RequestState;

namespace Zelk.Tests.Online;

/// <summary>Tables of scores that all players share.</summary>
public sealed class CommonTablesTests
{
    /// <summary>
    /// xUnit makes a new instance for each test, so no rows pass from one to another.
    /// </summary>
    private readonly ScriptedBoards _boards = new();

    /// <summary>
    /// Letters become small, spaces become underscores, and other signs drop out: of "Été à K."
    /// only t, two spaces and K are left, which gives t__k. A long title loses its end while
    /// difficulty and number stay behind it; 40 letters without any underscore are cut to 35.
    /// </summary>
    [Theory]
    [InlineData("DI3_Short_Normal_2", "di3_short_normal_2")]
    [InlineData("DI3_My Long Song Name Of Many Words Here_Expert_3", "di3_my_long_song_name_of_many_words_expert_3")]
    [InlineData("DI3_Été à K._Easy_4", "di3_t__k_easy_4")]
    [InlineData("abcdefghijabcdefghijabcdefghijabcdefghij", "abcdefghijabcdefghijabcdefghijabcde")]
    [InlineData("DI3_zelk_Expert_12_48", "di3_zelk_expert_12_48")]
    public void A_table_has_a_name_that_services_take(string key, string name) => Assert.Equal(name, Player_EngineGamingServices.GetSafeLeaderboardKey(key));

    /// <summary>The service takes none of their letters. Players' songs are told apart by their notes.</summary>
    [Fact]
    public void Songs_in_other_scripts_have_tables_of_their_own()
    {
        string[] titles = ["夜明け", "夕焼け", "夜明け feat. Ada", "夕焼け feat. Ada", "Рассвет", "Закат", "???", "É",
            "夜明けの長い長い題名 With Many More Words Behind It", "夕焼けの長い長い題名 With Many More Words Behind It"];
        var names = titles.Select(static title => Player_EngineGamingServices.GetSafeLeaderboardKey($"DI3_{title}_Easy_4")).ToArray();
        // Distinct drops repeats, so the two are equal only if no titles share a name, even those
        // without a single letter that the service takes.
        Assert.Equal(names, names.Distinct());
        Assert.All(names, static name => Assert.Matches("^di3_[a-z0-9_]{1,35}_easy_4$", name));
        // In a key with CSTM the title may vanish and leave two underscores side by side, as the
        // last part tells such songs apart.
        Assert.Equal("di3_cstm__easy_1f", Player_EngineGamingServices.GetSafeLeaderboardKey("DI3_CSTM_夜明け_Easy_1f"));
    }

    [Fact]
    public void A_score_comes_back_as_it_was_sent_and_a_bad_row_costs_only_itself()
    {
        using var host = new TestHost();
        var service = Start(host);
        int[] about = [5, -1, int.MaxValue, 0, 7];
        var submission = new LeaderboardSubmission { key = "DI3_Song_Easy_1", score = 500, metaData = about };
        service.SetLeaderboardValue(submission);
        // The download has to wait for this, or the player's own row could be missing from it.
        host.StepUntil(() => submission.Submitted);
        // Bo leads, but his data can't be read and his row falls out. The others keep their
        // places, so ada is second and not first. Having no data, as in the next row, is no error,
        // and the line break in that name becomes a space.
        _boards.Add("di3_song_easy_1", "bo", "Bo", 900, "{ no JSON");
        _boards.Add("di3_song_easy_1", "cy", " C\ny ", 400, null);
        var result = new ZelkLeaderboardResult(LeaderboardGameType.Track, "DI3_Song_Easy_1", 10, LeaderboardRequestType.GlobalTop);
        service.DownloadLeaderboard(result);
        host.StepUntil(() => result.IsComplete);
        Assert.Equal(RequestState.Success, result.State);
        Assert.Equal(["ada 500 2", "C y 400 3"], result.leaderboardEntries.Select(static row => $"{row.DisplayName} {row.Value} {row.Position}"));
        Assert.Equal(about, result.playerEntry.MetaData);

        _boards.Broken.Add("di3_song_easy_1");
        // The same result is used again; rows left from the first download would spoil the count
        // of zero below.
        result.Clear();
        service.DownloadLeaderboard(result);
        host.StepUntil(() => result.IsComplete);
        Assert.Equal((RequestState.Failed, 0), (result.State, result.leaderboardEntries.Count));
    }

    [Fact]
    public void A_play_stands_in_the_table_of_all_players_with_its_rank()
    {
        var games = new ScriptedGames(new(), "ada");
        using var game = new WholeGame(prepare: () => (OnlineServices.Games, OnlineServices.Boards) = (games, _boards));
        game.Settle();
        var song = TrackListSystem.PrimaryTrackList!.Handles[0];
        var chart = song.TrackDataMetadata!.GetMetadataForDifficulty(TrackData.DifficultyType.Easy)!;
        var board = Player_EngineGamingServices.GetSafeLeaderboardKey(song.GetLeaderboardAndStatsKey(TrackData.DifficultyType.Easy, null)!);
        // Marisol already has the chart's MaxScore, and the play still has to come out above her.
        // The names are to appear letter for letter, with their angle brackets and in their own
        // script.
        foreach (var (name, score) in new[] { ("Marisol", chart.MaxScore), ("K0bo", 900), ("<b>Ünal</b>", 700), ("Ирина", 300) })
            _boards.Add(board, name, name, chart.GetSaveInt(score, 0), null);
        Play(game, song);
        Assert.NotEmpty(games.Achievements);

        GameStates.LevelSelect.BecomeActive();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        var player = MenuPlayer.With(MenuPlayer.Device.Keyboard, game);
        player.Agree(game);
        ZuSelectionListMenu.Instance!.ScrollToTrack(song);
        ZuSelectionListMenu.Instance.tabGroup!.ChangeSelectedTab("BestPlays");
        game.StepUntil(static () => Scene.Find<LeaderboardElement>() != null);
        Window.OpenOffscreen(new Int2(1280, 720));
        game.Host.Step(60);
        Picture.Keep("common-table");
        var table = Scene.Find<LeaderboardsDisplay>()!;
        // Sorted by their position in the list, so that the comparison doesn't hang on the order
        // in which the active items are kept.
        var rows = table.SceneObject.Get<ZuSelectionListDisplay>()!.ActiveItems.Cast<LeaderboardElement>().OrderBy(static row => row.listIndex.y).ToArray();
        Assert.Equal(["1 ada", "2 Marisol", "3 K0bo", "4 <b>Ünal</b>", "5 Ирина"],
            rows.Select(static row => $"{row.placeText!.Text} {row.playerNameText!.Text}"));
    }

    [Fact]
    public void Who_does_not_want_it_stands_in_no_table()
    {
        using var game = new WholeGame(prepare: () => (OnlineServices.Games, OnlineServices.Boards) = (new ScriptedGames(new(), "ada"), _boards));
        game.Settle();
        GameStates.FindRelativeToDeepestState("CustomiseSettings").BecomeActive();
        game.Settle();
        var settings = new List<ZuNavigableOptionMultiChoice_IntValue>();
        ZuCustomiseMenu.Instance!.SceneObject.GetAllInDescendants(settings);
        settings.Single(static setting => setting.ValueName == nameof(PlayerSettingsData.DisableLeaderboardTypes))
            .SceneObject.Get<ZuNavigableOptionMultiChoice>()!.ChangeOption(2, instant: true);
        game.Host.Step(2);
        Play(game, TrackListSystem.PrimaryTrackList!.Handles[0]);
        // A late submission would show during these steps. Not even an empty table may come of the
        // play.
        game.Host.Step(120);
        Assert.Empty(_boards.Boards);
    }

    [Fact]
    public void Who_signs_in_late_can_hand_in_the_sum_of_a_pack()
    {
        // Refused at first, so that the game runs without a signed-in player and the menu offers
        // to sign in.
        var games = new ScriptedGames(new(), "ada") { Refuses = true };
        using var game = new WholeGame(prepare: () => (OnlineServices.Games, OnlineServices.Boards) = (games, _boards));
        game.Settle();
        GameStates.LevelSelect.BecomeActive();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        var (player, menu) = (MenuPlayer.With(MenuPlayer.Device.Keyboard, game), ZuSelectionListMenu.Instance!);
        player.Agree(game);
        menu.tabGroup!.ChangeSelectedTab("BestPlays");
        game.StepUntil(static () => Scene.Find<LeaderboardTabHandler>() != null);
        Window.OpenOffscreen(new Int2(1280, 720));
        game.Host.Step(60);
        Picture.Keep("common-table-signed-out");
        Window.Close();
        games.Refuses = false;
        player.Use(menu, "Sign in", staysInMenus: false);
        game.StepUntil(() => _boards.PlayerName != null);
        // The button is gone, and the focus finds another one.
        game.Host.Step(20);
        player.Use(menu, "Pack table");
        player.Use(menu, "Submit");
        // Nothing has been played in this game, so the table of the pack is the only one to
        // appear.
        game.StepUntil(() => _boards.Boards.Count == 1);
        Assert.StartsWith("di3_zelk_", _boards.Boards.Keys.Single());
        game.Host.Step(200);
        Window.OpenOffscreen(new Int2(720, 1280));
        game.Host.Step(60);
        Picture.Keep("common-table-pack");
    }

    [Fact]
    public void The_sum_of_a_pack_leaves_out_songs_whose_tables_do_not_answer()
    {
        using var game = new WholeGame(prepare: () => (OnlineServices.Games, OnlineServices.Boards) = (new ScriptedGames(new(), "ada"), _boards));
        var main = TrackListSystem.PrimaryTrackList!;
        var pack = DataAsset.Create<TrackList>("Pack");
        // Twelve songs, however few there are: with 8 tracks, the first four would come twice.
        pack.tracks = [.. Enumerable.Range(0, 12).Select(i => main.tracks[i % main.tracks.Count])];
        TrackListSystem.Instance!.AddTrackList(pack);
        // The metadata comes in while the game steps, and both the names of the tables and the
        // scores below are made from it.
        game.StepUntil(() => pack.Handles.Count == 12 && pack.Handles.All(static song => song.TrackDataMetadata != null));
        var boards = pack.Handles.Select(
            static song => Player_EngineGamingServices.GetSafeLeaderboardKey(song.GetLeaderboardAndStatsKey(TrackData.DifficultyType.Easy, null)!)).ToArray();
        for (var i = 0; i < 12; i++)
            _boards.Add(boards[i], "id of ada", "ada",
                pack.Handles[i].TrackDataMetadata!.GetMetadataForDifficulty(TrackData.DifficultyType.Easy)!.GetSaveInt(100, 3), null);
        // Only tables that belong to one song will do. If two songs shared the broken one, both
        // would be missing from the sum, and it would fall short of 1000.
        var single = boards.GroupBy(static board => board).Where(static group => group.Count() == 1).Select(static group => group.Key).ToArray();
        // One says that it can't, the other one nothing at all.
        _boards.Broken.Add(single[0]);
        _boards.Silent.Add(single[1]);

        // Without a name the pack has no table.
        Assert.Equal(RequestState.Failed, Submit().State);
        pack.skuId = "pack";
        var sum = Submit();
        // Twelve songs with 100 each, less the two without an answer, make 1000. The progress
        // still has to end at 1, so a silent table can't hold up the rest.
        Assert.Equal((RequestState.Success, 1f, 1000), (sum.State, sum.Progress, sum.Submission!.score));
        Assert.Equal(1000, _boards.Boards.Single(static board => board.Key.StartsWith("di3_pack_easy_12_")).Value.Single().Score);
        // Twelve songs are asked about, but no more than ten requests run at the same time.
        Assert.Equal(10, _boards.MostAtOnce);
        // Now every table is broken, the pack's own included, and the submission must say that it
        // failed.
        _boards.Broken.UnionWith(_boards.Boards.Keys);
        Assert.Equal(RequestState.Failed, Submit().State);

        TrackListLeaderboardSubmissionWrapper Submit()
        {
            var wrapper = new TrackListLeaderboardSubmissionWrapper(pack, TrackData.DifficultyType.Easy);
            // The wrapper is moved on by hand, with one Update for each check. Failed counts as
            // later than Success in the order of states, so either of them ends the wait.
            game.StepUntil(() =>
            {
                wrapper.Update();
                return wrapper.State >= RequestState.Success;
            });
            return wrapper;
        }
    }

    /// <summary>With keys, to its end.</summary>
    private static void Play(WholeGame game, MetadataHandle song)
    {
        LoadIntoPlayingGameState.LoadTrack(new PlayableTrackDataSetup(song, TrackData.DifficultyType.Easy, default), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        var (hand, play) = (new ScriptedPlayer.WithKeyboard(game.Host), Track.PlayStates[0]);
        // At most 14400 frames, which is four minutes at 60 a second, so that a song that never
        // completes can't hold the test for ever.
        for (var frame = 0; frame < 60 * 240 && !play.Completed; frame++)
        {
            // The hand acts before the step, so it is given the tick one frame ahead, where the
            // song will be when the keys are heard.
            hand.Act(play, play.CurrentTrackTick + TrackTick.OneSecond / 60, 1f / 60f);
            game.Host.Step();
        }
        game.StepToResults();
    }

    /// <summary>
    /// OnlineServices has to be filled before InitServices sets up the providers that use it. The
    /// player's name marks the end of signing in; only then is there a signed-in provider to
    /// return.
    /// </summary>
    private ILeaderboardsService Start(TestHost host)
    {
        (OnlineServices.Games, OnlineServices.Boards) = (new ScriptedGames(new(), "ada"), _boards);
        var manager = new PlayerServiceManager();
        manager.InitServices([typeof(Player_GooglePlay), typeof(Player_EngineGamingServices)]);
        host.StepUntil(() => _boards.PlayerName != null);
        return manager.GetPreferredSignedInServiceProvider<ILeaderboardsService>()!;
    }
}
