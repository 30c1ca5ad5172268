namespace Zelk.UI;

/// <summary>Between the first picture and the menus.</summary>
public partial class LaunchToGameTransitionGameState : GameState;
