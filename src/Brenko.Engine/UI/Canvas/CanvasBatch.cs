/*
 * Stands for one place in a canvas's list of batches and forwards drawing to the canvas's painter.
 * The canvas reuses it each frame with new content.
 */
namespace Brenko.Engine;

/// <summary>Neighbours on a canvas that are drawn at once.</summary>
internal sealed class CanvasBatch(Canvas canvas, int place) : IDrawable
{
    private CanvasPicture.Batch _batch;

    public bool IsListed { get; private set; }

    public int Layer => _batch.Layer;

    public uint RenderingLayerMask => 1;

    public int SortingLayer => canvas.SortingLayer;

    public int SortingOrder => canvas.SortingOrder;

    /// <summary>
    /// Place 5 on the canvas with DrawPlace 2 gives 2 * 4096 + 5 = 8197, behind canvas 1's places
    /// up to 4095.
    /// </summary>
    public int CanvasOrder => canvas.DrawPlace * 4096 + place;

    public Vector3 Center => canvas.Transform.Position;

    public int MaterialCount => 1;

    public Material GetMaterial(int index) => _batch.Material;

    public void Draw(RenderContext context, int materialIndex) => canvas.Painter.Draw(context, _batch);

    /// <summary>Puts it in the lists of the cameras.</summary>
    public void Show(in CanvasPicture.Batch batch)
    {
        // Stored before the check, so that a listed batch gets new content without being added
        // twice.
        _batch = batch;
        if (IsListed) return;
        IsListed = true;
        Drawables.Add(this);
    }

    public void Hide()
    {
        if (!IsListed) return;
        IsListed = false;
        Drawables.Remove(this);
    }
}
