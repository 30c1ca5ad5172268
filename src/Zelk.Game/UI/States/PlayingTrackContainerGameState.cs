namespace Zelk.UI;

/// <summary>A track is there, played or paused.</summary>
public partial class PlayingTrackContainerGameState : GameState;
