/*
 * Walks through practice in the whole game by touch, mouse, keyboard and gamepad, and checks which
 * part plays, what is repeated and at which speed. Most tests begin with StartPractice, which
 * loads the song directly; the one for every device goes through the song list and its dialog
 * instead. Touches and clicks need a place on the screen, which FindPart works out from the ticks
 * of a part and the rectangle of the graph. A short press goes on from a part, and a long one
 * repeats it.
 */
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;
using Device = Zelk.Tests.Menus.MenuPlayer.Device;

namespace Zelk.Tests.Practice;

/// <summary>From the songs into a practice and back, with one kind of device.</summary>
public sealed class PracticeWalkTests
{
    private static readonly bool IsSeen = Environment.GetEnvironmentVariable("PICTURES") != null;

    /// <summary>
    /// The finger stays down for 2, 12 or 60 steps, and only 60 is long enough for a loop. The case
    /// with 12 touches before any other pause, when the explanation has not been seen yet.
    /// </summary>
    [Theory]
    [InlineData(2, false)]
    [InlineData(12, true)]
    [InlineData(60, false)]
    public void A_finger_on_a_part_pauses_the_practice_and_goes_on_from_there(int frames, bool isFirstPause)
    {
        using var game = new WholeGame(IsSeen && frames == 2 ? new Int2(1280, 720) : null);
        StartPractice(game);
        // What is explained there takes the selection.
        if (!isFirstPause)
        {
            Track.PauseGame();
            MenuPlayer.With(Device.Keyboard, game).Agree(game);
            See("paused");
            // The hint for the key is invisible until the selection has moved up to the graph.
            var key = ZuPracticeModeMenu.Instance!.whilePaused!.FindInDescendants<CommandHint>()!.SceneObject;
            Assert.Equal(0f, key.Get<CanvasGroup>()!.Alpha);
            game.Press(KeyCode.UpArrow);
            game.Host.Step(5);
            See("choosing");
            Assert.Equal(1f, key.Get<CanvasGroup>()!.Alpha);
            // The touch has to meet a running play, since the pause that it causes is what is
            // tested.
            Track.UnPauseGame();
            game.Host.Step(90);
        }
        var play = PlayState.Active!;
        var parts = play.PracticeModeScoringSections;
        var (graph, place) = FindPart(3);
        game.Host.TouchScreen.Begin(1, place);
        game.Host.Step(frames);
        // The finger is still down here: touching pauses at once, without waiting for the release.
        Assert.True(GameStates.PracticeModePaused.IsActive());
        game.Host.TouchScreen.End(1, place);
        game.Host.Step(30);
        Assert.Equal((3, parts[3].TickRange.min), (graph.ActiveSection, play.dontDrawNotesBeforeTick));
        // Who holds on repeats it.
        Assert.Equal(frames > 30 ? new IntRange(3, 4) : default, play.practiceScoreSectionsLoop);
    }

    /// <summary>Only what was pressed there chooses, however short.</summary>
    [Fact]
    public void A_finger_that_slides_over_the_parts_moves_nothing_but_a_click_within_one_frame_does()
    {
        using var game = new WholeGame();
        StartPractice(game);
        // Gets the explanation of the first pause over with, so that it cannot take the selection
        // later.
        Track.PauseGame();
        MenuPlayer.With(Device.Keyboard, game).Agree(game);
        Track.UnPauseGame();
        game.Host.Step(90);
        var (play, (graph, place)) = (PlayState.Active!, FindPart(3));
        var (time, touch) = (play.GetMusicTime(), game.Host.TouchScreen);
        // The finger goes down 150 away from the part, slides over it and back, and is lifted
        // outside. The part is touched on the way but was not pressed.
        touch.Begin(1, place + new Vector2(0f, 150f));
        foreach (var y in new[] { 100f, 0f, 0f, 100f, 150f })
        {
            touch.Move(1, place + new Vector2(0f, y));
            game.Host.Step(2);
        }
        touch.End(1, place + new Vector2(0f, 150f));
        game.Host.Step(30);
        Track.PauseGame();
        game.Settle();
        graph.selectNavigableOnConfirm!.BecomeSelected();
        game.Host.Step(5);
        // The music has only gone on by the little time that passed; the finger has made it jump
        // nowhere.
        Assert.InRange(play.GetMusicTime() - time, 0, 1.5);

        game.Host.Mouse.Report(place, Vector2.UnitX * 60f);
        game.Host.Step(2);
        // Press and release come without a step between them, so both fall into the same frame.
        game.Host.Mouse.Buttons[0].Press();
        game.Host.Mouse.Buttons[0].Release();
        game.Host.Step(5);
        Assert.Equal(play.PracticeModeScoringSections[3].TickRange.min, play.dontDrawNotesBeforeTick);
    }

