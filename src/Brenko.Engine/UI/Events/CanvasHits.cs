/*
 * Collects the graphics below a point, canvas by canvas from the front. Both public methods first
 * call Order, which empties the caller's list and refills the shared Ordered list, and then search
 * each canvas. Because Ordered is shared, one search must end before another begins.
 */
namespace Brenko.Engine;

/// <summary>Finds what lies below a point of the screen, the foremost first.</summary>
internal static class CanvasHits
{
    private static readonly List<Canvas> Ordered = [];
    private static readonly Comparison<Canvas> FrontFirst = static (a, b) => -Canvas.CompareOrder(a, b);

    /// <summary>
    /// Drops the canvases left from the last search, which the static list would otherwise keep
    /// alive.
    /// </summary>
    static CanvasHits() => StaticState.OnReset(Ordered.Clear);

    public static void Find(Vector2 screenPoint, List<RaycastHit> hits)
    {
        Order(hits);
        for (var i = 0; i < Ordered.Count; i++) Find(Ordered[i], screenPoint, hits);
    }

    /// <summary>Finds what a ray through the world meets, as the camera of each canvas sees the place.</summary>
    public static void Find(in Ray ray, List<RaycastHit> hits)
    {
        Order(hits);
        for (var i = 0; i < Ordered.Count; i++)
        {
            var canvas = Ordered[i];
            // A canvas without a camera is passed over. The distance only yields the screen point;
            // hits stay in canvas order, not sorted by distance.
            if (canvas.EventCamera is { } camera && ray.HitsPlane(canvas.Transform.Position, canvas.Transform.Forward, out var distance))
                Find(canvas, ScreenSpace.FromWorld(camera, ray.PointAt(distance)), hits);
        }
    }

    private static void Order(List<RaycastHit> hits)
    {
        hits.Clear();
        Ordered.Clear();
        for (var i = 0; i < Canvas.All.Count; i++)
            if (Canvas.All[i].Drawer == Canvas.All[i]) Ordered.Add(Canvas.All[i]);
        Ordered.Sort(FrontFirst);
    }

    private static void Find(Canvas canvas, Vector2 screenPoint, List<RaycastHit> hits)
    {
        var camera = canvas.EventCamera;
        // Only an overlay can be tested without a camera.
        if (camera is null && canvas.Mode != CanvasMode.Overlay) return;
        var renderers = canvas.Renderers;
        // Runs from the last renderer to the first, so later ones count as further in front: if
        // the first and third are hit, the third is listed first.
        for (var i = renderers.Count - 1; i >= 0; i--)
            if (renderers[i].Graphic is { } graphic && graphic.IsHitAt(screenPoint, camera))
                hits.Add(new RaycastHit(graphic, canvas, screenPoint));
    }
}
