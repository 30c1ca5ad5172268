/*
 * Switches between up to four views by the shape of its rectangle. OnCreated finds the views and
 * sets the first state; each change of the rectangle runs SetOrientation again, which gives the
 * canvas scaler its values for the direction and lets ToggleView choose the view. Both the
 * landscape and the portrait view must exist: otherwise OnCreated logs an error and switches the
 * object off.
 */
namespace Zelk.UI;

/// <summary>Shows the layout of a screen that fits the window: wide or upright, and another one for nearly square windows.</summary>
public sealed class OrientationSwitcher : Behaviour
{
    private const float TABLETRATIOCUTOFF = 1.5f;

    public RectTransform? rectTransform;
    public CanvasScaler? canvasScalar;
    public SceneObject? landscape, portrait, landscapeTablet, portraitTablet;
    public Vector2 landscapeRR = new(1920f, 1080f), portraitRR = new(1080f, 1980f);

    public void SetupComponents()
    {
        // Only references that are missing or destroyed are looked up, so assigned ones win
        // however often this runs.
        rectTransform = rectTransform.Alive() ?? SceneObject.RectTransform;
        canvasScalar = canvasScalar.Alive() ?? SceneObject.Get<CanvasScaler>();
        landscape = landscape.Alive() ?? Transform.FindChild("Landscape")?.SceneObject;
        portrait = portrait.Alive() ?? Transform.FindChild("Portrait")?.SceneObject;
        landscapeTablet = landscapeTablet.Alive() ?? Transform.FindChild("LandscapeTablet")?.SceneObject;
        portraitTablet = portraitTablet.Alive() ?? Transform.FindChild("PortraitTablet")?.SceneObject;
    }

    public void SetOrientation()
    {
        if (!portrait.IsAlive() || !landscape.IsAlive()) return;
        SetupComponents();
        var size = rectTransform!.Rect.Size;
        var isVertical = size.Y > size.X;
        if (canvasScalar.IsAlive())
            (canvasScalar.ReferenceResolution, canvasScalar.MatchWidthOrHeight) = isVertical ? (portraitRR, 0.8f) : (landscapeRR, 0.2f);
        // A rectangle of 1024 by 768 gives 1.33 and counts as tablet, 1920 by 1080 gives 1.78 and
        // does not. With a side of 0 the quotient is infinite or NaN, and the comparison is false.
        ToggleView(isVertical, MathF.Max(size.X, size.Y) / MathF.Min(size.X, size.Y) < TABLETRATIOCUTOFF);
    }

    public void ToggleView(bool verticalOrientation, bool tablet)
    {
        // A view that is missing must not leave the window empty.
        var usesTablet = tablet && (verticalOrientation ? portraitTablet : landscapeTablet).IsAlive();
        landscape.SetActiveIfNeeded(!usesTablet && !verticalOrientation);
        portrait.SetActiveIfNeeded(!usesTablet && verticalOrientation);
        landscapeTablet.SetActiveIfNeeded(usesTablet && !verticalOrientation);
        portraitTablet.SetActiveIfNeeded(usesTablet && verticalOrientation);
    }

    protected override void OnCreated()
    {
        SetupComponents();
        if (landscape.IsAlive() && portrait.IsAlive())
        {
            SetOrientation();
            return;
        }
        Log.Error("Landscape or Portrait view missing in OrientationSwitcher");
        SceneObject.SetActive(false);
    }

    protected override void OnRectChanged() => SetOrientation();
}
