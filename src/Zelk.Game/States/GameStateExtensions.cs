namespace Zelk.States;

public static class GameStateExtensions
{
    /// <summary>Takes the player to this state, as soon as the root can switch to it.</summary>
    public static void BecomeActive(this GameState? state) => state?.BecomeActiveUntilGameState(null);

    /// <summary>The state itself, its parent, and so on to the root.</summary>
    public static BasicListEnumerator<GameState> GetAllStatesGoingUp(this GameState? state) =>
        state?.allStatesUpIncludingMe.GetBasicEnumerator().Reversed ?? default;

    /// <summary>The deepest state that both lie below, or are.</summary>
    public static GameState? GetCommonParent(GameState? a, GameState? b)
    {
        if (a == null || b == null) return GameStates.Root;
        for (var depth = Math.Min(a.stateDepth, b.stateDepth); depth >= 0; depth--)
            if (a.allStatesUpIncludingMe[depth] == b.allStatesUpIncludingMe[depth])
                return a.allStatesUpIncludingMe[depth];
        return GameStates.Root;
    }

    public static bool IsChildOfOrThis(this GameState? state, GameState? other) =>
        state != null && other != null && state.allStatesUpIncludingMe.GetElementOrDefault(other.stateDepth) == other;

    public static bool IsChildOf(this GameState? state, GameState? other) =>
        state != other && state.IsChildOfOrThis(other);
}
