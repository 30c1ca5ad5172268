/*
 * Points the canvas at the main camera and sets its sorting layer and distance. UpdateCanvas does
 * so on enabling and again when the current camera or the headset connection changes, which
 * OnEnable subscribes to and OnDisable leaves.
 */
namespace Zelk.UI;

/// <summary>Keeps a canvas close before whatever camera shows the game.</summary>
public class OverlayCanvasUsingCurrentCamera : Behaviour
{
    private const float PlaneDistance = 0.3f;

    /// <summary>In a headset menus stand in the room, in metres before the player.</summary>
    private const float HeadsetDistance = 2f;

    public SortingLayers.SortingLayerType sortingLayer = SortingLayers.SortingLayerType.UI;

    protected override void OnEnable()
    {
        UpdateCanvas();
        MainCamera.OnCurrentCameraChanged += OnCameraChanged;
        XRSystem.OnConnectionChanged += OnHeadsetChanged;
    }

    protected override void OnDisable()
    {
        MainCamera.OnCurrentCameraChanged -= OnCameraChanged;
        XRSystem.OnConnectionChanged -= OnHeadsetChanged;
    }

    private void OnCameraChanged(Camera? camera) => UpdateCanvas();

    private void OnHeadsetChanged(bool connected) => UpdateCanvas();

    private void UpdateCanvas()
    {
        if (Get<Canvas>() is not { } canvas)
            return;
        canvas.WorldCamera = MainCamera.MainCameraObject;
        canvas.SortingLayer = SortingLayers.GetSortingLayer(sortingLayer) ?? SortingLayers.Default;
        // The distance grows with the scale of the headset's origin, so menus seem equally far at
        // any scale: at 1.5 it is 3 units.
        canvas.PlaneDistance = XRSystem.ActiveXROrigin is { } room ? HeadsetDistance * room.Transform.LocalScale.X : PlaneDistance;
    }
}
