namespace Brenko.Engine;

/// <summary>
/// Leads from the world to pixels and back. Without a camera both are the same, as on canvases that lie flat on the
/// screen.
/// </summary>
public static class ScreenSpace
{
    public static Vector2 FromWorld(Camera? camera, Vector3 world)
    {
        if (camera is null) return new Vector2(world.X, world.Y);
        var viewport = camera.WorldToViewport(world);
        return new Vector2(viewport.X, viewport.Y) * camera.PixelSize;
    }

    /// <summary>Where the view through a pixel meets the plane of the rectangle, in the rectangle's own space.</summary>
    public static bool ToLocalPoint(RectTransform rect, Vector2 screenPoint, Camera? camera, out Vector2 local)
    {
        local = default;
        if (!ToWorldPoint(rect, screenPoint, camera, out var world)) return false;
        var point = rect.PointToLocal(world);
        local = new Vector2(point.X, point.Y);
        return true;
    }

    /// <returns>False when the plane of the rectangle is not in view at this pixel.</returns>
    public static bool ToWorldPoint(RectTransform rect, Vector2 screenPoint, Camera? camera, out Vector3 world)
    {
        var ray = ToRay(camera, screenPoint);
        var hits = ray.HitsPlane(rect.Position, rect.Forward, out var distance);
        world = hits ? ray.PointAt(distance) : default;
        return hits;
    }

    public static bool Contains(RectTransform rect, Vector2 screenPoint, Camera? camera) =>
        ToLocalPoint(rect, screenPoint, camera, out var local) && rect.Rect.Contains(local);

    // Flat canvases may hold things that stick out toward the viewer, so the ray starts well before them.
    private static Ray ToRay(Camera? camera, Vector2 screenPoint) =>
        camera?.ScreenPointToRay(screenPoint) ?? new Ray(new Vector3(screenPoint, -10000f), Vector3.UnitZ);
}
