namespace Zelk.XR;

/// <summary>What is seen of a hand at the wheel: the drum's plane, and where the hand touches.</summary>
public sealed class XRHandExternalVisuals : Behaviour
{
    private const int RightHand = 1;

    public MeshRenderer? planeRenderer;

    /// <summary>Along the top of the plane.</summary>
    public MeshRenderer? topLineRenderer;

    /// <summary>Where the hand touches, the end of that toward the hand, and its place on the rim.</summary>
    public Transform? touchPointVisual, touchPointEndVisual, wheelTouchPointVisual;
    public MeshFilter? topCursorMeshFilter, bottomCursorMeshFilter;
    public MeshRenderer? topCursorMeshRenderer, bottomCursorMeshRenderer;

    /// <summary>Joins the place on the rim and the end of the stick's line.</summary>
    public Transform? touchPointConnectionQuad;

    public void SetHandIndex(int handIndex)
    {
        var mirrored = new Vector3(handIndex == RightHand ? 1f : -1f, 1f, 1f);
        if (planeRenderer.IsAlive()) planeRenderer.Transform.LocalScale = mirrored;
        if (topLineRenderer.IsAlive()) topLineRenderer.Transform.LocalScale = mirrored;
    }
}
