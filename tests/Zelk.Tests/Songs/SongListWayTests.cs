/*
 * Plays the song selection screen of the whole game through a keyboard, gamepad or mouse and
 * checks the menu state that results. xUnit makes a new instance for each test case, so each case
 * gets its own WholeGame and disposes it at the end. Apart from the preview test, a test takes a
 * MenuPlayer for its device, calls Open to stand on a known song, acts, and then reads the menu
 * singleton, the song's stats or the drawn shapes. Pictures are a side product of See and decide
 * no test.
 */
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Rendering;
using Zelk.Scenes;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;
using Device = Zelk.Tests.Menus.MenuPlayer.Device;

namespace Zelk.Tests.Songs;

/// <summary>Through the songs with one kind of device: favourites, filters, a song by chance.</summary>
public sealed class SongListWayTests : IDisposable
{
    /// <summary>
    /// Any value of the variable turns pictures on. The game then gets a window size from the
    /// start; otherwise it gets null and See does nothing.
    /// </summary>
    private static readonly bool IsSeen = Environment.GetEnvironmentVariable("PICTURES") != null;

    private readonly WholeGame _game = new(IsSeen ? new Int2(1280, 720) : null);

    /// <summary>
    /// Looked up at each use and not cached, so it can only be used once the menu exists; Open
    /// settles the game first for that reason.
    /// </summary>
    private static ZuSelectionListMenu Songs => ZuSelectionListMenu.Instance!;

