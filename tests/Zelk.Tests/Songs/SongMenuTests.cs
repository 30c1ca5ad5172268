/*
 * Runs the whole game on a test host and steers the song selection screen with raw key, pad and
 * mouse input, from browsing to a playing track. The constructor brings every test to the same
 * point: scenes loaded, level select shown, first explanation answered, menu input active. Tests
 * then change the menu through devices or by writing player settings, step the host so that the
 * game takes the change in, and read the list, the selection or the play state. The game and its
 * settings are reached through static instances, so nothing happens between two steps and Dispose
 * has to shut the game down.
 */
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Rendering;
using Zelk.Scenes;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Songs;

/// <summary>The screen on which songs are chosen, in the whole game, steered by keys.</summary>
public sealed class SongMenuTests : IDisposable
{
    private readonly TestHost _host = new();

    public SongMenuTests()
    {
        // Registered content outlives a single test, as Dispose does not take it back, so it is
        // only registered when an earlier test has not done so.
        if (ContentStore.FindBundle("notes") == null) SceneContent.Register();
        Game.Create();
        SceneContent.ShowStart();
        _host.StepWhileLoading(static () => GameStateManager.AllScenesLoadedAndActivated);
        _host.Step(30);
        GameStates.LevelSelect.BecomeActive();
        // The menu must have come in fully before the explanation is answered, and input only
        // becomes active once no dialogue stands in the way; hence two waits with Answer between
        // them.
        _host.StepWhileLoading(static () => ZuSelectionListMenu.Instance is { InAmount: 1f });
        _host.Step(40);
        // What songs are about is told first.
        Answer();
        _host.StepWhileLoading(static () => Menu.InputIsActive);
    }

    private static ZuSelectionListMenu Menu => ZuSelectionListMenu.Instance!;

    private static string? Selected => Menu.ActiveList.TargetItem?.Title;

    public void Dispose()
    {
        // The game goes first, while the host it runs on still exists.
        Game.Instance?.Shutdown();
        _host.Dispose();
    }

    [Fact]
    public void A_song_is_found_made_harder_and_played_by_keys_alone()
    {
        var first = Selected;
        Press(KeyCode.DownArrow);
        Assert.NotEqual(first, Selected);
        Press(KeyCode.UpArrow);
        Assert.Equal(first, Selected);

        Menu.SearchString = "neon";
        _host.Step(10);
        // A search leaves only the matches, without the entry for creating a song, so the count is
        // exactly one.
        Assert.Equal(("Neon Harbour", 1), (Selected, Menu.ActiveList.items.Count));
        // The first Escape only empties the search and keeps the song that was found selected; the
        // menu stays open.
        Press(KeyCode.Escape);
        Assert.Equal(("", "Neon Harbour"), (Menu.SearchString, Selected));

        _host.StepWhileLoading(static () => TrackPreviewHelper.CurrentPreviewTrackVolume == 1f);
        // Taken before the difficulty changes, so that the range check below can tell music that
        // went on from music that began again at an earlier time.
        var heardUntil = TrackPreviewHelper.CurrentPreviewPlayState.GetMusicTime();
        // Return enters the buttons at Play, Up goes to the difficulty, and Return, Down, Return
        // open its choices, move to the next one and take it.
        Press(KeyCode.Return);
        Press(KeyCode.UpArrow);
        Press(KeyCode.Return);
        Press(KeyCode.DownArrow);
        Press(KeyCode.Return);
        Assert.Equal(TrackData.DifficultyType.Normal, PlayerSettingsData.Instance!.SelectedDifficulty);
        _host.StepWhileLoading(
            static () => TrackPreviewHelper.CurrentPreviewPlayState is { CurrentDifficulty: TrackData.DifficultyType.Normal } preview &&
            preview.IsMusicPlaying());
        // The music goes on as if nothing had happened.
        Assert.Equal(1f, TrackPreviewHelper.CurrentPreviewTrackVolume);
        Assert.InRange(TrackPreviewHelper.CurrentPreviewPlayState.GetMusicTime(), heardUntil, heardUntil + 10);

        Press(KeyCode.DownArrow);
        Press(KeyCode.Return);
        Assert.True(ModalMessageDialog.Instance!.IsActive, "The tutorial is not offered.");
        // Down moves off the first answer, which would start the tutorial, so that the chosen song
        // is played instead.
        Press(KeyCode.DownArrow);
        Press(KeyCode.Return);
        _host.StepWhileLoading(static () => GameStates.PlayingTrack.IsActive());
        Assert.Equal(("Neon Harbour", TrackData.DifficultyType.Normal),
            (PlayState.Active!.TrackDataSetup!.TrackDataSegments[0].metadata!.Title, PlayState.Active.CurrentDifficulty));
        Assert.Null(TrackPreviewHelper.CurrentPreviewPlayState);

        _host.Step(60);
        Track.PauseGame();
        // Pausing brings the menu back over the track, and Escape there has to lead back into
        // playing rather than out of the game.
        _host.StepWhileLoading(static () => Menu.InputIsActive);
        _host.Step(10);
        Press(KeyCode.Escape);
        _host.StepWhileLoading(static () => GameStates.PlayingTrack.IsActive());
    }

