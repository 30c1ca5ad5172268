namespace Zelk.UI;

/// <summary>Goes on to the play as soon as it can begin.</summary>
public partial class SwitchToPlayingTrackOnceLoadedGameState : GameState;