    [Theory]
    [InlineData(Device.Keyboard)]
    [InlineData(Device.Gamepad)]
    [InlineData(Device.Mouse)]
    public void Every_device_repeats_the_chorus_slowly_and_goes_on_to_the_next_part(MenuPlayer.Device device)
    {
        using var game = new WholeGame(device == Device.Mouse ? new Int2(480, 270) : null);
        var player = MenuPlayer.With(device, game);
        var songs = ZuSelectionListMenu.Instance!;
        game.Settle();
        songs.ScrollToTrack(TrackListSystem.PrimaryTrackList!.Handles.First(static song => song.Title == "Neon Harbour"));
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        player.Agree(game);

        player.Use(songs, "Practise");
        player.Use(ModalMessageDialog.Instance!, "Alternative");
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        game.Host.Step(60);
        var play = PlayState.Active!;
        var panel = ZuPracticeModeMenu.Instance!;
        player.Pause();
        player.Agree(game);
        var parts = play.PracticeModeScoringSections;
        var chorus = parts.FindIndex(static part => part.name == "Chorus");
        // The second argument is how many steps the graph is moved. It starts at part 0, so the
        // index of the chorus is also the distance; later the graph stands on the chorus, and one
        // step is enough.
        Press(chorus, chorus, held: true);
        Assert.Equal(new IntRange(chorus, chorus + 1), play.practiceScoreSectionsLoop);
        // Five steps down must end at 0.75. The pitch shows it at once, the time scale is checked
        // after the play has gone on.
        player.Set(panel, "Speed", -5);
        Assert.Equal(0.75, PlayState.BasePitch);
        player.Use(panel, "Play");
        game.Host.Step(90);
        AssertPlays(chorus);
        Assert.Equal(0.75f, Clock.TimeScale);

        player.Pause();
        game.Settle();
        Press(chorus + 1, 1, held: false);
        player.Use(panel, "Play");
        game.Host.Step(90);
        AssertPlays(chorus + 1);
        if (device != Device.Mouse)
        {
            player.JumpToNextPart();
            AssertPlays(chorus + 2);
        }

        player.Pause();
        game.Settle();
        // Nobody keeps the score, so nothing is asked.
        player.Use(panel, "Songs");
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        // Leaving for the songs must undo the slow speed, or the menus and the next play would
        // keep it.
        Assert.Equal((1.0, 1f), (PlayState.BasePitch, Clock.TimeScale));

        // The place is the middle of the part as a share of the whole song: a middle at tick 3000
        // of 12000 gives 0.25. Held means 40 steps, otherwise 2.
        void Press(int part, int steps, bool held) =>
            player.PressAt(panel, "Graph", steps, parts[part].TickRange.Center.value / (float)parts[^1].TickRange.max.value, held ? 40 : 2);

        // A part starts two seconds early, and the steps before the check do not use them up, so
        // the time lies within that lead.
        void AssertPlays(int part)
        {
            Assert.True(GameStates.PlayingTrack.IsActive());
            Assert.InRange(play.GetMusicTime() - parts[part].TickRange.min.ToSeconds(), -2, 0);
        }
    }

