/*
 * Lays one large canvas into the plane of whatever is dragged, and hides it when the drag ends. It
 * is made on first need and used again for later drags. OnVRConnected subscribes both handlers to
 * the input module and OnVRDisconnected takes them off.
 */
namespace Zelk.XR;

/// <summary>A hand that drags something points beside it sooner or later: an endless ground behind it keeps the hand on its plane.</summary>
public sealed partial class XRSystem
{
    private const float Endless = 10000f;
    private const int BehindEverything = -10000;

    private RectTransform? _backingWhileDragging;

    private void OnBeginDrag(PointerEventData eventData)
    {
        if (ActiveXRPlayerRig is not { } rig || eventData.PointerDrag.Alive() is not { } dragged) return;
        var ground = _backingWhileDragging.Alive() ?? MakeBacking();
        ground.SetPose(dragged.Transform.Position, dragged.Transform.Rotation);
        // Set for each drag, as the canvas can outlive the rig whose camera it was given.
        ground.SceneObject.Get<Canvas>()!.WorldCamera = rig.screenCamera;
        ground.SceneObject.SetActive(true);
    }

    private void OnEndDrag(PointerEventData eventData) => _backingWhileDragging.Alive()?.SceneObject.SetActive(false);

    private RectTransform MakeBacking()
    {
        var ground = new SceneObject("BackingWhileDragging", typeof(RectTransform), typeof(Canvas), typeof(NonDrawingGraphic)) { Layer = Layers.UI };
        // With a sorting order of -10000 it lies behind the menus, so that it does not take hits
        // meant for them.
        var canvas = ground.Get<Canvas>()!;
        (canvas.Mode, canvas.OverrideSorting) = (CanvasMode.World, true);
        (canvas.SortingLayer, canvas.SortingOrder) = (SortingLayers.Backing, BehindEverything);
        _backingWhileDragging = ground.RectTransform!;
        _backingWhileDragging.SizeDelta = new Vector2(Endless);
        return _backingWhileDragging;
    }
}
