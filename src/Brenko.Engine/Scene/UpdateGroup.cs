namespace Brenko.Engine;

/// <summary>When in the update phase a component's turn comes. Within a group, in order of registration.</summary>
public enum UpdateGroup
{
    /// <summary>The game's root, whose systems read the controllers.</summary>
    Root,

    /// <summary>Turns device input into events of the user interface.</summary>
    InputModule,
    Controls,
    Menus,
    Others,
}
