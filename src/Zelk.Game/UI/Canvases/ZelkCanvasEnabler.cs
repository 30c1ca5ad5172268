namespace Zelk.UI;

/// <summary>Asks the outermost canvas above it to stay on while it is enabled.</summary>
public class ZelkCanvasEnabler : Behaviour
{
    private ZelkCanvas? _parentCanvas;
    private bool _shouldEnableCanvas;

    public ZelkCanvas? ParentCanvas => _parentCanvas ??= UIUtils.GetRootCanvas(this).GetOrCreateComponent<ZelkCanvas>();

    public bool ShouldEnableCanvas
    {
        get => _shouldEnableCanvas;
        set
        {
            // Stored before the canvas hears of it: switching it on runs hooks that come back here.
            if (ParentCanvas is { } canvas && Utils.UpdateValue(ref _shouldEnableCanvas, value))
                canvas.EnablerCount += value ? 1 : -1;
        }
    }

    protected override void OnEnable() => ShouldEnableCanvas = true;

    protected override void OnDisable()
    {
        if (_parentCanvas != null)
            ShouldEnableCanvas = false;
    }
}
