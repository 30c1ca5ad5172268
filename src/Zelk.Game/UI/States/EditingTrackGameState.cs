namespace Zelk.UI;

/// <summary>A track is being edited.</summary>
public partial class EditingTrackGameState : GameState;
