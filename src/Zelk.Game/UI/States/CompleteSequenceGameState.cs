namespace Zelk.UI;

/// <summary>Shows what the play was worth.</summary>
public partial class CompleteSequenceGameState : GameState;
