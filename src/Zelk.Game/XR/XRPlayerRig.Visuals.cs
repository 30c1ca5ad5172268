namespace Zelk.XR;

/// <summary>What the player sees of the hands.</summary>
public sealed partial class XRPlayerRig
{
    private void UpdateVisuals()
    {
    }

    private void UpdateActiveRayEffects()
    {
    }
}
