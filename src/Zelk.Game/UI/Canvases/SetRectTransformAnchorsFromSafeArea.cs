/*
 * Sets the anchors to the safe area's edges as shares of the screen, and does so again when the
 * screen or the safe area changes. _builtFor starts empty, so the first update sets them.
 */
namespace Zelk.UI;

/// <summary>Covers exactly the part of the screen that nothing hides.</summary>
public class SetRectTransformAnchorsFromSafeArea : UIBehaviour
{
    private (Vector2 Screen, Rect SafeArea)? _builtFor;

    protected override void OnUpdate()
    {
        var current = (Game.ScreenDimensions, Game.ScreenSafeArea);
        if (!Utils.UpdateValue(ref _builtFor, current))
            return;
        var (screen, safe) = current;
        RectTransform.AnchorMin = new Vector2(Share(safe.xMin, screen.X), Share(safe.yMin, screen.Y));
        RectTransform.AnchorMax = new Vector2(Share(safe.xMax, screen.X), Share(safe.yMax, screen.Y));
    }

    private static float Share(float edge, float length)
    {
        // Dividing floats by zero throws nothing; a zero length ends as 0 below.
        var share = edge / length;
        return length == 0f || float.IsNaN(share) ? 0f : share.Clamp01();
    }
}
