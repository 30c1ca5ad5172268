namespace Zelk.UI;

/// <summary>Turns the game's commands, the mouse and touches into events of the interface.</summary>
public static class ZuInputModule
{
    /// <summary>The player points at things, with a mouse or a finger, instead of stepping through them.</summary>
    public static bool IsPointerNavigation => false;
}