    [Fact]
    public void Three_parts_are_repeated_over_jumps_and_pauses()
    {
        using var game = new WholeGame();
        StartPractice(game);
        var (player, play, panel) = (MenuPlayer.With(Device.Keyboard, game), PlayState.Active!, ZuPracticeModeMenu.Instance!);
        player.Pause();
        player.Agree(game);
        game.Press(KeyCode.UpArrow);
        // Return stays down over both moves to the right, which stretches the choice from part 0
        // to part 2, the range 0 to 3.
        game.Host.Keyboard[KeyCode.Return]!.Press();
        game.Host.Step(5);
        game.Press(KeyCode.RightArrow);
        game.Press(KeyCode.RightArrow);
        game.Host.Keyboard[KeyCode.Return]!.Release();
        game.Host.Step(5);
        // Each round plays, jumps one part on and pauses again. From part 0 two rounds lead to
        // part 2, still inside the loop.
        for (var pause = 0; pause < 2; pause++)
        {
            player.Use(panel, "Play", staysInMenus: false);
            game.Host.Step(120);
            player.JumpToNextPart();
            game.Host.Step(30);
            player.Pause();
            game.Settle();
        }
        Assert.Equal(2, ZuNavigablePracticeGraph.ActivePlayStateSection);
        player.Use(panel, "Play", staysInMenus: false);
        // Nobody jumps now: the play has to reach the end of part 2 and come back to part 0 by
        // itself.
        game.StepUntil(static () => ZuNavigablePracticeGraph.ActivePlayStateSection == 0);
        Assert.Equal((new IntRange(0, 3), play.PracticeModeScoringSections[0].TickRange.min), (play.practiceScoreSectionsLoop, play.dontDrawNotesBeforeTick));
    }

    /// <summary>
    /// Loads the easy chart as a practice from the beginning and returns 60 steps after the music
    /// has started.
    /// </summary>
    private static void StartPractice(WholeGame game)
    {
        game.Settle();
        // Else it is offered first.
        TutorialSystem.Instance!.TutorialMetadata!.Stats!.AttemptDifficulty(TrackData.DifficultyType.Easy);
        var song = TrackListSystem.PrimaryTrackList!.Handles.First(static song => song.Title == "Neon Harbour");
        LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(TrackData.DifficultyType.Easy)!.GetCloneForPractice(0f), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        game.Host.Step(60);
    }

    /// <summary>With the middle of the part on the screen.</summary>
    private static (ZuNavigablePracticeGraph Graph, Vector2 Place) FindPart(int index)
    {
        // The end of the last part stands for the full width of the graph, so the middle of a part
        // divided by it is its share.
        var parts = PlayState.Active!.PracticeModeScoringSections;
        var graph = ZuPracticeModeMenu.Instance!.SceneObject.FindInDescendants<ZuNavigablePracticeGraph>()!;
        return (graph, PlaceIn(graph, parts[index].TickRange.Center.value / (float)parts[^1].TickRange.max.value));
    }

    /// <summary>
    /// Goes from the rectangle to the world and on to the screen through the camera of the root
    /// canvas. With x = -200, a width of 400 and a share of 0.25 the local x is -100; the height is
    /// the middle.
    /// </summary>
    private static Vector2 PlaceIn(ZuNavigablePracticeGraph graph, float share)
    {
        var rect = graph.RectTransform.Rect;
        var world = graph.Transform.LocalToWorld.MultiplyPoint(new Vector3(rect.x + share * rect.width, rect.y + rect.height / 2f, 0f));
        return ScreenSpace.FromWorld(UIUtils.GetRootCanvas(graph.Transform)!.EventCamera, world);
    }

    private static void See(string name)
    {
        // Games opened at another size, or without one, are left out by the check of the width.
        if (IsSeen && Window.Width == 1280) new Picture().Save($"practice-{name}");
    }
}
