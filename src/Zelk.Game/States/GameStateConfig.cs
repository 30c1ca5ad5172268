namespace Zelk.States;

/// <summary>What the menus of a state need to know of it. Stands beside the state in the hierarchy.</summary>
public sealed class GameStateConfig : Component
{
    public Config config;

    public struct Config
    {
        /// <summary>The name of the state that "back" leads to.</summary>
        public string? BackGoesToState;

        /// <summary>Whoever leaves an unfinished play for this state is asked first.</summary>
        public bool requireConfirmationIfMidGame;
    }
}
