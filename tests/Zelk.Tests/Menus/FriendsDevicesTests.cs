/*
 * Runs the whole game with two to four players and takes their devices away, swaps them or uses
 * them in turn, to check who owns which device and who can leave a place. The tests seat the
 * players through Friends, then change InputDevices or press buttons and step the game until a
 * state or the modal dialog has followed. A change shows only after steps, so each removal or
 * press is followed by a wait before the next check. Load and BeginNextEvening are shared ways
 * into a song and into a second round of seating.
 */
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Batteries die, and everybody has another kind of device.</summary>
public sealed class FriendsDevicesTests
{
    private static ModalMessageDialog Dialog => ModalMessageDialog.Instance!;

    /// <summary>
    /// Goes through level select, the wheel page, loading, playing, pause and results with one set
    /// of four pads. Each section has to give back the pads it took, because the next one removes
    /// them by the same index.
    /// </summary>
    [Fact]
    public void Each_of_four_loses_their_pad_in_each_place_and_finds_it_again()
    {
        using var game = new WholeGame();
        var friends = new Friends(game, 4);
        LoseEachPad();
        GameStates.FindRelativeToDeepestState(ZuCustomiseMenu.StateNames.CustomiseWheelSkin).BecomeActive();
        game.Settle();
        LoseEachPad();
        GameStates.LevelSelect.BecomeActive();
        game.Settle();

        // The song waits until all are back.
        Load();
        game.Host.Step(30);
        InputDevices.Remove(friends.Pads[0]);
        // The load gets as far as this state with pad 0 gone, and the loop below then holds it
        // there.
        game.StepUntil(static () => GameStates.SwitchToPlayingTrackOnceLoaded.IsActive());
        for (var i = 0; i < 4; i++)
        {
            StepUntilMissed(i);
            // The next pad goes before the current one returns, so somebody is missing until the
            // last round and the song can't begin in between. Pad 0 is gone first, then 1, 2 and
            // 3; at i = 3 nothing more is taken, and the return of pad 3 ends the wait.
            if (i < 3) InputDevices.Remove(friends.Pads[i + 1]);
            InputDevices.Add(friends.Pads[i]);
        }
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());

        for (var i = 0; i < 4; i++)
        {
            InputDevices.Remove(friends.Pads[i]);
            StepUntilMissed(i);
            Assert.True(Track.IsPaused);
            // The pad has to be back before Start is pushed: in round 0 the lost pad is the very
            // one that resumes the song.
            Find(i);
            Friends.Push(game, friends.Pads[0].Start);
            game.StepUntil(static () => Track.IsPlaying && PlayState.Active!.IsMusicPlaying());
        }
        Track.PauseGame();
        game.Settle();
        LoseEachPad();

        // Nobody has to wait for a new battery: the keyboard from the desk does.
        InputDevices.Remove(friends.Pads[0]);
        StepUntilMissed(0);
        game.Settle();
        game.Press(KeyCode.Return);
        game.Settle();
        // The first press only shows whose device it is.
        game.Press(KeyCode.Return);
        game.Press(KeyCode.Return);
        game.Settle();
        // The keyboard has taken the place of pad 0 as the first controller of player 0, so Escape
        // below can resume the song.
        Assert.Equal(GameControllerType.Keyboard, LocalMultiplayerSystem.Instance!.ActivePlayers![0].controllers.GetFirstElementOrDefault()?.GetControllerType());
        game.Press(KeyCode.Escape);
        game.StepUntil(static () => Track.IsPlaying);
        // LoseEachPad at the results needs this pad twice: it is the one taken at i = 0 and the
        // one that answers at i = 3.
        Find(0);

        Track.CompleteSong();
        game.StepToResults();
        game.Settle();
        LoseEachPad();

        // Takes each pad once, lets the next player close the question and gives the pad back. The
        // neighbour is (i + 1) % 4, so pad 0 answers when pad 3 is gone. It has to start with four
        // pads plugged in and no question open, and it leaves the game in the same deepest state.
        void LoseEachPad()
        {
            var state = GameStates.Root!.GetDeepestActiveState();
            for (var i = 0; i < 4; i++)
            {
                InputDevices.Remove(friends.Pads[i]);
                StepUntilMissed(i);
                // Whoever sits there may close the question, and has the menus meanwhile.
                game.Settle();
                Friends.Push(game, friends.Pads[(i + 1) % 4].East);
                game.StepUntil(static () => !Dialog.IsActive);
                game.Settle();
                // With the question closed, a controller with player id 2 exists while pad 0 is
                // missing, and none does while pad 1, 2 or 3 is.
                Assert.Equal(i == 0, InputMapping.AllControllers.Exists(c => c.GetPlayerId() == 2));
                Find(i);
            }
            Assert.Same(state, GameStates.Root.GetDeepestActiveState());
        }

        // The name in the message matters, not only the open dialog: while loading, the question
        // about one player can still be open when the next pad is already gone. The index counts
        // from 0, as in the list of pads.
        void StepUntilMissed(int player) => game.StepUntil(() =>
            Dialog is { IsActive: true, CurrentMessage.message: { } message } && message.Contains(Strings.GetMPPlayer(player)!.Translation!));

