namespace Zelk.Input;

/// <summary>Where the player changes what a device does.</summary>
public enum ControllerConfigurationType
{
    None = 0,

    /// <summary>In the game's own menus.</summary>
    Internal = 1,

    /// <summary>In a tool of the device's maker.</summary>
    External = 2,
}