    private static IReadOnlyList<MetadataHandle> All => TrackListSystem.PrimaryTrackList!.Handles;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(Device.Keyboard)]
    [InlineData(Device.Gamepad)]
    [InlineData(Device.Mouse)]
    public void A_favourite_is_marked_found_again_and_left_for_any_song(Device device)
    {
        var player = MenuPlayer.With(device, _game);
        Open(player, All[2]);
        See("before");
        player.Use(Songs, "Favourite");
        Assert.True(All[2].Stats!.IsFavourite);
        See("favourite");

        player.Use(Songs, "Tab TrackFilter");
        player.Agree(_game);
        _game.Host.Step(10);
        See("filters");
        player.Use(Songs, "Favourites");
        _game.Host.Step(10);
        // The entry for creating a song stays at the end whatever the filters say, so one
        // favourite makes a list of two.
        Assert.Equal([All[2], CreateNewCustomItem.Instance], Songs.ActiveList.items);
        player.Use(Songs, "Show all");
        player.PickNext(Songs, "Whose");
        _game.Host.Step(10);
        // No song matches this choice, so a placeholder takes the place of the songs, still
        // followed by the entry for creating one.
        Assert.Equal([NoTrackFoundItem.Instance, CreateNewCustomItem.Instance], Songs.ActiveList.items);
        player.Use(Songs, "Show all");
        var open = All.Where(static song => song.IsUnlocked).ToList();
        // The list is narrowed to the unlocked songs but keeps its own order, so this checks order
        // as well as presence and ignores locked songs and the last entry.
        Assert.Equal(open, Songs.ActiveList.items.Where(item => open.Contains(item)));

        // Chance decides the picks, so only bounds are checked: twelve draws must give at least
        // two different songs, and each draw must be unlocked and not the tutorial.
        var seen = new HashSet<ISelectionListItem?>();
        for (var i = 0; i < 12; i++)
        {
            player.Use(Songs, "Random song");
            Assert.True(Songs.ActiveList.TargetItem is MetadataHandle { IsUnlocked: true } song && song != TrackListSystem.TutorialTrack);
            seen.Add(Songs.ActiveList.TargetItem);
        }
        Assert.InRange(seen.Count, 2, open.Count);
    }

    [Fact]
    public void Steps_to_the_sides_change_the_difficulty_and_lead_on_from_the_last_one()
    {
        var player = MenuPlayer.With(Device.Keyboard, _game);
        Open(player, All[2]);
        player.Set(Songs, "Difficulty", 2);
        Assert.Equal((TrackData.DifficultyType.Hard, "Difficulty"), (PlayerSettingsData.Instance!.SelectedDifficulty, EventSystem.Current?.SelectedObject?.Name));
        // From Hard two steps lead to Normal and Easy. The third finds nothing lower and moves the
        // selection off the control, which is why another object is selected afterwards.
        player.Set(Songs, "Difficulty", -3);
        Assert.Equal(TrackData.DifficultyType.Easy, PlayerSettingsData.Instance.SelectedDifficulty);
        Assert.NotEqual("Difficulty", EventSystem.Current?.SelectedObject?.Name);
    }

    [Fact]
    public void The_preview_of_the_next_song_takes_over_wheel_and_track_of_the_last_one()
    {
        GameStates.LevelSelect.BecomeActive();
        foreach (var song in new[] { All[1], All[2] })
        {
            Songs.ScrollToTrack(song);
            // Music alone is not enough to wait for, because the preview of the song before may
            // still be playing; the handle must also belong to the new song.
            _game.StepUntil(() => TrackPreviewHelper.CurrentPreviewPlayState.IsMusicPlaying() &&
                TrackPreviewHelper.ActivePreviewHandle!.Setup.TrackDataSegments[0].metadata == song);
        }
        // Inactive objects are counted too, so a container that was merely switched off after the
        // first song would raise the sum to two.
        Assert.Equal(1, Scene.Roots.Sum(static root =>
        {
            var containers = new List<PlayStateContainer>();
            root.SceneObject.GetAllInDescendants(containers, inactiveToo: true);
            return containers.Count;
        }));
    }

    [Fact]
    public void The_key_marks_the_song_and_types_nothing()
    {
        var player = MenuPlayer.With(Device.Keyboard, _game);
        Open(player, All[1]);
        // The same chord is pressed twice: the first round sets the star, the second takes it off.
        // The search text must stay empty in both, as the L must not reach the search.
        foreach (var isFavourite in new[] { true, false })
        {
            _game.Host.Keyboard.Press(KeyCode.LeftControl);
            _game.Press(KeyCode.L);
            _game.Host.Keyboard.Release(KeyCode.LeftControl);
            _game.Host.Step(5);
            Assert.Equal((isFavourite, ""), (All[1].Stats!.IsFavourite, Songs.SearchString));
        }
    }

    [Fact]
    public void What_was_won_is_seen_beside_the_song()
    {
        var song = All[2];
        var player = MenuPlayer.With(Device.Keyboard, _game);
        var chart = song.TrackDataMetadata!.GetMetadataForDifficulty(TrackData.DifficultyType.Easy)!;
        var record = new PlayStateStats
        {
            compatibility = chart.CompatibilityVersion,
            finalScore = chart.MaxScore / 2, maxCombo = 40, healthRemainingPlusOne = 200
        };
        record.scoreAtFailure = record.finalScore;
        record.sections.sectionsCount = (byte)chart.ScoringSections;
        // Section i gets the value i + 1 out of the number of sections, so the curve climbs evenly
        // and ends full. With ten sections the samples would run from 0.1 to 1, which is what the
        // checks on the first and last sample rely on.
        for (var i = 0; i < chart.ScoringSections; i++) record.sections.SetValueForSection(i, i + 1, chart.ScoringSections, FullComboState.Great);
        song.Stats!.UpdateStatsFromPlayStateStats(record, chart);
        Open(player, song);
        See("won");

        var seen = FindShapes();
        Assert.Equal(song.TrackDataMetadata.ActiveCount, seen.Count);
        // The record was made for Easy alone, so no other shape may be filled.
        Assert.Equal(["Easy"], seen.Where(static shape => shape.InnerRadiusFillAmount == 1f).Select(static shape => shape.SceneObject.Name));
        var graph = Songs.Transform.FindChildInHierarchyWithName("Parts")!.SceneObject.Get<PerformanceGraph>()!;
        Assert.Equal(chart.ScoringSections, graph.dataSamples.Count);
        Assert.Equal((1f, true), (graph.dataSamples[^1], graph.dataSamples[0] < 0.2f));
        Assert.True(graph.SceneObject.ActiveInHierarchy);
        // Songs are numbered from one, so the song at index 2 shows 3.
        Assert.Equal(3, Songs.Transform.FindChildInHierarchyWithName("Song number")!.SceneObject.FindInDescendants<TranslatedText>()!.IntParam1);
        Assert.Equal("Zelk Zu", Songs.Transform.FindChildInHierarchyWithName("Charter")!.SceneObject.FindInDescendants<TranslatedText>()!.StringParam1);
    }

    [Fact]
    public void A_row_lights_up_under_the_mouse_and_tells_of_a_rank_in_letters_that_can_be_read()
    {
        var chart = All[1].TrackDataMetadata!.GetMetadataForDifficulty(TrackData.DifficultyType.Easy)!;
        // The product is taken before the division, since 56 / 100 alone would be zero in whole
        // numbers. A score of 56 percent is expected to show as D+.
        All[1].Stats!.UpdateStatsFromPlayStateStats(
            new PlayStateStats { compatibility = chart.CompatibilityVersion, finalScore = chart.MaxScore * 56 / 100, healthRemainingPlusOne = 200 }, chart);
        Open(MenuPlayer.With(Device.Mouse, _game), All[0]);
        var views = new List<ZuSelectionListItemDisplay_Track>();
        Songs.SceneObject.GetAllInDescendants(views);
        var row = views.Single(static view => view.Name.StartsWith("Song") && view.Item.item == All[1]);
        var (letters, ground) = (row.Transform.FindChildInHierarchyWithName("Rank")!, row.Transform.FindChildInHierarchyWithName("Disc")!);
        Assert.Equal("D+", letters.SceneObject.FindInDescendants<TranslatedText>()!.StringParam1);
        Assert.Equal((MenuColor.White, MenuColor.Edge),
            (letters.SceneObject.FindInDescendants<HdrMeshEffect>()!.ColorIndex, ground.SceneObject.Get<RoundedPolygon>()!.ColorIndex));

        var light = row.Transform.FindChildInHierarchyWithName("Light")!.SceneObject.Get<SlantedRectangle>()!;
        // The pointer goes onto the row first and then away to the main selection, so the light
        // has to come on and also go out again. The twenty steps after the movement give its
        // colour time to change.
        foreach (var (place, isLit) in new[] { (row.SceneObject, true), (Songs.mainSelection!.SceneObject, false) })
        {
            for (var i = 0; i < 5; i++)
            {
                _game.Host.Mouse.Report(MenuPlayer.PlaceOf(place) + new Vector2(i, 0f), new Vector2(60f, 0f));
                _game.Host.Step();
            }
            _game.Host.Step(20);
            Assert.Equal(isLit, light.Color.a > 0.5f);
        }
    }

    [Fact]
    public void The_shape_of_a_difficulty_that_a_song_lacks_leaves_no_gap()
    {
        Open(MenuPlayer.With(Device.Keyboard, _game), TrackListSystem.TutorialTrack!);
        var places = FindShapes().ConvertAll(static shape => shape.RectTransform.AnchoredPosition.X);
        Assert.Equal(["Easy", "Normal", "Hard", "Zu"], FindShapes().Select(static shape => shape.SceneObject.Name));
        // Each distance between neighbours must equal the first one. A missing shape that still
        // held its place between two others would make one distance about twice as wide.
        Assert.All(places.Zip(places.Skip(1)), pair => Assert.Equal(places[1] - places[0], pair.Second - pair.First, 0.1f));
    }

    /// <summary>
    /// Shapes that are present but disabled are dropped, so the result holds the difficulties the
    /// song really has.
    /// </summary>
    private static List<RoundedPolygon> FindShapes()
    {
        var shapes = new List<RoundedPolygon>();
        Songs.Transform.FindChildInHierarchyWithName("Shapes")!.SceneObject.GetAllInDescendants(shapes);
        shapes.RemoveAll(static shape => !shape.Enabled);
        return shapes;
    }

    /// <summary>
    /// Level select is not activated here; the wait after ScrollToTrack relies on that call, or the
    /// state before it, to get there. Agree comes last, when the menu has settled and a dialogue
    /// may be showing.
    /// </summary>
    private void Open(MenuPlayer player, MetadataHandle song)
    {
        _game.Settle();
        Songs.ScrollToTrack(song);
        _game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        _game.Settle();
        player.Agree(_game);
    }

    private void See(string name)
    {
        // The wide window comes last, which is also the size the game started with, so the test
        // goes on in the same layout after the pictures are taken.
        foreach (var size in IsSeen ? [new Int2(720, 1280), new Int2(1280, 720)] : Array.Empty<Int2>())
        {
            Window.OpenOffscreen(size);
            _game.Host.Step(20);
            Picture.Keep($"songs-{name}-{size.x}");
        }
    }
}
