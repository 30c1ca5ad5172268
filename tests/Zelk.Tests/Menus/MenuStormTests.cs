/*
 * Throws random keys, changes of state and uneven frame times at the menus and checks after each
 * step that at most one of them has the input. One test uses the small MenuStage, the other the
 * whole game with its loads and plays. At intervals the noise stops, and the game has to prove
 * that a player could still go on. The random numbers have fixed seeds, so the same choices are
 * drawn in each run.
 */
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Somebody who presses anything, all the time.</summary>
public class MenuStormTests
{
    private static readonly string[] States = ["MainMenuHome", "Options", "LevelSelect", "PlayingGameRoot"];
    /// <summary>
    /// Return stands here twice, so a quarter of the presses submit something.
    /// </summary>
    private static readonly KeyCode[] Keys =
        [KeyCode.DownArrow, KeyCode.UpArrow, KeyCode.LeftArrow, KeyCode.RightArrow, KeyCode.Return, KeyCode.Return, KeyCode.Escape, KeyCode.F10];

    [Fact]
    public void Ten_thousand_random_steps_leave_a_menu_that_can_be_used()
    {
        using var stage = new MenuStage();
        var random = new Random(13);
        for (var i = 0; i < 10_000; i++)
        {
            Act(stage, random);
            AssertOneFocus([stage.Main, stage.Options, stage.Songs]);
            // Checks at 499, 999 and so on, twenty times. The last one follows the very last step,
            // so the run cannot end in a broken state unseen.
            if (i % 500 == 499) AssertWayOut(stage);
        }
    }

    [Fact]
    public void Loads_plays_and_results_can_be_left_at_any_moment()
    {
        using var game = new WholeGame();
        game.Settle();
        // Collected once, before the storm. States without a living menu group add nothing, and a
        // menu reached through several states counts once.
        var menus = GameStates.AllGameStates.SelectMany(static state => state.menuGroup.Alive()?.menus ?? []).Distinct().ToArray();
        var random = new Random(2);
        for (var i = 1; i <= 1500; i++)
        {
            Act(game, random);
            AssertOneFocus(menus);
            if (i % 100 == 0) AssertGoesOn(game);
        }
    }

    private static void Act(WholeGame game, Random random)
    {
        var songs = TrackListSystem.PrimaryTrackList!.Handles;
        // Most draws match no case and leave it at the key. A song is loaded in one of thirty
        // steps, and finishing one needs a track that is playing.
        switch (random.Next(60))
        {
            case 0: GameStates.Find("MainMenuHome").BecomeActive(); break;
            case 1: GameStates.LevelSelect.BecomeActive(); break;
            case 2 or 3:
                LoadIntoPlayingGameState.LoadTrack(songs[random.Next(songs.Count)].GetSetupForDifficulty(TrackData.DifficultyType.Easy), random.Next(2) == 0);
                break;
            case 4 when GameStates.PlayingTrack.IsActive(): Track.CompleteSong(); break;
        }
        var key = Keys[random.Next(Keys.Length)];
        game.Host.Keyboard.Press(key);
        // A frame time between 0.002 and 0.052, so transitions are cut at ever different points.
        game.Host.Step(1, 0.002 + random.NextDouble() * 0.05);
        game.Host.Keyboard.Release(key);
        if (random.Next(10) == 0) game.Host.Step(random.Next(40));
    }

    /// <summary>Left alone, the game plays a song or shows a menu in which the next key does something.</summary>
    private static void AssertGoesOn(WholeGame game)
    {
        // A key pressed during a transition would prove nothing, so this waits for a play or a
        // menu with the input.
        game.StepUntil(static () => !GameStateManager.Instance!.ScreenTransitioner.IsTransitioning &&
            (GameStates.PlayingTrack.IsActive() || GameStateManager.Instance.CurrentMenu is { InputIsActive: true }));
        game.Host.Step(30);
        for (var i = 0; i < 3; i++) game.Press(KeyCode.DownArrow);
        // Asked again, because the state may have changed during the presses. In a play nothing
        // has to be selected.
        if (GameStateManager.Instance!.CurrentMenu is { InputIsActive: true }) Assert.True(MenuStage.Selected?.Get<ZuNavigable>().IsNavigable());
    }

    private static void Act(MenuStage stage, Random random)
    {
        // One step in eight jumps to a state, whatever is going on, and one in sixty asks a
        // question whose yes jumps as well.
        if (random.Next(8) == 0) GameStates.Find(States[random.Next(States.Length)]).BecomeActive();
        if (random.Next(60) == 0) MenuStage.Ask(() => GameStates.LevelSelect.BecomeActive());
        var key = Keys[random.Next(Keys.Length)];
        stage.Host.Keyboard.Press(key);
        stage.Host.Step(1, 0.002 + random.NextDouble() * 0.05);
        stage.Host.Keyboard.Release(key);
    }

    /// <summary>
    /// None is allowed, since nobody has the input during a change. Two would mean that one key
    /// works in two menus at once.
    /// </summary>
    private static void AssertOneFocus(ZelkMenu[] menus)
    {
        var focused = ModalMessageDialog.Instance is { IsActiveAndEnabled: true, InputIsActive: true } ? 1 : 0;
        foreach (var menu in menus)
            if (menu is { IsActiveAndEnabled: true, InputIsActive: true }) focused++;
        Assert.InRange(focused, 0, 1);
    }

    /// <summary>Left alone, the game shows a screen on which something is selected, and Escape leads to the first one.</summary>
    private static void AssertWayOut(MenuStage stage)
    {
        stage.Host.Step(150);
        // There is nothing to play here, so that state is a dead end of the test's own making.
        if (GameStates.PlayingGameRoot.IsActive()) GameStates.WorldMenu.BecomeActive();
        // Escape may have to close a question and then several menus, so it is pressed up to forty
        // times, with sixty frames after each for the transition.
        for (var i = 0; i < 40 && GameStateManager.Instance!.CurrentMenu != stage.Main; i++)
        {
            stage.Host.Keyboard.Press(KeyCode.Escape);
            stage.Host.Step(2);
            stage.Host.Keyboard.Release(KeyCode.Escape);
            stage.Host.Step(60);
        }
        stage.Settle();
        stage.Host.Step(20);
        Assert.Same(stage.Main, GameStateManager.Instance!.CurrentMenu);
        Assert.False(GameStateManager.Instance.ScreenTransitioner.IsTransitioning);
        Assert.True(MenuStage.Selected?.Get<ZuNavigable>().IsNavigable());
    }
}