    [Fact]
    public void Buttons_in_a_row_speak_of_its_song()
    {
        var views = new List<ZuSelectionListItemDisplay_Track>();
        Menu.SceneObject.GetAllInDescendants(views);
        var other = views.First(static view => view.Item.item is MetadataHandle song && song != Menu.ActiveList.TargetItem);
        // The first child stands for a button inside the row: the methods get this inner object
        // and have to find the row's song from it.
        var (song, inRow) = ((MetadataHandle)other.Item.item!, other.Transform.GetChild(0).SceneObject);
        GlobalUIMethods.SelectItem(inRow);
        Assert.Same(song, Menu.ActiveList.TargetItem);
        GlobalUIMethods.ToggleFavourite(inRow);
        Assert.True(song.Stats!.IsFavourite);
        // The menu object lies in no row, so these two calls have no song of their own to speak of
        // and the selection has to stay as it was.
        GlobalUIMethods.ScrollToTrack(Menu.SceneObject);
        GlobalUIMethods.SubmitItem(Menu.SceneObject);
        Assert.Same(song, Menu.ActiveList.TargetItem);
    }

    [Fact]
    public void A_pad_alone_chooses_and_plays()
    {
        // The layout name decides which pictures the hints use; for this one the back button is
        // expected to show pad_b.
        var pad = new Gamepad { LayoutName = "XboxGamepad" };
        InputDevices.Add(pad);
        _host.Step(5);
        var first = Selected;
        // The stick is let go after four steps so that it counts as one move down and does not go
        // on through the list.
        pad.LeftStick.Report(new Vector2(0f, -1f));
        _host.Step(4);
        pad.LeftStick.Report(Vector2.Zero);
        _host.Step(30);
        Assert.NotEqual(first, Selected);
        // Every button tells by its picture what presses it.
        Assert.Contains("pad_b", HintOn("BackButton"));

        Push(pad.South);
        Assert.Equal("Play", UIUtils.SelectedObject?.Name);
        Push(pad.East);
        Assert.Same(Menu.mainSelection!.SceneObject, UIUtils.SelectedObject);
        // The first push goes from the list to Play, the second presses Play.
        Push(pad.South);
        Push(pad.South);
        Assert.True(ModalMessageDialog.Instance!.IsActive, "The tutorial is not offered.");
        // The first answer is taken here, so the tutorial starts and not the song that was
        // selected.
        Push(pad.South);
        _host.StepWhileLoading(static () => GameStates.PlayingTrack.IsActive());
        Assert.Equal(TrackListSystem.TutorialTrack, PlayState.Active!.TrackDataSetup!.TrackDataSegments[0].metadata);
    }

    [Fact]
    public void Filters_keep_the_song_that_is_selected()
    {
        Menu.ScrollToTrack(TrackListSystem.PrimaryTrackList!.Handles[2]);
        Press(KeyCode.DownArrow);
        var song = Selected;
        Press(KeyCode.Tab);
        Assert.True(Menu.ShowSidePanel);
        _host.Step(40);
        Answer();
        // Written to the settings directly instead of through the panel; the list is sorted anew
        // during the steps that follow.
        PlayerSettingsData.Instance!.PreferredSortModeArcade!.Value = (int)TrackListSortingType.Title;
        _host.Step(2);
        Assert.Equal(song, Selected);
        // The next locked song stands below them all, and the place for a new one at the end.
        Assert.IsType<CreateNewCustomItem>(Menu.ActiveList.items[^1]);
        // The entry for creating a song and the locked songs keep places of their own at the
        // bottom, so only the rest is compared with the order by title.
        var titles = Menu.ActiveList.items.SkipLast(1).Where(static item => !item.IsItemLocked()).Select(static item => item.Title).ToList();
        Assert.Equal(titles.Order(StringComparer.InvariantCulture), titles);

        // No song is rated this high, so the list falls back to its placeholder.
        PlayerSettingsData.Instance.FilterMinimumDifficulty!.Value = 50;
        _host.Step(2);
        Assert.IsType<NoTrackFoundItem>(Assert.Single(Menu.ActiveList.items.SkipLast(1)));
        Menu.ScrollToTrack(TrackListSystem.PrimaryTrackList.Handles[2]);
        // Going to a song that the filter hides lifts the filter, here from 50 back to 1, because
        // the song could not be selected otherwise.
        Assert.Equal((TrackListSystem.PrimaryTrackList.Handles[2].Title, 1), (Selected, PlayerSettingsData.Instance.FilterMinimumDifficulty.Value));
        Press(KeyCode.Escape);
        Assert.False(Menu.ShowSidePanel);
    }

