namespace Zelk.XR;

/// <summary>What stands for the player in a headset. Nobody makes one, as no such system runs here.</summary>
public sealed class XRPlayerRig : Behaviour
{
    /// <summary>Where menus hang.</summary>
    public Transform? titleMenuTransform;
}
