namespace Zelk.XR;

/// <summary>Play in a headset. No such system runs here, so there is never an instance.</summary>
public sealed class XRSystem
{
    private XRSystem()
    {
    }

    public static XRSystem? Instance => null;

    public bool IsConnected => false;
}
