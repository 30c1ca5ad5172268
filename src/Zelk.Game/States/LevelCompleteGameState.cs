namespace Zelk.States;

/// <summary>The play has ended.</summary>
public partial class LevelCompleteGameState : GameState;
