namespace Zelk.XR;

/// <summary>One hand of the player, with the stick that it holds and the ray with which it points.</summary>
public sealed partial class XRHand : Behaviour, IXRRayProvider
{
    /// <summary>Where on the rim the touch is drawn, in degrees, and where it is on its way to.</summary>
    [NotStored] public float lerpedPointOnWheelAngle, lerpedPointOnWheelAngleTarget;
    [NotStored] public TrackedController? xrController;
    [NotStored] public TrackedRay? rayInteractor;
    [NotStored] public LineRenderer? lineRenderer;
    [NotStored] public XRHandExternalVisuals? externalVisuals;

    /// <summary>What the ray meets in this frame.</summary>
    [NotStored] public TrackedRay.Hit rayResult;

    /// <summary>Fills while a button is held to find a new middle of the room.</summary>
    [NotStored] public SlantedRectangle? resetImage;
    [NotStored] public Canvas? resetImageCanvas;

    /// <summary>A control that the hand drags.</summary>
    public PointerEventData? activePointerEvent { get; set; }

    /// <summary>What the hand does by itself, by where it points.</summary>
    public XRHandMode? HandModeOverride { get; set; }

    /// <summary>None while nobody knows where the hand is.</summary>
    public HandController? device => xrController.Alive()?.Device;

    /// <summary>Also in the frame that lets go of it. A hand that is lost holds nothing.</summary>
    public bool HoldsTrigger => device?.Trigger is { IsPressed: true } or { WentUp: true };

    public Vector3 RayEndPoint => rayResult.IsValid ? rayResult.Position
        : rayInteractor is { Transform: var ray } ? ray.Position + ray.Forward * ray.WorldScale.Z : Transform.Position;

    protected override void OnCreated()
    {
        xrController = SceneObject.FindInDescendants<TrackedController>(inactiveToo: true);
        rayInteractor = SceneObject.FindInDescendants<TrackedRay>(inactiveToo: true);
        lineRenderer = rayInteractor?.SceneObject.FindInDescendants<LineRenderer>(inactiveToo: true);
        resetImageCanvas = SceneObject.FindInDescendants<Canvas>(inactiveToo: true);
        resetImage = resetImageCanvas?.SceneObject.FindInDescendants<SlantedRectangle>(inactiveToo: true);
        if (rayInteractor?.SceneObject.Get<XRTransformStabilizer>() is not { } still) return;
        // The ray follows the hand by itself, without its tremble.
        still.Transform.SetParent(Transform.Parent);
        still.aimTarget = this;
    }

    protected override void OnDisable() => activePointerEvent = null;
}