        // Waits for the dialog to close, so it fits only where no other pad is missing. The loop
        // during loading adds its pads directly for that reason, since there the question has to
        // open for the next player.
        void Find(int player)
        {
            InputDevices.Add(friends.Pads[player]);
            game.StepUntil(static () => !Dialog.IsActive);
            game.Settle();
        }
    }

    /// <summary>
    /// In the first case the keyboard is accepted and the pad returns the same evening; in the
    /// second the keyboard is refused; in the third it is accepted and the pad returns only in the
    /// first menu of the next evening. All three have to end with one pad for each player.
    /// </summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void A_keyboard_that_stood_in_for_a_pad_is_not_proposed_the_next_evening(bool isAccepted, bool isChargedOverNight)
    {
        using var game = new WholeGame();
        var friends = new Friends(game, 2);
        InputDevices.Remove(friends.Pads[0]);
        game.StepUntil(static () => Dialog.IsActive);
        game.Settle();
        game.Press(KeyCode.Return);
        game.Settle();
        // Accepting takes two presses, as the first only shows whose device it is. Escape refuses.
        foreach (var key in isAccepted ? (KeyCode[])[KeyCode.Return, KeyCode.Return] : [KeyCode.Escape]) game.Press(key);
        game.Settle();
        // Accepted, the keyboard is the one controller of player 0. Refused, the count has to be
        // something other than 1.
        Assert.Equal(isAccepted, LocalMultiplayerSystem.Instance!.ActivePlayers![0].controllers.Count == 1);
        if (!isChargedOverNight) InputDevices.Add(friends.Pads[0]);
        game.Settle();

        BeginNextEvening(game, () =>
        {
            if (isChargedOverNight) InputDevices.Add(friends.Pads[0]);
        });
        // Assert.Single also rules out a keyboard that is kept beside the pad, which a look at the
        // first controller alone would miss.
        Assert.Equal([GameControllerType.Controller, GameControllerType.Controller],
            LocalMultiplayerSystem.Instance.ActivePlayers!.Select(static player => Assert.Single(player.controllers).GetControllerType()));
    }

    /// <summary>It goes on until then: whoever plugs their own pad in may only want to charge it.</summary>
    [Fact]
    public void A_spare_pad_that_stood_in_is_not_proposed_the_next_evening()
    {
        using var game = new WholeGame();
        var friends = new Friends(game, 2);
        var spare = new Gamepad { Serial = "spare" };
        InputDevices.Remove(friends.Pads[0]);
        game.StepUntil(static () => Dialog.IsActive);
        InputDevices.Add(spare);
        // Plugging the spare in is enough to close the question; nobody presses anything.
        game.StepUntil(static () => !Dialog.IsActive);
        game.Settle();
        InputDevices.Add(friends.Pads[0]);
        game.Settle();
        // The own pad joins the spare and doesn't replace it, so player 0 has two controllers
        // until the evening ends.
        Assert.Equal(2, LocalMultiplayerSystem.Instance!.ActivePlayers![0].controllers.Count);

        BeginNextEvening(game);
        // Compares the devices themselves, because the spare is a gamepad too and its type would
        // tell nothing. The spare is still plugged in here.
        Assert.Equal(friends.Pads, LocalMultiplayerSystem.Instance.ActivePlayers!.Select(
            static player => ((EngineInputSystemController)Assert.Single(player.controllers)).Device));
    }

    /// <summary>
    /// Goes back to the main menu and seats two players again, so it suits only tests with two. The
    /// action runs once the main menu is active and before the seats are asked for, which lets a
    /// pad return between the evenings. The button's event is invoked directly, so no device gets a
    /// press that could count as a choice.
    /// </summary>
    private static void BeginNextEvening(WholeGame game, Action? inFirstMenu = null)
    {
        GameStates.MainMenu.BecomeActive();
        game.StepUntil(static () => GameStates.MainMenu.IsActive());
        inFirstMenu?.Invoke();
        game.Settle();
        LocalMultiplayerSystem.Instance!.EnterLevelSelectWhenPlayerCountReached(2);
        game.Settle();
        Dialog.affirmativeButton!.Clicked.Invoke();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
    }

    [Fact]
    public void Everybody_pauses_and_goes_on_with_the_device_they_have()
    {
        using var game = new WholeGame();
        var friends = new Friends(game, 4, pads: 2);
        var mouse = game.Host.Mouse.Buttons[2];
        Assert.Equal([GameControllerType.Controller, GameControllerType.Controller, GameControllerType.Keyboard, GameControllerType.Mouse],
            LocalMultiplayerSystem.Instance!.ActivePlayers!.Select(static player => Assert.Single(player.controllers).GetControllerType()));
        Load();
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        // The order has to match the order of the players checked above, because i picks the
        // button here and is also the expected menu player.
        ReadOnlySpan<ButtonControl> buttons = [friends.Pads[0].Start, friends.Pads[1].Start, game.Host.Keyboard[KeyCode.Escape]!, mouse];
        for (var i = 0; i < 4; i++)
        {
            Friends.Push(game, buttons[i]);
            Assert.True(Track.IsPaused, $"Player {i + 1}");
            Assert.Equal(i, LocalMultiplayerSystem.ActiveMenuPlayerIndex);
            game.Settle();
            Friends.Push(game, buttons[i]);
            Assert.True(Track.IsPlaying, $"Player {i + 1}");
            // The music has to run again before the next player pauses; Track.IsPlaying alone is
            // true earlier.
            game.StepUntil(static () => PlayState.Active!.IsMusicPlaying());
        }
    }

    /// <summary>The mouse reaches every button, also while another player drives the menus.</summary>
    [Fact]
    public void Everybody_comes_out_of_a_trial_that_the_mouse_has_begun()
    {
        using var game = new WholeGame();
        var friends = new Friends(game, 3, pads: 2);
        GameStates.FindRelativeToDeepestState(ZuCustomiseMenu.StateNames.CustomiseSettings).BecomeActive();
        game.Settle();
        var settings = ZuCustomiseMenu.Instance!;
        // The page gets its play state only after some steps, and the trial needs it.
        game.StepUntil(() => settings.ActivePlayState != null);
        var mouse = MenuPlayer.With(MenuPlayer.Device.Mouse, game);
        ButtonControl[] waysOut = [game.Host.Mouse.Buttons[2], game.Host.Keyboard[KeyCode.Escape]!, friends.Pads[0].Start, friends.Pads[1].Start];
        foreach (var way in waysOut)
        {
            Try();
            var line = settings.Transform.FindChildInHierarchyWithName("End of trial")!.SceneObject.FindInDescendants<CustomUIText>()!.Text;
            Assert.Contains("Esc", line);
            Assert.Contains("mouse_2", line);
            // Who plays with a pad needs these.
            Friends.Push(game, friends.Pads[0].East);
            Friends.Push(game, friends.Pads[1].South);
            Assert.True(settings.PreviewHasUserControl);
            // East and South have just left the trial running, so its end can only come from this
            // press.
            Friends.Push(game, way);
            Assert.False(settings.PreviewHasUserControl, way.Name);
            game.Settle();
        }

        // A notice needs the pointer.
        Try();
        Dialog.AddMessage("The disk is full.", null, ModalMessageDialog.EmptyCallback, Strings.Okay);
        game.Settle();
        mouse.Use(Dialog, "Affirmative");
        Assert.False(Dialog.IsActive);
        Assert.False(settings.PreviewHasUserControl);

        void Try()
        {
            // The trial takes the control out of the menus, hence staysInMenus is false.
            mouse.Use(settings, "Try", staysInMenus: false);
            game.Host.Step(30);
            Assert.True(settings.PreviewHasUserControl);
        }
    }

    /// <summary>A mouse has no button that leads out.</summary>
    [Fact]
    public void Whoever_has_only_a_mouse_comes_out_of_the_editor_with_the_keys_of_another_player()
    {
        using var game = new WholeGame();
        _ = new Friends(game, 2, pads: 1);
        // Gives the first player the mouse and nothing else; the other controllers go to the
        // second, whose Escape key is used below.
        foreach (var controller in PlayerServiceManager.Instance!.GetAllGameControllers())
            controller.SetPlayerId(controller.GetControllerType() == GameControllerType.Mouse ? 0 : 1);
        var menu = ZuSelectionListMenu.Instance!;
        // The last item of the list is where "New chart" is offered.
        menu.TrackSelectionList.targetPosition = menu.TrackSelectionList.items.Count - 1;
        game.Host.Step(60);
        var mouse = MenuPlayer.With(MenuPlayer.Device.Mouse, game);
        mouse.Use(menu, "New chart");
        mouse.Use(Dialog, "Affirmative", staysInMenus: false);
        game.StepUntil(static () => TrackEditorGUI.IsClipInfoMode);
        game.Host.Step(30);
        // Out of the editor to what it makes, and from its pause to the songs.
        game.Press(KeyCode.Escape);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        game.Press(KeyCode.Escape);
        game.StepUntil(static () => GameStates.PausedTrack.IsActive());
        game.Settle();
        mouse.Use(menu, "Songs", staysInMenus: false);
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();

        // Where files are managed stand the players.
        Assert.True(Assert.IsType<MetadataHandle>(menu.TrackSelectionList.TargetItem).IsCustom);
        game.Host.Step(30);
        Assert.False(OffersFiles());
        LocalMultiplayerSystem.Instance!.PlayAlone();
        game.Host.Step(30);
        Assert.True(OffersFiles());

        // The search goes through all descendants, so a button that is found counts only if it is
        // active and enabled as well.
        bool OffersFiles()
        {
            var buttons = new List<ZuNavigable>();
            menu.SceneObject.GetAllInDescendants(buttons);
            return buttons.Exists(static button => button.Name == "Delete" && button.IsActiveAndEnabled);
        }
    }

    /// <summary>
    /// Only starts the load of the first song on Easy; the caller has to step the game until the
    /// state it needs is active.
    /// </summary>
    private static void Load() => LoadIntoPlayingGameState.LoadTrack(
        TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
}
