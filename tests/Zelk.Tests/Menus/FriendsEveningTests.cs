/*
 * Plays whole evenings from the first menu to the results and back, once with four pads and once
 * with a keyboard, a pad and a mouse. Each test seats the players by real presses, picks a song
 * with FindSong, then repeats Play, PlayOn and Finish while devices come and go. Players come from
 * the live multiplayer system, so its list has to be read again after a change and not kept. The
 * index of a pad, of a player and of a play state have to agree, which the first test arranges
 * after the seating.
 */
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Gameplay;
using Zelk.UI;
using static Zelk.Tests.Menus.Friends;
using Difficulty = Zelk.Chart.TrackData.DifficultyType;

namespace Zelk.Tests.Menus;

/// <summary>Friends at one screen, from the first menu on and back to it.</summary>
public sealed class FriendsEveningTests
{
    /// <summary>
    /// Set by the mere presence of the variable, whatever its value. It turns on both the window
    /// size given to the game and the saving in See.
    /// </summary>
    private static readonly bool IsSeen = Environment.GetEnvironmentVariable("PICTURES") != null;

    private static List<ActivePlayer> Players => LocalMultiplayerSystem.Instance!.ActivePlayers!;

    private static ModalMessageDialog Dialog => ModalMessageDialog.Instance!;

    [Fact]
    public void Four_pads_play_three_songs_and_one_of_them_loses_its_battery()
    {
        using var game = new WholeGame(IsSeen ? new Int2(960, 540) : null);
        game.Settle();
        Gamepad[] pads = [PlugIn(), PlugIn(), PlugIn(), PlugIn()];
        game.Host.Step(2);
        // Whoever holds a pad can open the evening.
        Push(game, pads[1].LeftStick, -Vector2.UnitY);
        // The first push only selects an entry; two steps to the right of it lead to "4 players".
        Push(game, pads[1].LeftStick, Vector2.UnitX);
        Push(game, pads[1].LeftStick, Vector2.UnitX);
        Assert.Equal("4 players", UIUtils.SelectedObject!.Name);
        Push(game, pads[1].South);
        game.Settle();
        See("friends-seats");

        // Everybody looks which one is theirs. That answers nothing.
        foreach (var pad in pads) Push(game, pad.South);
        Assert.True(Dialog.IsActive);
        // Each pad has been pressed once with South and the dialog is still open. A second press,
        // from whichever pad, is what confirms.
        Push(game, pads[2].South);
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        (pads[0], pads[1]) = (pads[1], pads[0]);
        // The second pad opened the evening and so became the first player. After the swap pads[i]
        // belongs to Players[i], and the code below relies on it.
        for (var i = 0; i < 4; i++) Assert.Contains(Find(pads[i]), Players[i].controllers);

        var song = FindSong(game);
        Push(game, pads[2].LeftStick, Vector2.UnitX);
        Push(game, pads[3].LeftStick, Vector2.UnitX);
        Push(game, pads[3].LeftStick, Vector2.UnitX);
        See("friends-songs");
        // FindSong has set Easy, so one push leads to Normal and two to Hard. Players who pushed
        // nothing keep null and play the Easy of the song, as the play states show later.
        Assert.Equal([null, null, Difficulty.Normal, Difficulty.Hard], Players.Select(static player => player.preferredDifficulty));
        Assert.False(OffersPractice());

        // The third has the looks of their own wheel, and hands the page on.
        Push(game, pads[2].West);
        game.Settle();
        Assert.Equal(2, LocalMultiplayerSystem.ActiveMenuPlayerIndex);
        game.Host.Step(20);
        See("friends-looks");
        // The press of another player takes over the open page without closing it, so the menu
        // player goes from 2 to 3.
        Push(game, pads[3].West);
        Assert.Equal(3, LocalMultiplayerSystem.ActiveMenuPlayerIndex);
        MenuPlayer.Find(ZuCustomiseMenu.Instance!, "Tab CustomiseWheelSkin").Get<ZuNavigableButton>()!.Clicked.Invoke();
        // The tab was clicked with no device, and the page is back with the first player, whose
        // East then closes it.
        Assert.Equal(0, LocalMultiplayerSystem.ActiveMenuPlayerIndex);
        Push(game, pads[0].East);
        game.Settle();
        Assert.True(GameStates.LevelSelect.IsActive());

        Play(game, song);
        Assert.Equal([Difficulty.Easy, Difficulty.Easy, Difficulty.Normal, Difficulty.Hard], Track.PlayStates.Select(static play => play.CurrentDifficulty));
        PlayOn(game, pads, 30f);
        Assert.All(Track.PlayStates, static play => Assert.True(play.TotalScore > 0));
        Finish(game);

        Play(game, song);
        PlayOn(game, pads, 1f);
        InputDevices.Remove(pads[2]);
        game.Host.Step(30);
        Assert.True(Track.IsPaused);
        Assert.Contains(NameOf(2), Dialog.CurrentMessage!.message);
        See("friends-lost");
        // The loss of one pad must not move the others: player 3 still has the same controller.
        Assert.Contains(Find(pads[3]), Players[3].controllers);
        InputDevices.Remove(pads[3]);
        game.Host.Step(60);
        // One message names all who are missing, in the order of the players, and is rewritten as
        // pads come and go.
        Assert.Contains($"{NameOf(2)}, {NameOf(3)}", Dialog.CurrentMessage!.message);
        InputDevices.Add(pads[3]);
        game.Host.Step(60);
        Assert.DoesNotContain($"{NameOf(2)}, {NameOf(3)}", Dialog.CurrentMessage!.message);
        // The new pad has another serial than the lost one and still goes to the only player
        // without a device. It replaces the entry in the array so that PlayOn uses it from here
        // on.
        pads[2] = PlugIn();
        game.Host.Step(30);
        Assert.False(Dialog.IsActive);
        Assert.Equal([Find(pads[2])], Players[2].controllers);
        Assert.False(OffersPractice());
        Track.UnPauseGame();
        game.StepUntil(static () => Track.IsPlaying);
        PlayOn(game, pads, 2f);
        Finish(game);

        Play(game, song);
        Finish(game);
        // Three songs bring three wins in all. The third is completed before anybody acts, and
        // such a tie counts as one win too.
        Assert.Equal(3, Players.Sum(static player => player.totalWins));
        See("friends-end");
        LeaveToFirstMenu(game);
        Assert.False(LocalMultiplayerSystem.IsShared);
        Push(game, pads[3].LeftStick, -Vector2.UnitY);
        Assert.NotNull(UIUtils.SelectedObject);
        ((ZuMainMenu)GameStateManager.Instance!.CurrentMenu!).OpenLevelSelect();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        Assert.True(OffersPractice());
        Play(game, song);
        // One play state is left, and PlayOn pairs it with the only pad given. The pad that was
        // the fourth player's now drives it.
        PlayOn(game, [pads[3]], 30f);
        Assert.True(Assert.Single(Track.PlayStates).TotalScore > 0);
        // Friends share the picture on their tracks. A menu that shows a track now has one of its own.
        var preview = new PlayState(Track.PlayHandle, 0);
        Assert.NotSame(Track.PlayStates[0].Container!.TrackRenderingState, preview.Container!.TrackRenderingState);
        preview.Release();
        // Alone, a player can use any of the pads: this one hasn't played the song, yet it pauses
        // it.
        Push(game, pads[2].Start);
        Assert.True(Track.IsPaused);
    }

