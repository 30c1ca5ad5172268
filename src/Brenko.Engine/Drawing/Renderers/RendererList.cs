/*
 * Picks what a pass draws and puts it in order. Collect goes through the drawables, keeps those
 * whose layer and rendering mask match, and adds one Item for each living material of the wanted
 * queue, so a drawable can stand in the list several times. Compare then sorts by sorting layer
 * and sorting order, then by distance and canvas order.
 */
using System.Runtime.InteropServices;

namespace Brenko.Engine;

/// <summary>Which drawables a pass draws, and in which order.</summary>
/// <param name="Layers">Bits of object layers.</param>
/// <param name="RenderingLayers">Drawables whose mask shares a bit with it.</param>
/// <param name="NoDepth">Draws over everything and leaves no trace in the depth.</param>
public readonly record struct RendererList(
    DrawQueue Queue, uint Layers, uint RenderingLayers = uint.MaxValue, SortMode Sort = SortMode.NearFirst, bool NoDepth = false)
{
    internal readonly record struct Item(IDrawable Drawable, int MaterialIndex, float Distance, int Number);

    private static readonly Comparison<Item> ByDistance = static (a, b) => Compare(a, b, canvasFirst: false);
    private static readonly Comparison<Item> ByCanvas = static (a, b) => Compare(a, b, canvasFirst: true);

    /// <summary>Replaces what the list holds.</summary>
    internal void Collect(List<Item> into, Vector3 eye, Vector3 forward)
    {
        into.Clear();
        foreach (var drawable in Drawables.Span)
        {
            // The shift binds before the &, so layer 3 tests the bit of value 8.
            if ((Layers & 1u << drawable.Layer) == 0 || (drawable.RenderingLayerMask & RenderingLayers) == 0) continue;
            var distance = float.NaN;
            for (var i = 0; i < drawable.MaterialCount; i++)
            {
                if (drawable.GetMaterial(i).Alive() is not { } material || material.Queue != Queue) continue;
                // NaN means not measured yet: the first material that fits takes the distance, and
                // later ones reuse it.
                if (float.IsNaN(distance)) distance = Vector3.Dot(drawable.Center - eye, forward);
                // Negated unless near goes first, so one ascending sort serves both: 2 and 5
                // become -2 and -5, and 5 leads.
                into.Add(new Item(drawable, i, Sort == SortMode.NearFirst ? distance : -distance, into.Count));
            }
        }
        // This sort may swap equal items, so Compare ends with Number, the place at which each was
        // added.
        CollectionsMarshal.AsSpan(into).Sort(Sort == SortMode.CanvasOrder ? ByCanvas : ByDistance);
    }

    private static int Compare(in Item a, in Item b, bool canvasFirst)
    {
        var order = a.Drawable.SortingLayer.CompareTo(b.Drawable.SortingLayer);
        if (order == 0) order = a.Drawable.SortingOrder.CompareTo(b.Drawable.SortingOrder);
        if (order == 0 && canvasFirst) order = a.Drawable.CanvasOrder.CompareTo(b.Drawable.CanvasOrder);
        if (order == 0) order = a.Distance.CompareTo(b.Distance);
        if (order == 0 && !canvasFirst) order = a.Drawable.CanvasOrder.CompareTo(b.Drawable.CanvasOrder);
        return order == 0 ? a.Number.CompareTo(b.Number) : order;
    }
}
