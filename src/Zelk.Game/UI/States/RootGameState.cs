namespace Zelk.UI;

/// <summary>The state that all others lie below.</summary>
public partial class RootGameState : GameState;