    [Fact]
    public void Whoever_comes_back_finds_the_list_as_it_is_now()
    {
        var songs = TrackListSystem.PrimaryTrackList!.Handles;
        foreach (var song in songs.Take(3)) song.Stats!.IsFavourite = true;
        PlayerSettingsData.Instance!.ShowOnlyFavouritesArcade!.Value = 1;
        _host.Step(2);
        Menu.ScrollToTrack(songs[2]);
        // A star taken off leaves the song where it is while the player looks at it.
        songs[1].Stats!.IsFavourite = false;
        _host.Step(60);
        Assert.Equal([songs[0], songs[1], songs[2]], Listed());
        GameStates.MainMenu.BecomeActive();
        _host.Step(60);
        GameStates.LevelSelect.BecomeActive();
        _host.Step(60);
        // Coming back builds the list again, and only now does the song without its star drop out,
        // while the selection stays on the third song.
        Assert.Equal([songs[0], songs[2]], Listed());
        Assert.Equal(songs[2].Title, Selected);
    }

    [Fact]
    public void Songs_that_are_read_later_come_into_the_list_and_move_nobody()
    {
        var songs = TrackListSystem.PrimaryTrackList!.Handles;
        PlayerSettingsData.Instance!.FilterMaximumDifficulty!.Value = 50;
        GameStates.MainMenu.BecomeActive();
        _host.Step(60);
        // Charts wait for the tuning.
        var tuning = GameplayVariables.Instance;
        // The tuning is missing only while the reload is started and is back before the next step.
        // The chart therefore cannot be ready at once, and the song has to join the list during
        // the ninety steps below.
        GameplayVariables.SetInstance(null);
        songs[0].ReloadDataBecauseAssetReferenceChanged();
        GameplayVariables.SetInstance(tuning);
        Menu.ScrollToTrack(songs[2]);
        Assert.DoesNotContain(songs[0], Menu.ActiveList.items);
        _host.Step(90);
        Assert.Contains(songs[0], Listed());
        Assert.Equal(songs[2].Title, Selected);
    }

    [Fact]
    public void The_wheel_moves_an_open_list_alone_and_who_leaves_its_rows_changes_nothing()
    {
        Press(KeyCode.Tab);
        _host.Step(40);
        Answer();
        var (order, song) = (PlayerSettingsData.Instance!.PreferredSortModeArcade!, Selected);
        var row = Menus.MenuPlayer.Find(Menu, "Order");
        PointAt(row);
        _host.Mouse.Buttons[0].Press();
        _host.Step(2);
        _host.Mouse.Buttons[0].Release();
        _host.Step(4);
        var list = row.Get<ZuNavigableOptionMultiChoice>()!.ActivePopout!;
        _host.Mouse.Wheel.Report(new Vector2(0f, -1f));
        _host.Step(4);
        // One notch moves the choice from 0 to 1 in the open list, while the song list behind it
        // must not scroll.
        Assert.Equal((1, song), (order.Value, Selected));

        PointAt(list.Transform.FindChildInHierarchyWithName("Rows")!.SceneObject);
        // Pointing at a row already writes its value to the setting, before anything is clicked.
        Assert.NotEqual(0, order.Value);
        PointAt(Menu.mainSelection!.SceneObject);
        // Once the pointer leaves the rows the setting returns to 0, although the list of choices
        // is still open.
        Assert.Equal((0, song, true), (order.Value, Selected, list.SceneObject.ActiveInHierarchy));
    }

    /// <summary>
    /// Leaves out locked songs, placeholders and the entry for creating a song, so tests can
    /// compare plain songs in list order.
    /// </summary>
    private static IEnumerable<ISelectionListItem> Listed() => Menu.ActiveList.items.Where(static item => item is MetadataHandle { IsUnlocked: true });

    /// <summary>
    /// Reports five places, each one unit further right and followed by a step, so the game sees a
    /// pointer that moves and not one that merely appears.
    /// </summary>
    private void PointAt(SceneObject o)
    {
        for (var i = 0; i < 5; i++)
        {
            _host.Mouse.Report(Menus.MenuPlayer.PlaceOf(o) + new Vector2(i, 0f), new Vector2(60f, 0f));
            _host.Step();
        }
    }

