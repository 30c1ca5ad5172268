namespace Zelk.UI;

/// <summary>The play stands still.</summary>
public partial class PausedTrackGameState : GameState;
