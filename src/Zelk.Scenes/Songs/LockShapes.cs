/*
 * Draws a padlock and a key from simple menu shapes. Each sign is a square box whose parts are
 * fractions of its size, so one number scales the whole, and both get their round part from Ring.
 * The parts ignore raycasts, so that a sign on a button does not catch the press.
 */
namespace Zelk.Scenes;

/// <summary>A padlock and a key, drawn from the menus' own shapes.</summary>
internal static class LockShapes
{
    public static RectTransform AddPadlock(this Component parent, float size, float x = 0f, float y = 0f, Vector2? anchor = null, float color = MenuColor.White)
    {
        var padlock = parent.Box("Padlock", size, size, x, y, anchor);
        // Made before the body, which has to cover its lower part. At size 40 the ring reaches
        // from 6 below the middle to 18.8 above it, and the body from 19.2 below to 3.2 above.
        padlock.Ring("Shackle", size * 0.62f, 0f, size * 0.16f, size * 0.11f, color);
        var body = padlock.Box("Body", size * 0.84f, size * 0.56f, 0f, -size * 0.2f).Shape(color, size * 0.1f, 0f);
        body.RaycastTarget = false;
        var hole = padlock.Box("Hole", size * 0.12f, size * 0.24f, 0f, -size * 0.2f).Shape(MenuColor.Deep, size * 0.06f, 0f);
        hole.RaycastTarget = false;
        return padlock;
    }

    public static RectTransform AddKey(this Component parent, float size, float x = 0f, float y = 0f, Vector2? anchor = null, float color = MenuColor.Fresh)
    {
        var key = parent.Box("Key", size, size, x, y, anchor);
        key.Ring("Bow", size * 0.5f, -size * 0.25f, 0f, size * 0.13f, color);
        (string, float, float, float, float)[] parts =
            [("Shaft", 0.54f, 0.13f, 0.24f, 0f), ("Tooth", 0.11f, 0.24f, 0.45f, -0.1f), ("Notch", 0.1f, 0.2f, 0.26f, -0.08f)];
        // The numbers are shares of the size: at 16 the shaft is 8.64 long and sits 3.84 right of
        // the middle.
        foreach (var (name, width, height, left, up) in parts)
            key.Box(name, size * width, size * height, size * left, size * up).Shape(color, 1f, 0f).RaycastTarget = false;
        return key;
    }

    private static void Ring(this RectTransform parent, string name, float size, float x, float y, float width, float color)
    {
        // Six sides look round because the corner radius is as large as the shape.
        var ring = parent.Box(name, size, size, x, y).SceneObject.Add<RoundedPolygon>();
        (ring.Sides, ring.CornerRadius) = (6f, size);
        ring.InnerRadius = width;
        ring.ColorIndex = color;
        ring.RaycastTarget = false;
    }
}
