/*
 * Runs the change from one main state to another with three bare states and a real screen cover.
 * The constructor builds the hierarchy, hands it to the gameplay variables, creates the manager
 * and waits until WorldMenu stands uncovered. Each test then asks for Third, after setting through
 * Part whether a state can be entered or left, and steps the host to watch cover and states
 * together.
 */
using Zelk.States;
using Zelk.UI;
using Ability = Zelk.States.GameState.GameStateActivationAbility;

namespace Zelk.Tests.Menus;

/// <summary>Changes between the large parts of the game, behind a cover.</summary>
public sealed class ScreenChangeTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly Part[] _parts;

    public ScreenChangeTests()
    {
        var states = new SceneObject("States");
        _parts = [.. new[] { "PlayingGameRoot", "WorldMenu", "Third" }.Select(name => new SceneObject(name, states.Transform).Add<Part>())];
        GameplayVariables.SetInstance(DataAsset.Create<GameplayVariables>());
        // The hierarchy must be in place before the manager is created, which is to work with
        // these states.
        GameplayVariables.Instance.gameStateHierarchy = states;
        GameStateManager.CreateInstance();
        GameStates.WorldMenu.BecomeActive();
        GameStateManager.LoadingScenes = false;
        // Entering the first state has a transition too. It must be over, or the tests would count
        // its frames as theirs.
        _host.StepUntil(() => GameStates.WorldMenu.IsActive() && !Cover.IsTransitioning);
    }

    public void Dispose() => _host.Dispose();

    private static ScreenTransitioner Cover => GameStateManager.Instance!.ScreenTransitioner;

    private static Part Third => (Part)GameStates.Find("Third")!;

    [Fact]
    public void The_switch_happens_under_the_cover()
    {
        Third.BecomeActive();
        // Counts both halves of the change. At 60 steps a second the 0.7 seconds are 42 frames,
        // and the upper bound leaves six more for the steps between the phases.
        var frames = 0;
        while (!Third.IsActive)
        {
            _host.Step();
            frames++;
        }
        // The loop above stops in the very frame of the switch, so this catches a state that
        // changes while the screen is still partly visible.
        Assert.True(Cover.ScreenInDone);
        while (Cover.IsTransitioning)
        {
            _host.Step();
            frames++;
        }
        // 0.3 to cover, 0.1 to hold, 0.3 to uncover.
        Assert.InRange(frames, 42, 48);
    }

    [Fact]
    public void The_cover_stays_until_the_next_part_is_ready()
    {
        Third.Enter = Ability.NotReady;
        Third.BecomeActive();
        // Five seconds, far longer than a whole change takes, so the cover is held by the state
        // and not by its own timing.
        _host.Step(300);
        Assert.True(Cover is { IsTransitioning: true, ScreenInDone: true });
        Assert.False(Third.IsActive);
        Third.Enter = Ability.Ready;
        // The screen is covered already and only the rest has to run, so 60 steps are plenty.
        _host.StepUntil(() => Third.IsActive && !Cover.IsTransitioning, 60);
    }

    [Fact]
    public void A_part_that_can_not_be_entered_is_told_and_the_screen_comes_back()
    {
        Third.Enter = Ability.Unable;
        Third.BecomeActive();
        _host.Step(120);
        Assert.True(GameStates.WorldMenu.IsActive());
        Assert.False(Cover.IsTransitioning);
        // Told once, not in each of the 120 steps.
        Assert.Equal(1, Third.GivenUp);
    }

    [Fact]
    public void Whoever_does_not_want_to_be_left_stays()
    {
        var menu = (Part)GameStates.WorldMenu!;
        menu.Leave = Ability.NotReady;
        Third.BecomeActive();
        _host.Step(60);
        // While the old state is not ready to be left, the request waits without a cover. Only
        // Unable, set next, ends it.
        Assert.False(Cover.IsTransitioning);
        menu.Leave = Ability.Unable;
        _host.Step(2);
        Assert.True(menu.IsAndShouldBeActive());
        Assert.Equal(1, Third.GivenUp);
    }

    [Fact]
    public void The_darkest_darkener_counts()
    {
        // The largest value stands in the middle, so taking the first or the last one would fail.
        foreach (var value in new[] { 0.3f, 0.6f, 0.1f }) new SceneObject("dark").Add<ScreenDarkener>().value = value;
        Assert.Equal(0.6f, ScreenDarkener.GlobalValue);
    }

    /// <summary>
    /// A state whose answers are set by the test. Both start as Ready, so a test sets only the one
    /// it is about.
    /// </summary>
    private sealed class Part : GameState
    {
        public Ability Enter { get; set; } = Ability.Ready;

        public Ability Leave { get; set; } = Ability.Ready;

        public int GivenUp { get; private set; }

        public override Ability CanBecomeActive() => Enter;

        public override Ability CanBecomeInactive() => Leave;

        public override void OnGivenUp() => GivenUp++;
    }
}
