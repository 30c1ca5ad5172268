namespace Brenko.Utility;

public static partial class UIUtils
{
    /// <summary>The outermost canvas that the component lies on; canvases that are switched off count too.</summary>
    public static Canvas? GetRootCanvas(Component? component) =>
        component.TryGetComponentInParent<Canvas>(out var canvas) ? GetRootCanvas(canvas) : null;

    public static Canvas? GetRootCanvas(Canvas? canvas) => canvas.Alive()?.Root;
}