    [Fact]
    public void Filters_cover_the_preview_and_leave_a_dot_in_every_window()
    {
        _host.StepWhileLoading(static () => IsPreviewDrawn);
        Press(KeyCode.Tab);
        _host.Step(40);
        Answer();
        Assert.False(IsPreviewDrawn);

        PlayerSettingsData.Instance!.FilterMinimumDifficulty!.Value = 5;
        foreach (var size in new Int2[] { new(1280, 720), new(720, 1280) })
        {
            Window.OpenOffscreen(size);
            _host.Step(3);
            // The button is looked up again for each window, since it may be a different one
            // there. A dot that is missing or destroyed gives null, which fails the check just as
            // an inactive one does.
            Assert.True(Menu.tabGroup!.SelectedTab!.ActiveButton.IndicatorDot.Alive()?.ActiveInHierarchy);
        }
    }

    [Fact]
    public void Words_on_the_buttons_of_tabs_stay_readable_and_clear_of_their_keys_in_every_window()
    {
        foreach (var size in new Int2[] { new(720, 1280), new(1280, 720) })
        {
            Window.OpenOffscreen(size);
            _host.Step(6);
            foreach (var name in new[] { "Tab TrackFilter", "Tab TrackInfo" })
            {
                var button = Menu.Transform.FindChildInHierarchyWithName(name)!;
                var (words, key) = (PlaceOn(button, "Text"), PlaceOn(button, "Key"));
                // The key has to lie wholly above the words or wholly to their right; either is
                // enough.
                Assert.True(key.yMin > words.yMax || key.xMin > words.xMax, $"{name} at {size}");
                var letter = button.FindChild("Text")!.SceneObject.Get<CustomUIText>()!.TextInfo.characterInfo[0];
                Assert.InRange(letter.pointSize, 13f, 15f);
            }
        }
    }

    /// <summary>
    /// Brings two opposite corners of the part into the button's own space, so places of different
    /// children can be compared whatever the canvas scale. Two corners are enough only while the
    /// part is not turned against the button.
    /// </summary>
    private static Rect PlaceOn(Transform button, string part)
    {
        var child = (RectTransform)button.FindChild(part)!;
        var toButton = button.WorldToLocal * child.LocalToWorld;
        var (from, to) = (toButton.MultiplyPoint(new Vector3(child.Rect.xMin, child.Rect.yMin, 0f)),
            toButton.MultiplyPoint(new Vector3(child.Rect.xMax, child.Rect.yMax, 0f)));
        return Rect.MinMax(from.X, from.Y, to.X, to.Y);
    }

    private static bool IsPreviewDrawn =>
        TrackRenderer.Renders.ToArray().Any(static render => render.PlayState == TrackPreviewHelper.CurrentPreviewPlayState);

    [Fact]
    public void Who_closes_the_filters_under_the_mouse_stands_neither_in_them_nor_on_the_way_out()
    {
        Press(KeyCode.Tab);
        _host.Step(40);
        Answer();
        var row = Menu.Transform.FindChildInHierarchyWithName("Lowest rating")!;
        for (var i = 0; i < 5; i++)
        {
            _host.Mouse.Report(Menus.MenuPlayer.PlaceOf(row.SceneObject) + new Vector2(i, 0f), new Vector2(60f, 0f));
            _host.Step();
        }
        // Hovering alone selects the row, which sets up the case: the selected object is about to
        // vanish with the panel.
        Assert.Equal(row.SceneObject, EventSystem.Current!.SelectedObject);
        Press(KeyCode.Escape);
        Assert.False(Menu.ShowSidePanel);
        Assert.Null(EventSystem.Current.SelectedObject);
        Press(KeyCode.UpArrow);
        // With nothing selected, the first arrow key has to find a place to start, and that must
        // be among the tab buttons.
        Assert.True(EventSystem.Current.SelectedObject?.Transform.IsChildOf(Menu.tabGroup!.buttonsGroup!.Transform), $"{EventSystem.Current.SelectedObject}");
    }

    private static string HintOn(string button) =>
        Menu.Transform.FindChildInHierarchyWithName(button)!.SceneObject.FindInDescendants<CommandHint>()!.text!.Text;

    /// <summary>
    /// Held for two steps so that the game sees the press, then given 24 more to finish moves and
    /// fades before the next check. Press does the same for keys.
    /// </summary>
    private void Push(ButtonControl button)
    {
        button.Press();
        _host.Step(2);
        button.Release();
        _host.Step(24);
    }

    /// <summary>What is new is explained once.</summary>
    private void Answer()
    {
        if (ModalMessageDialog.Instance is { IsActive: true }) Press(KeyCode.Return);
    }

    private void Press(KeyCode key)
    {
        _host.Keyboard.Press(key);
        _host.Step(2);
        _host.Keyboard.Release(key);
        _host.Step(24);
    }
}
