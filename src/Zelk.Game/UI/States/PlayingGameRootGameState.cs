namespace Zelk.UI;

/// <summary>Everything that belongs to a play.</summary>
public partial class PlayingGameRootGameState : GameState;
