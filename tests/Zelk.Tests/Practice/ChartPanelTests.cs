/*
 * Opens the song list of a whole running game and checks what its side panel shows for a song: the
 * earlier plays, the demands of the chart and the link of the artist. xUnit makes a new instance
 * for each test, so each gets its own game and keyboard player. Show brings a song into view and
 * gives the panel time to catch up; after it, Plays and Radar search the live scene anew at each
 * use.
 */
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;

namespace Zelk.Tests.Practice;

/// <summary>The panel beside the songs that speaks of the chart, in the whole game.</summary>
public sealed class ChartPanelTests : IDisposable
{
    private static readonly bool IsSeen = Environment.GetEnvironmentVariable("PICTURES") != null;

    private readonly WholeGame _game = new(IsSeen ? new Int2(1280, 720) : null);

    private readonly MenuPlayer _player;

    public ChartPanelTests() => _player = MenuPlayer.With(MenuPlayer.Device.Keyboard, _game);

    private static ZuSelectionListMenu Songs => ZuSelectionListMenu.Instance!;

    private static PreviousPerformancesGraph Plays => Songs.SceneObject.FindInDescendants<PreviousPerformancesGraph>()!;

    private static RadarGraph Radar => Songs.SceneObject.FindInDescendants<RadarGraph>()!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(12)]
    public void Earlier_plays_stand_in_their_order_and_the_chosen_one_fills_the_statistics(int count)
    {
        var song = TrackListSystem.PrimaryTrackList!.Handles[3];
        var chart = song.TrackDataMetadata!.GetMetadataForDifficulty(TrackData.DifficultyType.Easy)!;
        var history = new List<string>();
        // Play i scores (2 + i) / 16 of the maximum, so each beats the one before: three plays
        // give 2/16, 3/16 and 4/16. Inserting at 0 keeps the newest first, the order in which
        // Setup gets them.
        for (var i = 0; i < count; i++)
        {
            var play = new PlayStateStats { compatibility = 1, finalScore = chart.MaxScore * (2 + i) / 16, maxCombo = 10 + i };
            song.Stats!.UpdateStatsFromPlayStateStats(play, chart);
            history.Insert(0, play.ToString());
        }
        Show(song);
        // The game itself forgets the oldest ones.
        Plays.Setup(chart, history);
        _game.Host.Step(30);
        See($"plays-{count}");

        var points = Find<PreviousPerformancesGraph.DataPointInstance>();
        // At least ten points exist, and one line fewer than points: three plays give 10 points
        // and 9 lines with 3 points active, twelve plays give 12 and 11.
        Assert.Equal((Math.Max(count, 10), Math.Max(count, 10) - 1), (points.Count, Find<PreviousPerformancesGraph.LineInstance>().Count));
        Assert.Equal(count, points.Count(static point => point.SceneObject.ActiveSelf));
        Assert.Equal((1f, 0f), (points[0].rectTransform!.AnchorMin.X, points[^1].rectTransform!.AnchorMin.X));
        var statistics = Plays.driveExtendedStats!;
        var navigable = Plays.SceneObject.Get<ZuNavigable>()!;
        Assert.Equal(count > 0, navigable.navigable);
        // The best one, which is the latest here.
        Assert.Equal(count == 0 ? 0 : chart.MaxScore * (1 + count) / 16, statistics.score!.IntParam1);
        if (count == 0) return;

        navigable.BecomeSelected();
        _game.Host.Step(10);
        _player.Agree(_game);
        _game.Press(KeyCode.LeftArrow);
        // One step to the left reaches the play before the latest, i = count - 2, whose score is
        // count / 16 of the maximum: 3/16 for three plays.
        Assert.Equal((1, chart.MaxScore * count / 16), (statistics.HistoryIndex, statistics.score.IntParam1));
    }

    [Fact]
    public void A_hard_chart_asks_for_more_than_an_easy_one()
    {
        var song = TrackListSystem.PrimaryTrackList!.Handles[3];
        var easy = Ask(TrackData.DifficultyType.Easy);
        Assert.InRange(Ask(TrackData.DifficultyType.Hard), easy + 0.5f, 6f);

        float Ask(TrackData.DifficultyType difficulty)
        {
            // Set before Show, whose last 80 steps give the radar time to take up the chart of
            // this difficulty.
            PlayerSettingsData.Instance!.SelectedDifficulty = difficulty;
            Show(song);
            See($"demands-{difficulty}");
            return Radar.Values.Sum();
        }
    }

    [Fact]
    public void Two_kinds_of_notes_still_make_a_figure()
    {
        Show(TrackListSystem.PrimaryTrackList!.Handles[0]);
        See("demands-first");
        Assert.Equal(2, Radar.Values.Count(static value => value > 0f));
        // Two values above zero make two corners of their own, and the others fall together in a
        // third place. Rounding keeps tiny float differences from counting as places.
        Assert.Equal(3, Radar.cornerPointsFinal.Select(static corner => (MathF.Round(corner.X, 3), MathF.Round(corner.Y, 3))).Distinct().Count());
    }

    [Fact]
    public void The_page_of_an_artist_is_a_link_and_a_code()
    {
        const string page = "https://example.org/night-ferry";
        var song = TrackListSystem.PrimaryTrackList!.Handles[3];
        song.TrackInfoMetadata!.spotifyLink = new TrackInfoMetadata(new TrackInfo { spotifyLink = page }).spotifyLink;
        Show(song);
        See("artist");
        var code = Songs.SceneObject.FindInDescendants<QRCodeDisplay>()!;
        Assert.Equal((page, 37), (code.Payload, code.ModuleCount));
        var opened = "";
        // Records the address instead of opening it, so that the button can be judged by what it
        // leaves in opened.
        UrlOpener.Current = address => opened = address.AbsoluteUri;
        _player.Use(Songs, "Open");
        Assert.Equal(page, opened);

        Show(TrackListSystem.PrimaryTrackList.Handles[2]);
        Assert.False(code.SceneObject.ActiveInHierarchy);
    }

    /// <summary>
    /// Scrolling only starts the change, so the order matters: wait for LevelSelect, settle, let
    /// the player agree, and open the side panel only if it is closed, before the last steps let it
    /// fill.
    /// </summary>
    private void Show(MetadataHandle song)
    {
        _game.Settle();
        Songs.ScrollToTrack(song);
        _game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        _game.Settle();
        _player.Agree(_game);
        if (!Songs.ShowSidePanel) Songs.tabGroup!.ChangeSelectedTab(ZuTabPanelGroup.TabNames.TrackInfo);
        _game.Host.Step(80);
    }

    private static List<T> Find<T>() where T : class
    {
        var found = new List<T>();
        // Points without a play are inactive, and the counts need them too.
        Plays.SceneObject.GetAllInDescendants(found, inactiveToo: true);
        return found;
    }

    private static void See(string name)
    {
        if (IsSeen) new Picture().Save($"practice-{name}");
    }
}
