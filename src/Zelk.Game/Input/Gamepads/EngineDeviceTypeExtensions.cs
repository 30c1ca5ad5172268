/*
 * Sorts devices by their class; null and other classes are Unknown, and a hand that isn't the left
 * one counts as the right.
 */
namespace Zelk.Input;

public static class EngineDeviceTypeExtensions
{
    /// <summary>Unknown devices are not played with.</summary>
    public static EngineDeviceType GetDeviceType(this InputDevice? device) => device switch
    {
        Gamepad => EngineDeviceType.Gamepad,
        HandController { Side: HandSide.Left } => EngineDeviceType.XRLeftHand,
        HandController => EngineDeviceType.XRRightHand,
        _ => EngineDeviceType.Unknown,
    };

    public static bool IsXRHand(this EngineDeviceType type) =>
        type is EngineDeviceType.XRLeftHand or EngineDeviceType.XRRightHand;
}
