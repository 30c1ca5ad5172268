/*
 * Runs the whole game through finished songs or waiting time and checks when the rating view
 * appears, that it does not return once shown, and what each of its buttons leads to. Start builds
 * a game with the publisher's settings and sends opened addresses into _opened. Play takes one
 * song to its results with a good or a poor score, and Prompt then looks in the scene for the
 * view. A test that spans two starts hands the folder from EndAndKeep to the next Start and
 * deletes it at the end.
 */
using System.Text.RegularExpressions;
using Marlune.RateMeExperience;
using MarluneKit;
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;

namespace Zelk.Tests.Online;

/// <summary>Who likes the game is asked for a rating, once ever.</summary>
public sealed partial class RatingPromptTests
{
    /// <summary>
    /// Filled by UrlOpener, which Start points here. The test framework makes a new instance for
    /// each case, so it begins empty.
    /// </summary>
    private readonly List<Uri> _opened = [];

    /// <summary>
    /// Looked up anew at each read, so it turns null as soon as the view has left the scene.
    /// </summary>
    private static StandaloneMenu? Prompt => Scene.Find<RateMeView>()?.Get<StandaloneMenu>();

    [Fact]
    public void It_comes_after_the_sixth_song_if_that_went_well_and_never_again()
    {
        string kept;
        using (var game = Start())
        {
            // The songs below count on from four: the fifth goes well but is too early, the sixth
            // is late enough but goes badly, and the next good one brings the prompt.
            PlayerStatsStore.Instance!.GamesStarted!.Value = 4;
            Play(game, isGood: true);
            Assert.Null(Prompt);
            Play(game, isGood: false);
            Assert.Null(Prompt);
            Play(game, isGood: true);
            Assert.NotNull(Prompt);
            Window.OpenOffscreen(new Int2(1280, 720));
            game.Host.Step(60);
            Picture.Keep("rating-prompt");
            Window.Close();

            // People look at other windows all the time.
            App.ReportFocus(false);
            game.Host.Step(3);
            App.ReportFocus(true);
            game.Host.Step(3);
            // Closing without an answer uses up the one showing: the good song that follows must
            // not bring it back.
            game.Press(KeyCode.Escape);
            Assert.Null(Prompt);
            Play(game, isGood: true);
            Assert.Null(Prompt);
            // The next start reads this folder, which shows that the showing is remembered in the
            // save and not just in memory.
            kept = game.EndAndKeep();
        }
        using var next = Start(saved: kept);
        Play(next, isGood: true);
        Assert.Null(Prompt);
        Directory.Delete(kept, recursive: true);
    }

    [Theory]
    [InlineData("https://example.org/zelk", true)]
    [InlineData("", false)]
    public void After_the_sixteenth_song_it_comes_however_that_went_but_not_without_a_page(string page, bool comes)
    {
        using var game = Start(page: page);
        PlayerStatsStore.Instance!.GamesStarted!.Value = 14;
        Play(game, isGood: false);
        Assert.Null(Prompt);
        Play(game, isGood: false);
        Assert.Equal(comes, Prompt != null);
        // Where no prompt came, the flag has to stay 0, or the only showing would be spent on
        // something nobody saw.
        Assert.Equal(comes ? 1 : 0, PlayerSettingsData.Instance!.HasShownRateMe!.Value);
    }

    [Fact]
    public void A_publisher_can_have_it_come_by_itself_after_some_minutes_but_not_at_every_start()
    {
        string kept;
        using (var game = Start(minutes: 2.5f))
        {
            Assert.Null(Prompt);
            // 500 steps of 0.25 s are 125 s, short of the 150 s in 2.5 minutes. The 110 steps
            // after that bring it to 152.5 s.
            game.Host.Step(500, seconds: 0.25);
            Assert.Null(Prompt);
            game.Host.Step(110, seconds: 0.25);
            Assert.NotNull(Prompt);
            kept = game.EndAndKeep();
        }
        using var next = Start(saved: kept, minutes: 2.5f);
        // Again 152.5 s, so the prompt stays away because of the kept save and not for want of
        // time.
        next.Host.Step(610, seconds: 0.25);
        Assert.Null(Prompt);
        Directory.Delete(kept, recursive: true);
    }

