namespace Zelk.Input;

/// <summary>Stored bindings keep the numbers.</summary>
public enum EngineDeviceType
{
    Unknown = -1,
    Gamepad = 0,
    XRLeftHand = 1,
    XRRightHand = 2,
}
