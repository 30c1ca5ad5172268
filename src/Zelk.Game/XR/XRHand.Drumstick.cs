namespace Zelk.XR;

/// <summary>The stick in the hand.</summary>
public sealed partial class XRHand
{
    /// <summary>None for a hand without a stick, like all of these.</summary>
    public Transform? drumstickTransform => null;

    public Transform? drumstickEndTransform => null;

    public SkinnedMeshRenderer? drumstickSkinnedMeshRenderer => null;

    public LineRenderer? stickLineRenderer => null;

    public XRSFXOutput? SfxOutput => null;
}
