namespace Brenko.Engine;

/// <summary>How canvases get into the picture.</summary>
public sealed partial class Canvas
{
    private static readonly List<Canvas> BackToFront = [];
    private static readonly Comparison<Canvas> ByOrder = CompareOrder;
    private static LightPicture? _light;

    private readonly CanvasPicture _picture = new();
    private CanvasPainter? _painter;

    private static void DrawAll()
    {
        BackToFront.Clear();
        foreach (var canvas in ActiveCanvases)
            if (canvas.Drawer == canvas) BackToFront.Add(canvas);
        BackToFront.Sort(ByOrder);
        foreach (var canvas in BackToFront) canvas._picture.Update(canvas);
        if (!Window.CanDraw || BackToFront.Count == 0) return;

        if (_light is null or { IsLost: true }) _light = new LightPicture();
        _light.Begin(Color.Black);
        foreach (var canvas in BackToFront) canvas.Draw();
        _light.Present();
    }

    private void Draw()
    {
        if (Mode != CanvasMode.Overlay && EventCamera is null) return;
        if (_painter is null or { IsLost: true }) _painter = new CanvasPainter();
        _painter.Draw(this, _picture);
    }
}