    [Theory]
    [InlineData(MenuPlayer.Device.Keyboard, 1280, 720)]
    [InlineData(MenuPlayer.Device.Gamepad, 720, 1280)]
    [InlineData(MenuPlayer.Device.Mouse, 800, 600)]
    public void Every_device_answers_it(MenuPlayer.Device device, int width, int height)
    {
        using var game = Start(new Int2(width, height), events: "https://example.org/events");
        game.Settle();
        var told = new List<string>();
        // Collects the log from here on. The events checked at the end are picked out of these
        // lines.
        Log.Written += (_, line) => told.Add(line);
        var player = MenuPlayer.With(device, game);
        RateMeManager.Instance!.ShowPopup();
        game.Host.Step(60);
        Picture.Keep($"rating-prompt-{width}x{height}");
        // What the game has to say comes first.
        ModalMessageDialog.Instance!.AddMessage("A new difficulty is open.", null, ModalMessageDialog.EmptyCallback, Strings.Accept);
        game.Settle();
        Picture.Keep($"rating-prompt-behind-{width}x{height}");
        // The message lies over the prompt and has to be answered first. The prompt beneath must
        // then take the same device's input again.
        player.Use(ModalMessageDialog.Instance, "Affirmative");
        game.Settle();
        player.Use(Prompt!, "Close");
        Assert.Null(Prompt);
        // ShowPopup is not bound by the rule of one showing, so one game can go through all three
        // answers.
        RateMeManager.Instance.ShowPopup();
        game.Settle();
        player.Use(Prompt!, "Contact");
        Assert.Null(Prompt);
        RateMeManager.Instance.ShowPopup();
        game.Settle();
        player.Use(Prompt!, "Rate");
        // Unlike the other two buttons, Rate leaves the view open. Only the return of the focus
        // closes it.
        Assert.NotNull(Prompt);

        // Whoever comes back from the game's page has answered.
        App.ReportFocus(false);
        App.ReportFocus(true);
        game.Host.Step(2);
        Assert.Null(Prompt);
        // Close opens nothing, Contact opens the help page and Rate the game's page, in the order
        // they were used.
        Assert.Equal(["/help", "/zelk"], _opened.Select(static address => address.AbsolutePath));
        game.Settle();
        // The view must also give up its place as the current menu, or input would still go to a
        // menu that is gone.
        Assert.IsNotType<StandaloneMenu>(GameStateManager.Instance!.CurrentMenu);
        // Each of the three ShowPopup calls gives a bare "Viewed". An event without button text
        // leaves the second group empty, and Trim takes off the space that remains.
        Assert.Equal(
            ["Viewed", "Clicked Close", "Viewed", "Clicked Contact Us", "Viewed", "Clicked Leave Rating", "Viewed Leave Rating", "Submitted"],
            told.Select(static line => ReviewEvent().Match(line)).Where(static match => match.Success)
                .Select(static match => $"{match.Groups[1]} {match.Groups[2]}".Trim()));
    }

    /// <summary>What is not sent stands in the log.</summary>
    [GeneratedRegex("""name: InGameReview(\w+) and .*?"eventSource":"ml_tq_demo",(?:"buttonText":"([^"]*)")?""")]
    private static partial Regex ReviewEvent();

    private WholeGame Start(Int2? window = null, string? saved = null, string page = "https://example.org/zelk", string events = "", float minutes = 0f)
    {
        var game = new WholeGame(window, saved, () =>
        {
            var settings = PublisherSettings.Instance;
            (settings.gamePage, settings.helpPage, settings.eventsAddress) = (page, "https://example.org/help", events);
            settings.ShowRateMeAfterMinutes = minutes;
        });
        // Set after the game is built, so that it replaces whatever the start has put there.
        UrlOpener.Current = _opened.Add;
        return game;
    }

    /// <summary>As far as its results.</summary>
    private static void Play(WholeGame game, bool isGood)
    {
        var song = TrackListSystem.PrimaryTrackList!.Handles[0];
        LoadIntoPlayingGameState.LoadTrack(new PlayableTrackDataSetup(song, TrackData.DifficultyType.Easy, default), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        var play = PlayState.Active!;
        // Jumps to the end of the chart instead of playing it, so the score is only what is put in
        // below.
        play.CurrentTrackTick = play.TrackData!.GameplayEndTick;
        var score = play.ScoreState!.MultiplierChanges;
        // Four fifths of the maximum make a good result, for example 80,000 of 100,000. The
        // changed copy has to be written back to the last entry. A poor song keeps the score it
        // has without any notes played.
        if (isGood) score[^1] = score[^1] with { resultingScore = play.MaxPossibleScoreState.MaxPossibleScore * 4 / 5 };
        Track.CompleteSong();
        game.StepToResults();
        game.Host.Step(3);
    }
}
