/*
 * Tests the order in which a Game starts, updates and ends its systems, and how they are looked
 * up. Each test puts scripted systems into _systems, ScriptedGame hands them to the game, and the
 * systems write their calls into the shared list Calls, whose order is then compared. Slow holds
 * up those behind it until a test sets IsReady.
 */
using Zelk.Framework;
using Zelk.States;

namespace Zelk.Tests.Framework;

public sealed class GameTests : IDisposable
{
    private static readonly List<string> Calls = [];
    /// <summary>
    /// Static because Create&lt;ScriptedGame&gt; makes the game itself and takes no systems; it has
    /// to be filled before that call.
    /// </summary>
    private static GameSystem[] _systems = [];

    private readonly TestHost _host = new();

    /// <summary>
    /// The list is static and outlives the test instance, so the calls of the test before are
    /// dropped here.
    /// </summary>
    public GameTests() => Calls.Clear();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Systems_start_in_order_behind_those_that_block_and_end_in_reverse()
    {
        var slow = new Slow();
        _systems = [new Quick(), slow, new Late()];
        var game = Game.Create<ScriptedGame>();
        // While a game exists, Create returns that one instead of starting another.
        Assert.Same(game, Game.Create<ScriptedGame>());
        _host.Step(3);
        Assert.Equal(Game.GameState.Initialising, game.State);
        Assert.DoesNotContain("Late.Init", Calls);
        // Three steps have passed, but waiting must not call Init again.
        Assert.Single(Calls, "Slow.Init");

        slow.IsReady = true;
        Calls.Clear();
        // A single step now starts Late, completes the game and updates all three in list order.
        _host.Step();
        Assert.Equal(Game.GameState.Initialised, game.State);
        Assert.Equal(["Late.Init", "Quick.Update", "Slow.Update", "Late.Update"], Calls);

        Calls.Clear();
        game.Shutdown();
        Assert.Equal(["Late.Shutdown", "Slow.Shutdown", "Quick.Shutdown"], Calls);
        Assert.Null(Game.Instance);
        Assert.Null(game.GetSystem<Quick>());
    }

    [Fact]
    public void A_start_that_hangs_says_what_it_waits_for()
    {
        var lines = new List<string>();
        Log.Written += (_, text) => lines.Add(text);
        _systems = [new Quick(), new Slow()];
        Game.Create<ScriptedGame>();
        // Ten steps of one second each are long enough for the complaint. It names Slow with its
        // WaitsFor text, and not Quick, which is ready.
        _host.Step(10, seconds: 1.0);
        Assert.Contains(lines, static line => line.Contains("Slow waits for the sun"));
        Assert.DoesNotContain(lines, static line => line.Contains("Quick"));
    }

    [Fact]
    public void Of_two_systems_the_class_finds_the_first_and_the_interface_the_last()
    {
        _systems = [new Quick(), new Late()];
        var game = Game.Create<ScriptedGame>();
        // Both systems derive from Scripted and both are IDisposable, so each lookup has two
        // candidates and the order decides.
        Assert.IsType<Quick>(game.GetSystem<Scripted>());
        Assert.IsType<Late>(game.GetSystemInterface<IDisposable>());
        Assert.Null(game.GetSystem<Slow>());
    }

    private sealed class ScriptedGame : Game
    {
        protected override void GetGameSystems(List<GameSystem> gameSystemsToInit) =>
            gameSystemsToInit.AddRange(_systems);
    }

    /// <summary>
    /// IDisposable is here to give the lookup by interface something to find; Dispose has no work
    /// to do.
    /// </summary>
    private abstract class Scripted : GameSystemNoSetting, IDisposable
    {
        public override void UpdateInitialised() => Calls.Add($"{SystemName}.Update");

        public override void Shutdown() => Calls.Add($"{SystemName}.Shutdown");

        public void Dispose()
        {
        }

        protected override void Init_Internal() => Calls.Add($"{SystemName}.Init");
    }

    private sealed class Quick : Scripted;

    private sealed class Late : Scripted;

    private sealed class Slow : Scripted
    {
        public bool IsReady { get; set; }

        /// <summary>
        /// Init alone is not enough for this one, which keeps the game in Initialising until
        /// IsReady is set.
        /// </summary>
        public override bool IsInitialized => base.IsInitialized && IsReady;

        public override bool BlockSubsequentSystemsFromInitialising => !IsInitialized;

        public override string WaitsFor => "the sun";
    }
}
