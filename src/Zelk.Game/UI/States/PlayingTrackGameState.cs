namespace Zelk.UI;

/// <summary>The player plays.</summary>
public partial class PlayingTrackGameState : GameState;
