namespace Zelk.UI;

/// <summary>Keeps a canvas close before whatever camera shows the game.</summary>
public class OverlayCanvasUsingCurrentCamera : Behaviour
{
    private const float PlaneDistance = 0.3f;

    public SortingLayers.SortingLayerType sortingLayer = SortingLayers.SortingLayerType.UI;

    protected override void OnEnable()
    {
        UpdateCanvas();
        MainCamera.OnCurrentCameraChanged += OnCameraChanged;
    }

    protected override void OnDisable() => MainCamera.OnCurrentCameraChanged -= OnCameraChanged;

    private void OnCameraChanged(Camera? camera) => UpdateCanvas();

    private void UpdateCanvas()
    {
        if (Get<Canvas>() is not { } canvas)
            return;
        canvas.WorldCamera = MainCamera.MainCameraObject;
        canvas.SortingLayer = SortingLayers.GetSortingLayer(sortingLayer) ?? SortingLayers.Default;
        canvas.PlaneDistance = PlaneDistance;
    }
}