    [Fact]
    public void Keyboard_mouse_and_pad_are_three_players()
    {
        using var game = new WholeGame(IsSeen ? new Int2(720, 1280) : null);
        game.Host.Mouse.Report(new Vector2(5f), Vector2.Zero);
        game.Settle();
        var pad = PlugIn();
        game.Press(KeyCode.DownArrow);
        game.Press(KeyCode.RightArrow);
        // One step to the right is three players, as two steps are four in the test above.
        game.Press(KeyCode.Return);
        game.Settle();
        See("friends-upright");
        Gamepad[] others = [PlugIn(), PlugIn(), PlugIn(), PlugIn()];
        game.Host.Step(5);
        // With four more pads plugged in the dialog lists more devices and still has to fit into
        // the upright canvas, with at least 10 units to spare.
        Assert.InRange(((RectTransform)Dialog.container!.Transform).Rect.height, 300f,
            Dialog.SceneObject.FindInAncestors<Canvas>()!.RectTransform.Rect.height - 10f);
        // They have to go before the seats are confirmed, or one of them could get a place meant
        // for the pad or the mouse.
        foreach (var other in others) InputDevices.Remove(other);
        game.Press(KeyCode.Escape);
        game.Settle();
        Assert.False(LocalMultiplayerSystem.IsShared, "Whoever cancels is not alone again.");

        game.Press(KeyCode.Return);
        game.Settle();
        // As with the pads, the first press shows whose device it is and the second confirms.
        game.Press(KeyCode.Return);
        game.Press(KeyCode.Return);
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        Assert.Equal([GameControllerType.Keyboard, GameControllerType.Controller, GameControllerType.Mouse],
            Players.Select(static player => Assert.Single(player.controllers).GetControllerType()));
        var song = FindSong(game);
        Push(game, pad.LeftStick, Vector2.UnitX);
        Assert.Equal(Difficulty.Normal, Players[1].preferredDifficulty);
        See("friends-upright-songs");

        Play(game, song);
        game.Host.Step(60);
        InputDevices.Remove(pad);
        game.Host.Step(30);
        Assert.Contains(NameOf(1), Dialog.CurrentMessage!.message);
        game.Settle();

        // The keyboard goes over to who has lost the pad, and the first player gets the new one.
        game.Press(KeyCode.Return);
        game.Settle();
        See("friends-upright-again");
        game.Press(KeyCode.RightArrow);
        pad = PlugIn();
        game.Host.Step(10);
        game.Press(KeyCode.Return);
        game.Settle();
        // The keyboard has moved from player 0 to player 1, and player 0 has the pad that was
        // plugged in while the choice was open. The mouse stays where it was.
        Assert.Equal([GameControllerType.Controller, GameControllerType.Keyboard, GameControllerType.Mouse],
            Players.Select(static player => Assert.Single(player.controllers).GetControllerType()));
        Track.UnPauseGame();
        game.StepUntil(static () => Track.IsPlaying);

        // Once more, and the battery is empty: the evening ends from where they are.
        InputDevices.Remove(pad);
        game.Host.Step(30);
        game.Settle();
        game.Press(KeyCode.DownArrow);
        game.Press(KeyCode.Return);
        game.StepUntil(static () => GameStates.MainMenu.IsActive());
        game.Settle();
        Assert.False(LocalMultiplayerSystem.IsShared);
        // The pad is still missing, but with the evening over nobody is asked for it.
        Assert.False(Dialog.IsActive);
        game.Press(KeyCode.DownArrow);
        Assert.NotNull(UIUtils.SelectedObject);
    }

