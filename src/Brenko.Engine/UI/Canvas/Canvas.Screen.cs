namespace Brenko.Engine;

/// <summary>How a canvas that fills the screen, or a camera's view, gets its size and place.</summary>
public sealed partial class Canvas
{
    private float _scaleFactor = 1f;

    /// <summary>Pixels a unit of a canvas that fills the screen. A <see cref="CanvasScaler"/> sets it.</summary>
    public float ScaleFactor
    {
        get => Root._scaleFactor;
        set
        {
            if (_scaleFactor == value || !(value > 0f)) return;
            _scaleFactor = value;
            FitToScreen();
        }
    }

    /// <summary>The size of the picture that the canvas is drawn in.</summary>
    public Vector2 PixelSize => EventCamera?.PixelSize ?? Window.Size;

    /// <summary>Follows the window's size and the camera's place.</summary>
    internal static void FitAllToScreen()
    {
        for (var i = 0; i < ActiveCanvases.Count; i++) ActiveCanvases[i].FitToScreen();
    }

    private void FitToScreen()
    {
        if (!IsActiveAndEnabled || _mode == CanvasMode.World || !IsRoot) return;
        if (SceneObject.Get<CanvasScaler>() is { IsActiveAndEnabled: true } scaler) _scaleFactor = scaler.CalculateScale(PixelSize);
        var size = PixelSize / _scaleFactor;
        var rect = RectTransform;
        SetIfChanged(rect, size);
        if (EventCamera is { } camera)
        {
            var view = camera.ViewAt(_planeDistance);
            var middle = camera.Transform.Position + Vector3.Transform(new Vector3(view.Center, _planeDistance), camera.Transform.Rotation);
            Place(rect, middle, camera.Transform.Rotation, view.height / MathF.Max(size.Y, 1f));
        }
        else Place(rect, new Vector3(PixelSize * 0.5f, 0f), Quaternion.Identity, _scaleFactor);
    }

    private static void SetIfChanged(RectTransform rect, Vector2 size)
    {
        var half = new Vector2(0.5f);
        if (rect.AnchorMin != half) rect.AnchorMin = half;
        if (rect.AnchorMax != half) rect.AnchorMax = half;
        if (rect.Pivot != half) rect.Pivot = half;
        if (rect.SizeDelta != size) rect.SizeDelta = size;
    }

    private static void Place(RectTransform rect, Vector3 position, Quaternion rotation, float scale)
    {
        if (rect.Position != position) rect.Position = position;
        if (rect.Rotation != rotation) rect.Rotation = rotation;
        if (rect.LocalScale != new Vector3(scale)) rect.LocalScale = new Vector3(scale);
    }
}
