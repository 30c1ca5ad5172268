namespace Zelk.Input;

/// <summary>Joysticks as plain numbers: for devices that no table of gamepads knows.</summary>
public interface ILegacyJoysticks
{
    /// <summary>By joystick, the first one first.</summary>
    IReadOnlyList<string> Names { get; }

    /// <summary>From -1 to 1; 0 for an axis that nobody defined.</summary>
    float GetAxisRaw(string axis);

    bool GetKey(KeyCode button);

    bool GetKeyDown(KeyCode button);

    bool GetKeyUp(KeyCode button);
}
