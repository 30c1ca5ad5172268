/*
 * Builds a small tree of scene objects, turns it into game states and checks how they are found,
 * activated and reported. The constructor makes the same tree for each test, with two states named
 * "Sort" in different branches, so that looking up a name has to depend on where one stands. The
 * states are reached through the static GameStates, which GameStates.Build fills from the root.
 */
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.UI;

public sealed class GameStateTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly RootGameState _root;

    public GameStateTests()
    {
        _root = new SceneObject("Root").Add<RootGameState>();
        // The order of creation matters: states are listed parent first, then child by child, and
        // tests rely on places 4 and last for the two "Sort".
        var menus = Below(_root.SceneObject, "WorldMenu");
        Below(menus, "MainMenu");
        var songs = Below(menus, "LevelSelect");
        Below(songs, "Sort");
        var play = Below(_root.SceneObject, "PlayingGameRoot");
        Below(play, "PlayingTrack");
        // The config has to be on the object before Build, which gives it to the state.
        Below(play, "Sort").Add<GameStateConfig>().config.BackGoesToState = "PlayingTrack";
        GameStates.Build(_root);
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Every_object_becomes_a_state_and_known_names_get_their_own_class()
    {
        Assert.Equal("Root WorldMenu MainMenu LevelSelect Sort PlayingGameRoot PlayingTrack Sort",
            string.Join(' ', GameStates.AllGameStates.Select(static state => state.StateName)));
        Assert.IsType<PlayingTrackGameState>(GameStates.PlayingTrack);
        // The last of the parent states is the direct parent.
        Assert.Same(GameStates.WorldMenu, GameStates.LevelSelect!.parentStates![^1]);
        Assert.Equal("PlayingTrack", GameStates.AllGameStates[^1].Config.BackGoesToState);
        Assert.Null(GameStates.Options);
    }

    [Fact]
    public void One_path_is_active_and_those_who_joined_it_are_told_from_the_top()
    {
        // Settles the first active path, which leads to MainMenu, before anyone listens. Otherwise
        // its states would be among those told below.
        _root.CheckIsActiveChangedOnAllChildren();
        Assert.True(GameStates.MainMenu.IsActive());
        var told = new List<string>();
        GameState.OnStateBecameActive += state => told.Add(state.StateName);
        GameState.OnAnyStateChanged += state => told.Add($"({state.StateName})");

        // MainMenu is the deepest active state here, so the "Sort" within WorldMenu is nearer than
        // the one under PlayingGameRoot.
        var sort = GameStates.FindRelativeToDeepestState("Sort");
        sort.BecomeActive();
        // Root and WorldMenu were active already and aren't told again. The general event comes
        // once, for the new deepest state, before that state's own event.
        Assert.Equal(["LevelSelect", "(Sort)", "Sort"], told);
        Assert.Equal((false, true, true), (GameStates.MainMenu.IsActive(), GameStates.LevelSelect.IsActive(), sort.IsActive()));
        // WorldMenu remembers the child that was active before LevelSelect.
        Assert.Same(GameStates.MainMenu, GameStates.GetPreviousChild(GameStates.WorldMenu));
        Assert.Same(sort, GameStates.ActiveGameStateMatchesName("sort"));

        GameStates.PlayingTrack.BecomeActive();
        // Leaving for another branch clears that memory.
        Assert.Null(GameStates.GetPreviousChild(GameStates.WorldMenu));
        Assert.Equal("PlayingTrack PlayingGameRoot Root", string.Join(' ', Names(GameStates.PlayingTrack)));
    }

    [Fact]
    public void Of_two_states_of_a_name_the_nearest_is_meant()
    {
        var (first, last) = (GameStates.AllGameStates[4], GameStates.AllGameStates[^1]);
        Assert.Same(first, GameStates.Find("Sort"));
        // From MainMenu the search meets the first "Sort" within WorldMenu; from PlayingTrack it
        // meets the sibling under PlayingGameRoot.
        Assert.Same(first, GameStates.FindRelativeToState(GameStates.MainMenu, "Sort"));
        Assert.Same(last, GameStates.FindRelativeToState(GameStates.PlayingTrack, "Sort"));
        Assert.Null(GameStates.FindRelativeToState(null, ""));
        Assert.Same(_root, GameStateExtensions.GetCommonParent(first, last));
        // A state counts as its own child in IsChildOfOrThis, but not in IsChildOf.
        Assert.True(first.IsChildOf(GameStates.WorldMenu) && first.IsChildOfOrThis(first) && !first.IsChildOf(first));
    }

    [Fact]
    public void A_checker_tells_changes_after_the_first_look()
    {
        var checker = new ChangeChecker<(bool, int)>();
        Assert.Equal(default, ((bool, int))checker);
        // The first look has nothing to compare with and says False; of 1, 1, 2, 2 just the step
        // to the first 2 is a change.
        Assert.Equal("False False True False", string.Join(' ', new[] { 1, 1, 2, 2 }.Select(i => checker.CheckChanged((true, i)))));
    }

    private static SceneObject Below(SceneObject parent, string name) => new(name, parent.Transform);

    private static IEnumerable<string> Names(GameState? state)
    {
        var names = new List<string>();
        foreach (var up in state.GetAllStatesGoingUp()) names.Add(up.StateName);
        return names;
    }
}
