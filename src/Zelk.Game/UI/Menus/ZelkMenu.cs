namespace Zelk.UI;

/// <summary>A menu that opens and closes with a state of the game.</summary>
public partial class ZelkMenu : Behaviour;
