namespace Zelk.States;

/// <summary>
/// All states, and those that the game speaks of by name. A field is filled when the tree has a state of that name,
/// with a component of the field's class.
/// </summary>
public static partial class GameStates
{
    public static RootGameState? Root;
    public static PlayingGameRootGameState? PlayingGameRoot;
    public static GameState? WorldMenu;
    public static LaunchToGameTransitionGameState? LaunchToGameTransition;
    public static GameState? LevelSelect, Competition, MainMenu, Options, TrackUnlocksMenu;
    public static LoadIntoPlayingGameState? LoadIntoPlayingGameState;
    public static PlayingTrackContainerGameState? PlayingTrackContainer;
    public static PausedTrackGameState? PausedTrack;
    public static PlayingTrackGameState? PlayingTrack;
    public static GameState? PausedActually, PracticeModePaused;
    public static SwitchToPlayingTrackOnceLoadedGameState? SwitchToPlayingTrackOnceLoaded;
    public static LevelCompleteGameState? LevelComplete;
    public static CompleteSequenceGameState? CompleteSequence;
    public static GameState? SongCompleted, Failed;
    public static EditingTrackGameState? EditingTrack;
    public static GameState? TrackEditor, ClipInfoEditor, ClipSectionEditor, NoteEditor, VisualEditor,
        TrackTurnEditor, LyricEditor;

    static GameStates() => StaticState.OnReset(Forget);

    /// <summary>Parents first, children in their order.</summary>
    public static List<GameState> AllGameStates { get; } = [];

    public static Dictionary<string, List<GameState>> AllNamedGameStates { get; } = [];

    public static GameState? Find(string name) =>
        AllNamedGameStates.TryGetValue(name, out var namesakes) ? namesakes[0] : null;

    /// <summary>Of several states of that name, the one that lies nearest to where the player is.</summary>
    public static GameState? FindRelativeToState(GameState? current, string? name)
    {
        if (name.IsNullOrEmpty() || !AllNamedGameStates.TryGetValue(name!, out var namesakes)) return null;
        GameState? nearest = null;
        var deepest = -1;
        foreach (var state in namesakes)
        {
            var depth = current == null ? 0 : GameStateExtensions.GetCommonParent(state, current)?.stateDepth ?? 0;
            if (depth > deepest) (nearest, deepest) = (state, depth);
        }
        return nearest;
    }

    public static GameState? FindRelativeToDeepestState(string? name) =>
        FindRelativeToState(Root?.GetDeepestActiveState(), name);

    /// <summary>The first state on the chosen path that goes by this name, in small or capital letters.</summary>
    public static GameState? ActiveGameStateMatchesName(string name) => ActiveChildStateWithMatchingName(Root, name);

    public static GameState? ActiveChildStateWithMatchingName(GameState? start, params ReadOnlySpan<string> names)
    {
        for (var state = GetActiveChild(start); state != null; state = GetActiveChild(state))
            foreach (var name in names)
                if (state.StateName.Equals(name, StringComparison.OrdinalIgnoreCase)) return state;
        return null;
    }
}
