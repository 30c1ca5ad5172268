/*
 * Turns canvases into pictures once a frame and brings them to the screen in one shared order.
 * UpdatePictures sorts them, updates each picture and lists its batches, which cameras then draw.
 * Overlays list no batches; DrawOverlays paints them from the same sorted list, so it shows the
 * state of the last update.
 */
namespace Brenko.Engine;

/// <summary>How canvases get into the picture: through the lists of a camera, or over everything without one.</summary>
public sealed partial class Canvas
{
    private static readonly List<Canvas> BackToFront = [];
    private static readonly Comparison<Canvas> ByOrder = CompareOrder;

    private readonly CanvasPicture _picture = new();
    private readonly List<CanvasBatch> _batches = [];
    private CanvasPainter? _painter;

    internal static bool HasOverlays
    {
        get
        {
            foreach (var canvas in BackToFront)
                if (canvas.Mode == CanvasMode.Overlay) return true;
            return false;
        }
    }

    /// <summary>From back to front among all canvases.</summary>
    internal int DrawPlace { get; private set; }

    /// <summary>
    /// A lost painter is replaced on the next access and the new one takes over the same picture.
    /// </summary>
    internal CanvasPainter Painter => _painter is { IsLost: false } ? _painter : _painter = new CanvasPainter(this, _picture);

    internal static void DrawOverlays(RenderContext context)
    {
        foreach (var canvas in BackToFront)
            if (canvas.Mode == CanvasMode.Overlay) canvas.Painter.DrawOverlay(context);
    }

    private static void UpdatePictures()
    {
        BackToFront.Clear();
        // Canvases that draw within another one's order are skipped, since their Drawer collects
        // their graphics.
        foreach (var canvas in ActiveCanvases)
            if (canvas.Drawer == canvas) BackToFront.Add(canvas);
        BackToFront.Sort(ByOrder);
        for (var i = 0; i < BackToFront.Count; i++)
        {
            var canvas = BackToFront[i];
            canvas.DrawPlace = i;
            canvas._picture.Update(canvas);
            foreach (var batch in canvas._picture.Batches) batch.Texture?.MakeReady();
            canvas.ListBatches();
        }
    }

    private void ListBatches()
    {
        // Zero for an overlay also hides the batches it listed before its mode changed.
        var count = Mode == CanvasMode.Overlay ? 0 : _picture.Batches.Count;
        for (var i = 0; i < count; i++)
        {
            if (i == _batches.Count) _batches.Add(new CanvasBatch(this, i));
            _batches[i].Show(_picture.Batches[i]);
        }
        // If 3 batches were listed and 1 is left, places 1 and 2 are hidden but kept for reuse.
        HideBatches(count);
    }

    private void HideBatches(int from = 0)
    {
        for (var i = from; i < _batches.Count; i++) _batches[i].Hide();
    }
}
