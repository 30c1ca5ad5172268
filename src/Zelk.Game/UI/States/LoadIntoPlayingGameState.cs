namespace Zelk.UI;

/// <summary>A track is being loaded to be played.</summary>
public partial class LoadIntoPlayingGameState : GameState;