    /// <summary>
    /// Takes the index from 0, as in Players.
    /// </summary>
    private static string NameOf(int player) => Strings.GetMPPlayer(player)!.Translation!;

    /// <summary>Who practises does that alone.</summary>
    private static bool OffersPractice()
    {
        var buttons = new List<ZuNavigable>();
        ZuSelectionListMenu.Instance!.SceneObject.GetAllInDescendants(buttons);
        return buttons.Exists(static button => button.SceneObject.Name == "Practise" && button.IsActiveAndEnabled);
    }

    /// <summary>One with many difficulties. Nobody is offered a lesson first.</summary>
    private static MetadataHandle FindSong(WholeGame game)
    {
        // Marks each difficulty as tried, from Easy up to Zu; a gap would let a lesson be offered
        // for the one left out.
        for (var difficulty = Difficulty.Easy; difficulty <= Difficulty.Zu; difficulty++)
            TutorialSystem.Instance!.TutorialMetadata!.Stats!.AttemptDifficulty(difficulty);
        CloseWords(game);
        // Needs at least three difficulties, so that two pushes from Easy have somewhere to go.
        // First throws if no unlocked song has them.
        var song = TrackListSystem.PrimaryTrackList!.Handles.First(static song => song.IsUnlocked && song.TrackDataMetadata!.ActiveCount > 2);
        PlayerSettingsData.Instance!.SelectedDifficulty = Difficulty.Easy;
        ZuSelectionListMenu.Instance!.ScrollToTrack(song);
        game.Host.Step(60);
        return song;
    }

    /// <summary>
    /// The Easy given here holds for players without a preferred difficulty; the others play their
    /// own. Returns only when the music runs.
    /// </summary>
    private static void Play(WholeGame game, MetadataHandle song)
    {
        LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(Difficulty.Easy), fromUserRequest: true);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
    }

    /// <summary>Until all have hit something, or so long.</summary>
    private static void PlayOn(WholeGame game, Gamepad[] pads, float seconds)
    {
        // Pad i plays state i, so there can be fewer pads than play states but not more.
        var players = pads.Select(static pad => new ScriptedPlayer.WithGamepad(pad)).ToArray();
        var frame = TrackTick.FromMilliseconds(17);
        // Ends early once no score is 0, and at once if that is so from the start. Thirty seconds
        // are about 1800 steps of 1/60 s. Running out of time raises nothing, so a caller that
        // needs the scores has to check them.
        for (var time = 0f; time < seconds && Track.PlayStates.Any(static play => play.TotalScore == 0); time += 1f / 60f)
        {
            for (var i = 0; i < players.Length; i++) players[i].Act(Track.PlayStates[i], Track.PlayStates[i].CurrentTrackTick + frame, 1f / 60f);
            game.Host.Step();
        }
    }

    /// <summary>
    /// Closes the explanations that may open over the results, so that the next song starts from a
    /// clear screen.
    /// </summary>
    private static void Finish(WholeGame game)
    {
        Track.CompleteSong();
        game.StepToResults();
        CloseWords(game);
    }

    private static void LeaveToFirstMenu(WholeGame game)
    {
        // The way back to the first menu leads through level select, whose back button ends the
        // shared evening.
        GameStates.LevelSelect.BecomeActive();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        CloseWords(game);
        ZuSelectionListMenu.Instance!.BackButtonPressed();
        game.StepUntil(static () => GameStates.MainMenu.IsActive());
        game.Settle();
    }

    /// <summary>
    /// Single throws if the pad has no controller or more than one, so each use also checks that
    /// the game knows the pad exactly once.
    /// </summary>
    private static IGameController Find(Gamepad pad) =>
        PlayerServiceManager.Instance!.GetAllGameControllers().Single(c => c is EngineInputSystemController { Device: var device } && device == pad);

    private static void See(string name)
    {
        if (IsSeen) new Picture().Save(name);
    }

    /// <summary>
    /// Each call makes another serial, so a replacement can't pass for the pad that was lost. The
    /// game notices the pad only when it is stepped afterwards.
    /// </summary>
    private static Gamepad PlugIn()
    {
        var pad = new Gamepad { Serial = $"{Guid.NewGuid()}" };
        InputDevices.Add(pad);
        return pad;
    }
}
