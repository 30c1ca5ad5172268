/*
 * Lets the menu's lights glide behind the group that holds the last selected control.
 * UpdateNavigableGroupHighlight finds that group and passes it to Update for each light. There
 * MoveTo sets place, width and rotation, MoveGradient then fits the inner points to the new width,
 * and the canvas group fades last. They share one rest, the part of the way still left after this
 * frame. Without a group or a living target, a light stays where it is and fades out.
 */
namespace Zelk.UI;

/// <summary>A light that lies behind the group in which the player is, and glides from one to the next.</summary>
public partial class ZelkMenu
{
    public struct NavigableGroupHighlight
    {
        /// <summary>What remains of a way after a 60th of a second.</summary>
        public float friction;
        public CanvasGroup? canvasGroup;
        /// <summary>
        /// Needs a RectTransform as parent, because the target is measured in the parent's space;
        /// otherwise the light counts as not shown.
        /// </summary>
        public RectTransform? mainTransform;

        /// <summary>Its two inner points stay at the sides of what lies before the light.</summary>
        public FourPointGradientMeshEffect? gradientEffect;
    }

    /// <summary>Pure red stands for the colour of highlights, whatever that is.</summary>
    private void ColorHighlights()
    {
        var highlightColor = new Color(1f, 0.92156863f, 0.015686275f);
        foreach (var highlight in navigableGroupHighlights)
            if (highlight.gradientEffect.Alive()?.SceneObject.Get<Image>() is { } image && IsRed(image.Color))
                image.Color = highlightColor.WithAlpha(image.Color.a);

        static bool IsRed(Color color) => color.r.IsAbout(1f, 0.001f) && color.g.IsAbout(0f, 0.001f) && color.b.IsAbout(0f, 0.001f);
    }

    protected virtual void UpdateNavigableGroupHighlight()
    {
        if (navigableGroupHighlights.Length == 0) return;
        var group = ActiveNavigableGroup?.LastSelectedChild.Alive()?.SceneObject.FindInAncestors<ZuNavigableGroup>();
        foreach (var highlight in navigableGroupHighlights) Update(highlight, group);
    }

    private static void Update(in NavigableGroupHighlight highlight, ZuNavigableGroup? group)
    {
        var rest = MathUtils.GetChangeAmountFromFriction(highlight.friction, Clock.UnscaledDelta).Clamp01();
        // MoveTo comes last and returns true, so isShown means that target, light and parent were
        // there and the light has had its step. It also proves that group is not null below.
        var isShown = group?.navigableGroupHighlightSettings.targetTransform.Alive() is { } target &&
            highlight.mainTransform.Alive() is { Parent: RectTransform } main && MoveTo(main, target, group, rest);
        if (isShown) MoveGradient(highlight, group!.navigableGroupHighlightSettings, rest);
        if (!highlight.canvasGroup.IsAlive()) return;
        var alpha = MathUtils.LerpUntilClose(highlight.canvasGroup.Alpha, isShown ? 1f : 0f, rest);
        if (alpha != highlight.canvasGroup.Alpha) highlight.canvasGroup.Alpha = alpha;
    }

    private static bool MoveTo(RectTransform main, RectTransform target, ZuNavigableGroup group, float rest)
    {
        const float smallest = 1e-5f, sameRotation = 0.999999f;
        var (left, right) = (group.navigableGroupHighlightSettings.leftWidth, group.navigableGroupHighlightSettings.rightWidth);
        var rect = ((RectTransform)main.Parent!).GetRelativeOrientedRect(target);
        // Unequal margins shift the centre along the target's own X axis. With 10 left, 30 right
        // and a target 100 wide, the width becomes 140 and the centre moves by 10, which leaves 10
        // over on the left and 30 on the right.
        var place = rect.position + Vector3.Transform(Vector3.UnitX, rect.rotation) * ((right - left) * 0.5f);
        var now = main.AnchoredPosition3D;
        // Only X and Z follow the target; the light keeps its own Y.
        var next = new Vector3(MathUtils.LerpUntilClose(now.X, place.X, rest), now.Y, MathUtils.LerpUntilClose(now.Z, place.Z, rest));
        if (!next.IsAbout(now, smallest)) main.AnchoredPosition3D = next;
        var width = MathUtils.LerpUntilClose(main.SizeDelta.X, left + right + rect.ScaledSize.X, rest);
        if (!width.IsAbout(main.SizeDelta.X, smallest)) main.SizeDelta = main.SizeDelta with { X = width };
        var rotation = MathUtils.LerpUntilClose(main.LocalRotation, rect.rotation, rest);
        // The dot nears 1 as the rotations agree, so steps below about 0.16 degrees are not
        // written.
        if (Quaternion.Dot(rotation, main.LocalRotation) <= sameRotation) main.LocalRotation = rotation;
        return true;
    }

    private static void MoveGradient(in NavigableGroupHighlight highlight, in ZuNavigableGroup.NavigableGroupHighlightSettings settings, float rest)
    {
        if (highlight.gradientEffect.Alive() is not { } gradient) return;
        // Read after MoveTo, so the points fit the width of this frame: 10 and 30 in 140 give
        // 0.071 and 0.786.
        var width = highlight.mainTransform!.SizeDelta.X;
        gradient.Point1 = gradient.Point1 with { position = MathUtils.LerpUntilClose(gradient.Point1.position, settings.leftWidth / width, rest) };
        gradient.Point2 = gradient.Point2 with { position = MathUtils.LerpUntilClose(gradient.Point2.position, 1f - settings.rightWidth / width, rest) };
    }
}
